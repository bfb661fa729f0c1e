#include "board/Level.h"
#include "board/PathDataManager.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/floor/Succulent.h"
#include "obstacles/floor/SucculentLand.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

void BuildSucculent(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Succulentshengzhang",
       .length = 0.45,
       .motion = {Motion::ScaleIn(), Motion::Rock(25)},
       .next = "Succulentdaiji"},
      {.name = "Succulentdaiji", .length = 3, .loop = true, .motion = {Motion::Breathe(0.03f)}}};
  Succulent& plant = object.Add<Succulent>();
  BuildCrate(plant,
             {.pictures = {"obstacles/succulent"}, .shards = "effects/blade", .sound = "LawnMowSound"});
  plant.rootAnim = object.Add<Animator>().Use(clips);
}

void BuildLand(SceneObject& object) {
  SucculentLand& land = object.Add<SucculentLand>();
  land.iceColor = Leaves::IceColor::SucculentLand;
  land.DestroyEffect = "LandTorn";
  AddOutline(object, "succulent", kFloorOrder, [](const Level& level, int column, int row) {
    const Ref<Leaves> other = level.GetLeavesAtLocation(column, row);
    return other && other->iceColor == Leaves::IceColor::SucculentLand;
  });
}

}  // namespace

void AddSucculents(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Succulent()), BuildSucculent);
  kinds.items.Add(
      {.name = "Succulent",
       .source = ConfigurePaths::Succulent(),
       .code = 54,
       .objective = {"Succulent"},
       .setUp = [](Succulent& plant, const ObstacleConfig& wish) { plant.Init(wish.IsSucculentDie); }});

  kinds.templates.Add(std::string(ConfigurePaths::SucculentLand()), BuildLand);
  AddBurst(kinds.templates, "LandTorn",
           {.bits = "effects/clod", .color = 0xf0cc8c, .count = 5, .reach = 0.8f});
  kinds.items.Add({.name = "SucculentLand",
                   .source = ConfigurePaths::SucculentLand(),
                   .plane = Plane::Leaves,
                   .code = WorkCode::IdOr(1),
                   .objective = {"Succulent"},
                   .placed = [](SucculentLand& land) {
                     PathDataManager::Instance()->AddSucculentLand(
                         SucculentLand::KeyOf(land.column, land.row), land);
                   }});
  kinds.objectives.Add(
      {.name = "Succulent", .icon = "obstacles/succulent", .aim = Aim::Block, .way = Way::AtOnce});
  kinds.objectives.Add(
      {.name = "SucculentLand", .icon = "obstacles/succulent_land", .aim = Aim::Block, .isLayer = true});
}
