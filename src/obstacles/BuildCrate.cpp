#include "obstacles/BuildCrate.h"

#include <utility>

#include "engine/draw/Sprite.h"
#include "pieces/EffectBuild.h"

using engine::Motion;

std::vector<std::string> PicturesByLives(std::string_view name, int lives) {
  std::vector<std::string> pictures;
  for (int life = 1; life <= lives; ++life)
    pictures.push_back("obstacles/" + std::string(name) + "_" + std::to_string(life));
  return pictures;
}

engine::Sprite& AddPicture(SceneObject& object, std::string picture, int order) {
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = std::move(picture);
  sprite.layer = engine::SortingLayer::GameBoard;
  sprite.order = order;
  return sprite;
}

Animator& AddShards(SceneObject& object, const std::string& picture) {
  using namespace effects;
  static const engine::ClipTable clips = {{.name = "Break_0", .length = 0.6, .end = engine::AtEnd::Hide}};
  struct Shard {
    engine::Vec2 from, way;
    float turn, size;
  };
  constexpr Shard kShards[] = {{{-0.15f, 0.25f}, {-1.1f, 2.3f}, 170, 0.8f},
                               {{0.25f, 0.05f}, {1.2f, 1.9f}, 70, 0.7f},
                               {{-0.22f, -0.1f}, {-0.7f, 0.9f}, -50, 0.55f},
                               {{0.1f, -0.28f}, {0.6f, 1.1f}, 10, 0.62f}};
  SceneObject& effect = object.AddChild("Shards");
  const bool isWood = picture == "effects/splinter";
  if (isWood)
    AddPart(effect, "Dust",
            {.sprite = "effects/puff", .color = engine::Color::Rgb(0xffe8c8), .additive = false},
            {Swell(0.7f, 1.3f), Vanish()}, 0, 0.45f);
  const float scale = isWood ? 1 : 0.58f;  // planks are thin, and may be long
  for (const Shard& shard : kShards) {
    SceneObject& piece = AddPart(effect, "Shard",
                                 {.sprite = picture,
                                  .size = engine::Vec2{shard.size, shard.size} * scale,
                                  .additive = false,
                                  .order = 1},
                                 {Toss(shard.way), Shrink()})
                             .Object();
    piece.SetLocalPosition(shard.from);
    piece.SetLocalRotation(shard.turn);
  }
  effect.SetActive(false);
  return effect.Add<Animator>().Use(clips, "Break_0");
}

Crate& BuildCrate(Crate& crate, const CrateLooks& looks) {
  static const engine::ClipTable clips = {
      {.name = "Crate_Touch", .length = 0.25, .motion = {Motion::Squash()}},
      {.name = "Crate_Touch2", .length = 0.25, .motion = {Motion::Squash()}},
      {.name = "china_click", .length = 0.3, .motion = {Motion::Shake()}},
      {.name = "ColorCrate_appear", .length = 0.3, .motion = {Motion::ScaleIn()}}};
  SceneObject& object = crate.Object();
  crate.spriteRenderer = crate.HighLightObj = AddPicture(object, looks.pictures.back(), looks.order);
  crate.LeavesPic = AddPicture(object.AddChild("Leaves"), "", kBlockOrder - 1);
  crate.HitSprites = looks.pictures;
  crate.HitLives = static_cast<int>(looks.pictures.size());
  crate.TouchName = "Crate";
  crate.TouchAni = object.Add<Animator>().Use(clips);
  crate.BreakNewEffect = AddShards(object, looks.shards);
  crate.HitSound = crate.CrackSound = looks.sound;
  crate.BreakNewAniName = "Break";
  crate.BreakNewAniRandomMax = 1;
  return crate;
}
