#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Snake.h"
#include "obstacles/effects/Burst.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

void BuildSnake(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "SnakeHit", .length = 0.4, .motion = {Motion::Squash(0.1f), Motion::Glow(0.4f)}},
      {.name = "SnakeTouch", .length = 0.35, .motion = {Motion::Shake(0.05f)}}};
  Snake& snake = object.Add<Snake>();
  SceneObject& body = object.AddChild("Body");
  body.SetLocalPosition({0.5f, 1});
  snake.picture = AddPicture(body, "obstacles/snake_12", kBlockOrder);
  snake.clips = body.Add<Animator>().Use(clips);
  snake.HitSound = "SnakeHissSound";
}

}  // namespace

void AddSnakes(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Snake()), BuildSnake);
  AddBurst(kinds.templates, "SnakeBreak", {.bits = "effects/scale", .color = 0x9cf060});
  for (int rings = 1; rings <= Snake::kStages; ++rings) {
    const bool whole = rings == Snake::kStages;
    kinds.items.Add({.name = whole ? "Snake" : "Snake_" + std::to_string(rings),
                     .source = ConfigurePaths::Snake(),
                     .size = rings >= 11  ? Size{2, 3}
                             : rings >= 6 ? Size{2, 2}
                             : rings >= 3 ? Size{2, 1}
                                          : Size{},
                     .code = 36,
                     .objective = {.name = "Snake", .all = rings, .countedByKind = true},
                     .setUp = [rings](Snake& snake) { snake.SetLevel(rings); }});
  }
  kinds.objectives.Add(
      {.name = "Snake", .icon = "obstacles/snake_head", .aim = Aim::Block, .way = Way::Carried});
}
