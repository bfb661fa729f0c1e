#include "board/Level.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/fire/Flicker.h"
#include "obstacles/fire/Torch.h"
#include "obstacles/fire/TorchSwitch.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

void BuildTorch(SceneObject& object, Flame flame) {
  static const engine::ClipTable torchClips = {clips::Hit("Flare"), clips::Touch(), clips::Break()};
  static const engine::ClipTable flameClips = {Flicker()};
  Torch& torch = object.Add<Torch>();
  torch.flame = flame;
  torch.HitTime = 0;
  SceneObject& body = BuildStaged(torch, {.pictures = {"obstacles/torch"},
                                          .clips = torchClips,
                                          .debris = {engine::Emitter::Stones},
                                          .breakSound = "StoneBreakSound"});
  const char* picture = flame == Flame::Inferno ? "obstacles/torch_inferno" : "obstacles/torch_fire";
  torch.TorchOverlay = AddPart(body, {.picture = picture, .order = -1}).Object();
  torch.Smoke = AddPart(body, {.picture = "obstacles/torch_smoke", .order = -1}).Object();
  for (const Look<SceneObject>& part : {torch.TorchOverlay, torch.Smoke})
    part->Add<Animator>().Use(flameClips, "Flicker");
  torch.Smoke->SetActive(false);
}

void BuildSwitch(SceneObject& object) {
  constexpr int kFrames = 8;
  static const engine::ClipTable leverClips = {clips::Hit("Thrown"), clips::Touch(), clips::Break()};
  TorchSwitch& lever = object.Add<TorchSwitch>();
  lever.HitTime = 0;
  lever.AllowNeighborHit = true;  // for its chain
  lever.SwitchSound = "LeverSound";
  for (int frame = 1; frame <= kFrames; ++frame)
    lever.SwitchFrames.push_back("obstacles/switch_" + std::to_string(frame));
  BuildStaged(lever, {.pictures = {lever.SwitchFrames.front()},
                      .clips = leverClips,
                      .debris = {engine::Emitter::Stones},
                      .breakSound = "StoneBreakSound"});
}

}  // namespace

void AddTorches(Kinds& kinds) {
  for (const Flame flame : {Flame::Fire, Flame::Inferno}) {
    const std::string name = flame == Flame::Fire ? "Torch" : "InfernoTorch", path = "UI/Play/Blocks/" + name;
    kinds.templates.Add(path, [flame](SceneObject& object) { BuildTorch(object, flame); });
    kinds.items.Add({.name = name,
                     .source = path,
                     .z = 0,
                     .code = WorkCode::IdOr(flame == Flame::Fire ? 80 : 86),
                     .unbreakable = true,
                     .placed = [](Torch& torch, const ObstacleConfig& wish) {
                       torch.Code = wish.id;
                       GameManager::current->level->AddTorch(torch);
                     }});
  }
  kinds.templates.Add(std::string(ConfigurePaths::Switch()), BuildSwitch);
  kinds.items.Add({.name = "TorchSwitch",
                   .source = ConfigurePaths::Switch(),
                   .z = 0,
                   .code = WorkCode::IdOr(81),
                   .placed = [](TorchSwitch& lever, const ObstacleConfig& wish) {
                     lever.Code = wish.id;
                     lever.Init();
                     GameManager::current->level->AddTorchSwitch(lever);
                   }});
}
