#include <algorithm>

#include "engine/draw/Sprite.h"
#include "hud/bar/flyTarget_2Control.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/FlySelfCollect.h"
#include "obstacles/Kinds.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/floor/Penguin.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;
using engine::Vec2;

namespace {

constexpr int kBedOrder = kFloorOrder - 3;

Vec2 CellsOf(Size size) { return {static_cast<float>(size.width), static_cast<float>(size.height)}; }

// Its bed shows which cells must be cleared.
Penguin& BuildBed(SceneObject& object, Size size, const char* bed) {
  Penguin& penguin = object.Add<Penguin>();
  penguin.penguinWidth = size.width;
  penguin.penguinHeight = size.height;
  AddPicture(object, bed, kBedOrder).size = CellsOf(size);
  return penguin;
}

// One sits, one stands, one sleeps on its belly. They may be a third slimmer or stouter than they were drawn.
void BuildPenguin(SceneObject& object, Size size) {
  static const engine::ClipTable clips = {
      {.name = "PenguinStart", .length = 0.9, .motion = {Motion::Pop(1.25f), Motion::Rock(14)}},
      {.name = "PenguinEnd", .length = 0.15, .motion = {Motion::ScaleOut()}}};
  Penguin& penguin = BuildBed(object, size, "obstacles/penguin_bed");
  penguin.Break = "PenguinFree";
  penguin.HitSound = "PenguinFreeSound";

  const bool stands = size.height > size.width, lies = size.height < size.width;
  const float drawn = stands ? 2.f / 3 : lies ? 1.5f : 1;  // width by height
  const Vec2 room = CellsOf(size) * 0.96f;
  SceneObject& bird = object.AddChild("Penguin");
  const char* picture = stands ? "obstacles/penguin_standing"
                        : lies ? "obstacles/penguin_lying"
                               : "obstacles/penguin";
  const Vec2 fitting{std::min(room.x, room.y * drawn * 1.33f), std::min(room.y, room.x / drawn * 1.33f)};
  AddPicture(bird, picture, kBedOrder + 1).size = fitting;
  engine::Sprite& shimmer = AddPicture(bird, picture, kFloorOrder + 1);  // through ice, however thick
  shimmer.size = fitting;
  shimmer.color.a = 0.6f;
  flyTarget_2Control& flight = bird.Add<flyTarget_2Control>();
  flight.FlyTarget = flight.PlayAniName = "Penguin";
  flight.PlayAni = bird.Add<Animator>().Use(clips);
  bird.Add<FlySelfCollect>();
  penguin.penguinPic = bird;
}

void BuildNest(SceneObject& object, Size size) {
  Penguin& nest = BuildBed(object, size, "obstacles/butterfly_bed");
  nest.ButterflyBuff = 0.5f;
  nest.Break = "QVAni";
  nest.HitSound = "ButterflyHitSound";
  const auto side = static_cast<float>(std::min(size.width, size.height));
  AddPicture(object, "obstacles/butterfly_asleep", kBedOrder + 1).size = {side, side};
}

}  // namespace

void AddPenguins(Kinds& kinds) {
  const auto add = [&kinds](const std::string& name, Size size, const Objective& objective, auto build) {
    const std::string path = ConfigurePaths::Blocks() + name;
    kinds.templates.Add(path, [size, build](SceneObject& object) { build(object, size); });
    kinds.items.Add(
        {.name = name, .source = path, .plane = Plane::Penguin, .size = size, .objective = objective});
  };
  const auto digit = [](const std::string& name, std::size_t fromEnd) {
    return name[name.size() - fromEnd] - '0';
  };
  const ConfigurePaths lists;
  for (const std::vector<std::string>& list : {lists.PenguinStandList, lists.PenguinLieList}) {
    for (const std::string& name : list)  // "PenguinS_1x2"
      add(name, {digit(name, 3), digit(name, 1)}, {.name = "Penguin", .countedByKind = true}, BuildPenguin);
  }
  for (const std::string& name : lists.QVList) {  // "QV_23"
    const Size size{digit(name, 2), digit(name, 1)};
    add(name, size, {.name = "Butterfly", .all = size.width * size.height, .countedByKind = true}, BuildNest);
  }
  AddBurst(kinds.templates, "PenguinFree", {.bits = "effects/ice", .color = 0xc8f0ff, .count = 3});
  AddBurst(kinds.templates, "QVAni", {.bits = "effects/petal", .color = 0xffd6ff, .count = 3});
  kinds.objectives.Add({.name = "Penguin", .icon = "obstacles/penguin", .way = Way::Carried});
}
