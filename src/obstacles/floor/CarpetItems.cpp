// A carpet goes when a piece of its own colour is matched on it, or a blast crosses it. It is rolled up and
// flies to the counter.
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/floor/Leaves.h"

namespace {

struct Dye {
  const char *item, *color;
  Leaves::IceColor iceColor;
};
using Ice = Leaves::IceColor;
constexpr Dye kDyes[] = {{"LeavesRed", "red", Ice::Red},
                         {"LeavesBlue", "blue", Ice::Blue},
                         {"LeavesPink", "pink", Ice::Pink},
                         {"LeavesGreen", "green", Ice::Green},
                         {"LeavesYellow", "yellow", Ice::Yellow}};

void BuildCarpet(SceneObject& object, const Dye& dye) {
  static const engine::ClipTable clips = {{.name = "Roll", .length = 0.3, .motion = {engine::Motion::Pop()}}};
  Leaves& carpet = object.Add<Leaves>();
  carpet.iceColor = dye.iceColor;
  carpet.FlySelf = true;
  carpet.OtherPic =
      AddPicture(object.AddChild("Lying"), std::string("obstacles/carpet_") + dye.color, kFloorOrder)
          .Object();
  SceneObject& rolled = object.AddChild("Rolled");
  rolled.SetActive(false);
  AddPicture(rolled, std::string("obstacles/carpet_roll_") + dye.color, kShardOrder).layer =
      engine::SortingLayer::Effect;
  rolled.Add<Animator>().Use(clips, "Roll");
  carpet.SelfPic = rolled;
}

}  // namespace

void AddCarpets(Kinds& kinds) {
  for (const Dye& dye : kDyes) {
    const std::string path = std::string("UI/Play/Blocks/") + dye.item;
    kinds.templates.Add(path, [&dye](SceneObject& object) { BuildCarpet(object, dye); });
    kinds.items.Add({.name = dye.item,
                     .source = path,
                     .plane = Plane::Leaves,
                     .code = WorkCode::IdOr(1),
                     .objective = {"Carpet"}});
  }
  kinds.objectives.Add({.name = "Carpet", .icon = "ui/objective_carpet", .isLayer = true});
}
