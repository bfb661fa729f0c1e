#include "obstacles/guns/BuildLauncher.h"

#include <utility>

#include "engine/draw/WorldText.h"
#include "obstacles/guns/Launcher.h"
#include "pieces/EffectBuild.h"

SceneObject& BuildLauncher(Launcher& launcher, std::vector<std::string> pictures, std::string empty) {
  static const engine::ClipTable table = {clips::Hit("Load"), clips::Windup("Windup", 1), clips::Touch(),
                                          clips::Break()};
  SceneObject& body = BuildStaged(launcher, {.pictures = std::move(pictures),
                                             .clips = table,
                                             .debris = {engine::Emitter::Stones},
                                             .hitSound = "LauncherLoadSound",
                                             .breakSound = "StoneBreakSound"});
  launcher.HitLives = 3;
  launcher.HitTime = 0;  // only loading and shooting guard it
  launcher.AllowNeighborHit = true;
  launcher.EmptyPicture = std::move(empty);
  launcher.HitTimesText = AddNumber(body, {0.3f, -0.29f});
  return body;
}

void AddWindup(SceneObject& effect, float until) {
  using namespace effects;
  AddPart(effect, "Ring", {.sprite = "effects/ring", .color = kGold}, {Swell(2.2f, 0.9f), Flare()}, 0, until);
}

engine::WorldText& AddNumber(SceneObject& parent, engine::Vec2 at) {
  SceneObject& object = parent.AddChild("Number");
  object.SetLocalPosition({at.x, at.y, -0.1f});
  engine::WorldText& number = object.Add<engine::WorldText>();
  number.layer = engine::SortingLayer::GameBoard;
  number.order = kBlockOrder;
  number.style.size = 0.36f;
  number.style.outlineWidth = 0.05f;
  return number;
}
