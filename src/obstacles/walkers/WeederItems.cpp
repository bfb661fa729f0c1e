#include "board/PathDataManager.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Boulder.h"
#include "obstacles/walkers/Grass.h"
#include "obstacles/walkers/WeederEnd.h"
#include "obstacles/walkers/WeederStart.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr int kTaken = 54;
constexpr float kWindUp = 0.7f;

void BuildWeeder(Weeder& weeder, const std::string& name, const std::string& picture) {
  static const engine::ClipTable weederClips = {clips::Hit("Weeder_Hit"),
                                                clips::Windup("Weeder_Windup", kWindUp), clips::Break()};
  SceneObject& object = weeder.Object();
  object.SetName(name);
  weeder.RootObj = BuildStaged(weeder, {.pictures = {picture},
                                        .clips = weederClips,
                                        .touch = "Weeder_Hit",
                                        .debris = kGreenery,
                                        .hitSound = "WeederHitSound",
                                        .breakSound = "WeederSweepSound"});
  weeder.sml_class_obj = AddPart(object, {.picture = "obstacles/grass_path_stub", .order = -1}).Object();
  weeder.sml_class_obj->SetActive(false);
  object.Add<Boulder>().ShowTime = kWindUp;
}

void BuildHead(SceneObject& object) {
  WeederStart& head = object.Add<WeederStart>();
  head.HitTime = head.StartTime = 0.1f;
  BuildWeeder(head, "WeederStart", "obstacles/weeder");
}

void BuildTail(SceneObject& object) {
  WeederEnd& tail = object.Add<WeederEnd>();
  tail.HitTime = 0;
  tail.turnTime = 0.5f;
  BuildWeeder(tail, "WeederEnd", "obstacles/weeder_end");
}

void BuildGrass(SceneObject& object) {
  static const engine::ClipTable grassClips = {clips::Hit("Touch")};
  Grass& grass = object.Add<Grass>();
  SceneObject& body = BuildStaged(
      grass, {.pictures = {"obstacles/grass_path_last"}, .clips = grassClips, .debris = kGreenery});
  grass.FlowObj = AddPart(*body.Parent(), {"obstacles/grass_flower"});
}

void AddGrass(ItemRegistry& items, const std::string& name, int firstCode, int count) {
  for (int i = 0; i < count; ++i) {
    items.Add(
        {.name = name + std::to_string(i + 1),
         .source = ConfigurePaths::Grass(),
         .z = 2,  // below a weeder that drives onto it
         .code = kTaken,
         .unbreakable = true,
         .placed = [id = firstCode + i](Grass& grass) { PathDataManager::Instance()->AddGrass(id, grass); }});
  }
}

}  // namespace

void AddWeeders(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Weeder()), BuildHead);
  kinds.templates.Add(std::string(ConfigurePaths::WeederEnd()), BuildTail);
  kinds.templates.Add(std::string(ConfigurePaths::Grass()), BuildGrass);
  kinds.objectives.Add({.name = "Weeder", .icon = "obstacles/weeder", .aim = Aim::Block, .way = Way::AtOnce});
  for (int id = 1; id <= 4; ++id) {
    ItemRow row{.name = "Weeder" + std::to_string(id),
                .source = ConfigurePaths::Weeder(),
                .code = kTaken,
                .objective = {"Weeder"},
                .unbreakable = true,
                .setUp = [id](Weeder& weeder) { weeder.Init(id); },
                .placed = [id](WeederStart& head) { PathDataManager::Instance()->AddWeederHeard(id, head); }};
    kinds.items.Add(row);
    row.name = "WeederEnd" + std::to_string(id);
    row.source = ConfigurePaths::WeederEnd();
    row.placed = [id](WeederEnd& tail) { PathDataManager::Instance()->AddWeederEnd(id, tail); };
    kinds.items.Add(row);
  }
  AddGrass(kinds.items, "Grass", 9001, 16);
  AddGrass(kinds.items, "Grass_", 4001, 200);
}
