#include "obstacles/boxes/EleBombMachine.h"

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Boulder.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

// The boulder rolls the blast, and frees what is left of the cells.
Steps EleBombMachine::StartCollect() {
  anim->Play("GluttonousSnake_Die0");
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  Leave(Exit::ByBoulder());
  co_await While([this] { return GameManager::current->level->BlockMap.Get(column, row) == this; });
}

namespace {

void BuildBombMachine(SceneObject& object) {
  constexpr float kFuse = 1;  // seconds
  static const engine::ClipTable machineClips = {
      clips::Touch(),
      {.name = "GluttonousSnake_Die0",
       .length = kFuse,
       .motion = clips::Windup("", kFuse).motion,
       .next = "GluttonousSnake_Die"},
      clips::Break("GluttonousSnake_Die"),
      {.name = "GluttonousSnake_Shake",
       .length = 0.4,
       .motion = {engine::Motion::Shake(0.04f), engine::Motion::Glow(0.5f)}}};
  EleBombMachine& machine = object.Add<EleBombMachine>();
  machine.StartTime = 0.3f;
  BuildStaged(machine, {.pictures = {"obstacles/bomb_machine"},
                        .clips = machineClips,
                        .debris = {engine::Emitter::Sparks},
                        .hitSound = "BeltSound",
                        .breakSound = "FuseSound"});
  machine.bodyRoot = object.AddChild("bodyRoot");
  Boulder& blast = object.Add<Boulder>();
  blast.isBombMachine = true;
  blast.ShowTime = kFuse;
  blast.first = {kFuse, 20, 0.1f, 0.1f};
}

}  // namespace

void AddBombMachines(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::BombMachine()), BuildBombMachine);
  kinds.objectives.Add({.name = "BombBox", .icon = "obstacles/bomb_machine", .aim = Aim::Block});
  for (int number = 0; number < 4; ++number) {
    const int code = 980 + 5 * number;
    kinds.items.Add({.name = "BombMachine" + (number > 0 ? std::to_string(number) : ""),
                     .source = ConfigurePaths::BombMachine(),
                     .code = code,
                     .objective = {"BombBox"},
                     .placed = [code](EleBombMachine& machine) { machine.Init(code + 1); }});
  }
}
