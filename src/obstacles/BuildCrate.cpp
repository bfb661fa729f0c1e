#include "obstacles/BuildCrate.h"

#include <utility>

#include "engine/draw/Sprite.h"

using engine::Motion;
using engine::Track;

engine::Sprite& AddPicture(SceneObject& object, std::string picture, int order) {
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = std::move(picture);
  sprite.layer = engine::SortingLayer::GameBoard;
  sprite.order = order;
  return sprite;
}

Animator& AddShards(SceneObject& object, const std::string& picture) {
  using engine::Ease;
  static const engine::ClipTable clips = {
      {.name = "Break_0",
       .length = 0.45,
       .motion = {Motion::FadeOut()},
       .tracks = {Track::Place("0", {{0, {-0.2f, 0.1f}}, {0.45, {-0.75f, 0.35f}, Ease::OutQuad}}),
                  Track::Place("1", {{0, {0.15f, 0.2f}}, {0.45, {0.4f, 0.8f}, Ease::OutQuad}}),
                  Track::Place("2", {{0, {0.2f, -0.1f}}, {0.45, {0.8f, -0.25f}, Ease::OutQuad}}),
                  Track::Place("3", {{0, {-0.1f, -0.2f}}, {0.45, {-0.3f, -0.75f}, Ease::OutQuad}}),
                  Track::Turn("0", {{0, 20}, {0.45, 200}}), Track::Turn("1", {{0, 100}, {0.45, -60}}),
                  Track::Turn("2", {{0, -40}, {0.45, -200}}), Track::Turn("3", {{0, 150}, {0.45, 330}})},
       .end = engine::AtEnd::Hide}};
  SceneObject& effect = object.AddChild("Shards");
  for (int i = 0; i < 4; ++i) {
    SceneObject& shard = effect.AddChild(std::to_string(i));
    AddPicture(shard, picture, kShardOrder);
    shard.SetLocalScale(1.2f);
  }
  effect.SetActive(false);
  return effect.Add<Animator>().Use(clips);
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
