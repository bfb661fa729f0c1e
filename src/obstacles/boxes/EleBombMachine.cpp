#include "obstacles/boxes/EleBombMachine.h"

#include <utility>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/Boulder.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

engine::Vec2 Along(Cell way, float cells) {
  return {static_cast<float>(way.Column) * cells, static_cast<float>(way.Row) * cells};
}

}  // namespace

// Of several belts the last one is pulled in; the others stay until the bomb goes.
void EleBombMachine::Init(int consecutiveId) {
  HitLives = 0;
  for (const Cell way : {Cell{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) AddBelt(way, consecutiveId);
  for (const Look<SceneObject>& charge : bodyList) charge->SetParent(bodyRoot.get());
  std::vector<Cell> cells = bodyPosList;
  cells.push_back({column, row});
  Enter({.cells = std::move(cells)});
}

void EleBombMachine::AddBelt(Cell way, int consecutiveId) {
  const Level& level = *GameManager::current->level;
  const float degrees = way.Column != 0 ? (way.Column > 0 ? 0.f : 180.f) : 90.f * static_cast<float>(way.Row);
  for (int length = 1;; ++length) {
    const Cell cell{column + length * way.Column, row + length * way.Row};
    if (!level.IsID_Cell(consecutiveId, cell.Column, cell.Row)) return;
    if (length == 1) bodyList.clear();
    const engine::Vec2 at = Along(way, static_cast<float>(length));
    SceneObject& charge =
        AddPart(Object(), {.picture = "obstacles/bomb_machine_belt", .at = at, .order = -1}).Object();
    charge.SetLocalRotation(degrees);
    bodyList.emplace_back(charge);
    bodyPosList.push_back(cell);
    HitLives = length;
    _way = way;
  }
}

void EleBombMachine::Strike(const Hit&) {
  if (HitLives > 0) {
    --HitLives;
    ++_pullsOwed;
  }
  if (HitLives == 0) CloseToHits();
  ShowChips(debris, Object().Position());
  if (!_work) _work = Start(Work(), "Work");
}

Steps EleBombMachine::Work() {
  const BoardHold hold;
  for (; _pullsOwed > 0; --_pullsOwed) co_await Pull();
  if (HitLives == 0) co_await Explode();
}

Steps EleBombMachine::Pull() {
  constexpr float kFreeAt = 0.6f;  // of the way, the last cell is free
  anim->Play("GluttonousSnake_Shake");
  SoundManager::current()->PlayOnAudioSource(HitSound);
  engine::Tween::MoveLocal(bodyRoot, bodyRoot->LocalPosition() - Along(_way, 1), timeMoveOneGird)
      .Ease(engine::Ease::InOutQuad);
  co_await Seconds(kFreeAt * timeMoveOneGird);
  const Cell last = bodyPosList.back();
  bodyPosList.pop_back();
  if (FreeCell(last)) OnCellFreed(last.Column, last.Row);
  co_await Seconds((1 - kFreeAt) * timeMoveOneGird);
  bodyList.front()->Destroy();
  bodyList.erase(bodyList.begin());
}

// The boulder rolls the blast, and frees what is left of the cells.
Steps EleBombMachine::Explode() {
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
