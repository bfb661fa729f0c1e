#include "obstacles/walkers/EleGluttonousSnake.h"

#include "engine/motion/Tween.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr double kDeath = 0.25;

}  // namespace

std::string EleGluttonousSnake::SegmentPicture(bool isLast) const {
  return isLast ? "obstacles/glutton_tail" : "obstacles/glutton_body";
}

// What it swallows disappears behind its head.
void EleGluttonousSnake::OnPull(const Look<SceneObject>& first) {
  engine::Tween::Scale(first, 0.6f, timeMoveOneGird / 4).Delay(timeMoveOneGird * 0.7);
}

Steps EleGluttonousSnake::StartCollect() {
  anim->Play("GluttonousSnake_ShakeEnd");
  co_await Seconds(kDeath);
  Break();
}

namespace {

void BuildGluttonousSnake(SceneObject& object) {
  static const engine::ClipTable snakeClips = {clips::Touch(), clips::Hit("GluttonousSnake_Shake", 0.5),
                                               clips::Windup("GluttonousSnake_ShakeEnd", kDeath),
                                               clips::Break("GluttonousSnake_Die")};
  EleGluttonousSnake& snake = object.Add<EleGluttonousSnake>();
  snake.HitTime = snake.StartTime = 0.2f;
  snake.timeMoveOneGird = 0.5f;
  BuildStaged(snake, {.pictures = {"obstacles/glutton_head"},
                      .clips = snakeClips,
                      .end = "GluttonousSnake_Die",
                      .debris = {engine::Emitter::Shards, engine::Color::Rgb(0xb9f4ff)},
                      .hitSound = "GulpSound",
                      .breakSound = "IceChipSound"});
  snake.bodyRoot = object.AddChild("bodyRoot");
}

}  // namespace

void AddGluttonousSnakes(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::GluttonousSnake0()), BuildGluttonousSnake);
  kinds.objectives.Add({.name = "Icicle",
                        .icon = "obstacles/glutton_head",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_1_A2", .wait = 0.5f, .star = "flyTarget_1_A2"}});
  for (int number = 0; number < 4; ++number) {
    const int code = 800 + 10 * number;
    kinds.items.Add({.name = "GluttonousSnake" + std::to_string(number),
                     .source = ConfigurePaths::GluttonousSnake0(),
                     .code = code,
                     .objective = {"Icicle"},
                     .placed = [code](EleGluttonousSnake& snake) { snake.Init(code + 1); }});
  }
}
