#include "obstacles/groups/WaterLily.h"

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "state/config/ConfigurePaths.h"

void WaterLily::Init(bool isHave) {
  HitLives = isHave ? kFull : 0;
  spriteRenderer->Object().SetActive(isHave);
  if (isHave) Idle();
}

void WaterLily::Strike(const Hit&) {
  _isLeftAlone = false;
  if (--HitLives == 0) return Break();
  ShowStage(HitLives);
  Jolt("WaterLily_DisAppear", HitSound);
}

void WaterLily::OnMove(MoveStep& step) {
  _isLeftAlone = HitLives == kFull - 1 && !IsGuarded();
  if (_isLeftAlone) WhenSettled(step, [this] { Regrow(); });
}

void WaterLily::Regrow() {
  if (!_isLeftAlone) return;
  ShowStage(HitLives = kFull);
  anim->Play("Regrow");
  SoundManager::current()->PlayOnAudioSource("LilyGrowSound");
}

void WaterLily::Idle() {
  constexpr float idleAnimInterval = 5;
  After(engine::random().show.Range(idleAnimInterval - 1, idleAnimInterval + 2), [this] {
    if (engine::random().show.Chance(0.5f) && !anim->IsPlaying()) anim->Play("WaterLily_Idle");
    Idle();
  });
}

namespace {

constexpr int kFlower = 2186, kWater = 2187;

void BuildWaterLily(SceneObject& object) {
  using engine::Motion;
  static const engine::ClipTable lilyClips = {
      clips::Hit("WaterLily_DisAppear"),
      clips::Break(),
      {.name = "WaterLily_Idle", .length = 0.9, .motion = {Motion::Rock(6)}},
      {.name = "Regrow", .length = 0.4, .motion = {Motion::Pop(1.2f), Motion::Glow(0.4f)}}};
  BuildStaged(object.Add<WaterLily>(), {.pictures = PicturesByLives("water_lily", WaterLily::kFull),
                                        .clips = lilyClips,
                                        .touch = "WaterLily_Idle",
                                        .debris = {engine::Emitter::Leaves, engine::Color::Rgb(0xffb8dc)},
                                        .hitSound = "PlopSound",
                                        .breakSound = "LilipadDestroySound"});
  AddOutline(object, "lily_pond", kBlockOrder - 1, Outline::ByCode({kFlower, kWater}));
}

}  // namespace

void AddWaterLilies(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::WaterLily()), BuildWaterLily);
  kinds.objectives.Add({.name = "WaterLily", .icon = "obstacles/water_lily_3", .aim = Aim::Block});
  kinds.items.Add({.name = "WaterLily",
                   .source = ConfigurePaths::WaterLily(),
                   .code = kFlower,
                   .objective = {"WaterLily"},
                   .setUp = [](WaterLily& lily) { lily.Init(true); }});
  kinds.items.Add({.name = "NoWaterLily",
                   .source = ConfigurePaths::WaterLily(),
                   .code = kWater,
                   .unbreakable = true,
                   .setUp = [](WaterLily& water) { water.Init(false); }});
}
