#include <algorithm>
#include <cstdlib>

#include "board/Level.h"
#include "board/ObjectiveKinds.h"
#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/Crate.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// The codes of a puzzle's pieces begin here; each has ten.
constexpr int kPuzzles[] = {90, 190, 290, 390};

// Calls `visit` for each piece of a puzzle until it answers false, also for those under a cover.
template <class Visit>
bool EachPiece(const Level& level, int firstCode, const Visit& visit) {
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const int code = level.getLevelMapItemAtLocation(column, row);
      if (code < firstCode || code > firstCode + 9) continue;
      auto* piece = dynamic_cast<Puzzle*>(level.BlockMap.Get(column, row).get());
      if (piece && !visit(*piece)) return false;
    }
  }
  return true;
}

bool IsSolved(const Level& level, int firstCode) {
  return EachPiece(level, firstCode, [](const Puzzle& piece) { return piece.IsResolved(); });
}

void Reveal(const Level& level, int firstCode) {
  EachPiece(level, firstCode, [](Puzzle& piece) {
    piece.Reveal();
    return true;
  });
}

// The first curtain that waits for this takes it; none if there is no such curtain.
template <class Kind>
Ref<Kind> Feed(std::vector<Ref<Kind>>& curtains, std::string_view name) {
  const auto waits = std::ranges::find_if(
      curtains, [&](const Ref<Kind>& curtain) { return curtain && curtain->GetTargetName() == name; });
  if (waits == curtains.end()) return nullptr;
  const Ref<Kind> curtain = *waits;
  curtain->UpdateNum();
  if (curtain->GetTargetNum() < 1) curtains.erase(waits);
  return curtain;
}

}  // namespace

// --- The count ---

std::array<Level::Slot, 4> Level::Slots() {
  return {{{ObstacleName1, ObstacleNum, ObstacleNumMax},
           {ObstacleName2, ObstacleNum2, ObstacleNum2Max},
           {ObstacleName3, ObstacleNum3, ObstacleNum3Max},
           {ObstacleName4, ObstacleNum4, ObstacleNum4Max}}};
}

// Leaves that spread are counted on the board instead.
void Level::SetObjectives() {
  auto text = ObstacleName.begin();
  for (const Slot& slot : Slots()) {
    const bool listed = ObstacleName.end() - text >= 2;
    slot.name = listed ? *text++ : "";
    slot.all = listed ? std::atoi(text++->c_str()) : 0;
    if (slot.name.empty()) slot.all = 0;  // a level that asks for fruit alone
    slot.left = slot.name == "LeavesSpread" ? 0 : slot.all;
  }
}

void Level::Count(std::string_view objective, int units) {
  for (const Slot& slot : Slots()) {
    if (slot.name.empty()) continue;
    const ObjectiveKind& kind = ObjectiveKinds::Of(slot.name);
    if (slot.name == objective)
      slot.left = kind.countsUp ? slot.left + units : std::max(0, slot.left - units);
    if (slot.left == 0 && !kind.metEvent.empty()) EventSystem::PushDelayEvent(kind.metEvent);
  }
}

// What is won stays won, whatever its show still bursts.
void Level::SetLeft(std::string_view objective, int left) {
  const Ref<GameManager> game = GameManager::current;
  if (game && (game->GameMode == GameModes::LevelCleared || game->GameMode == GameModes::ShowTime)) return;
  for (const Slot& slot : Slots()) {
    if (slot.name == objective) slot.left = left;
  }
}

int Level::Left(std::string_view objective) const {
  for (const Objective& one : Objectives()) {
    if (one.name == objective) return one.left;
  }
  return 0;
}

std::array<Level::Objective, 4> Level::Objectives() const {
  return {{{ObstacleName1, ObstacleNum, ObstacleNumMax},
           {ObstacleName2, ObstacleNum2, ObstacleNum2Max},
           {ObstacleName3, ObstacleNum3, ObstacleNum3Max},
           {ObstacleName4, ObstacleNum4, ObstacleNum4Max}}};
}

// --- Is the level won ---

bool Level::MapContainsBlocks() const {
  const auto objectives = Objectives();
  if (std::ranges::any_of(objectives, [](const Objective& one) {
        return one.left > 0 || ObjectiveKinds::Of(one.name).countsUp;  // even if there is none of it yet
      }))
    return true;
  return LeavesSpreadNum != 0 &&
         std::none_of(objectives.begin(), objectives.end(), [&](const Objective& one) {
           return one.name == "LeavesSpread" && LeavesSpreadNum >= one.all;
         });
}

bool Level::IsLevelCompleted() const {
  if (const HeaderScore* score = HeaderScore::current.get()) {
    if (score->score < TargetScore || score->score == 0) return false;
  }
  if (MapContainsBlocks()) return false;
  if (PuzzleHide && !(IsPuzzleSolved() && IsPuzzle2Solved() && IsPuzzle3Solved() && IsPuzzle4Solved()))
    return false;
  // Machines may throw more fruits than are asked for: those need not leave.
  const PoolManager* pool = PoolManager::current.get();
  return BananaLeft + (pool ? pool->GetActiveFruitCount() : 0) < 1;
}

// --- Questions about objectives ---

bool Level::IsLevelType(std::string_view name) const {
  for (std::size_t i = 0; i < ObstacleName.size(); i += 2) {
    if (ObstacleName[i] == name) return true;
  }
  return false;
}

int Level::IsLevelTypeOutNum(std::string_view name) const {
  for (std::size_t i = 0; i + 1 < ObstacleName.size(); i += 2) {
    if (ObstacleName[i] == name) return std::atoi(ObstacleName[i + 1].c_str());
  }
  return 999;
}

bool Level::IsObstacleCrateList(std::string_view obs) const {
  const auto objectives = Objectives();
  return std::any_of(objectives.begin(), objectives.end(),
                     [&](const Objective& one) { return one.name == obs && one.left > 0; });
}

bool Level::IsObstacleJewelList(const Ref<Jewel>& jewel) const {
  const auto objectives = Objectives();
  return std::any_of(objectives.begin(), objectives.end(),
                     [&](const Objective& one) { return one.name == jewel->Object().tag; });
}

bool Level::IsObstacleLeavesList() const {
  const auto objectives = Objectives();
  return std::any_of(objectives.begin(), objectives.end(),
                     [](const Objective& one) { return one.name == "Leaves"; });
}

// --- Counts on the board ---

int Level::GetMapColorCrateNum() const {
  int crates = 0;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      const auto* crate = dynamic_cast<const Crate*>(BlockMap.Get(column, row).get());
      if (crate && crate->FlySelf && crate->ColorSensitive) ++crates;
    }
  }
  return crates;
}

int Level::GetTopMapContains() const {
  int jam = 0;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) jam += GetBlueBerryJamAtLocation(column, row);
  }
  return jam;
}

// --- Collectors ---

// A collector takes its share before the token starts, as a token that can't fly arrives at once.
void Level::CurtainsCollect(std::string_view breakName, engine::Vec3 place) {
  GameManager& game = *GameManager::current;
  if (const Ref<Curtain> curtain = Feed(curtains, breakName))
    game.CurtainCollectAni(curtain, breakName, place);
  const auto waits = std::ranges::find_if(rocketguns, [&](const Ref<RocketGun>& gun) {
    return gun && !gun->GetFull() && gun->GetTargetName() == breakName &&
           !GetTopReinforceLevelBool(gun->column, gun->row);
  });
  if (waits == rocketguns.end()) return;
  const Ref<RocketGun> gun = *waits;
  gun->UpdateNum();
  game.RocketGunCollectAni(gun, breakName, place);
}

void Level::CurtainFesCollect(std::string_view breakName, engine::Vec3 place) {
  if (const Ref<CurtainFe> curtain = Feed(CurtainFes, breakName))
    GameManager::current->CurtainFeCollectAni(curtain, breakName, place);
}

// --- Puzzles ---

bool Level::IsPuzzleSolved() const { return IsSolved(*this, kPuzzles[0]); }
bool Level::IsPuzzle2Solved() const { return IsSolved(*this, kPuzzles[1]); }
bool Level::IsPuzzle3Solved() const { return IsSolved(*this, kPuzzles[2]); }
bool Level::IsPuzzle4Solved() const { return IsSolved(*this, kPuzzles[3]); }
void Level::RevealPuzzles() { Reveal(*this, kPuzzles[0]); }
void Level::RevealPuzzles2() { Reveal(*this, kPuzzles[1]); }
void Level::RevealPuzzles3() { Reveal(*this, kPuzzles[2]); }
void Level::RevealPuzzles4() { Reveal(*this, kPuzzles[3]); }

int Level::GetMapContainsPuzzle() const {
  int open = 0;
  for (const int firstCode : kPuzzles) {
    EachPiece(*this, firstCode, [&](const Puzzle& piece) {
      open += !piece.IsResolved();
      return true;
    });
  }
  return open;
}

// --- Neither the game nor a tool calls these ---

int Level::GetMapContainsLeaves() const {
  int leaves = 0;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      const auto* crate = dynamic_cast<const Crate*>(GetBlockAtLocation(column, row).get());
      if (crate && crate->LeavesLevel > 0) ++leaves;
      if (GetLeavesAtLocation(column, row)) ++leaves;
    }
  }
  return leaves;
}

bool Level::IsObstacleLastOne(std::string_view obs) const {
  const auto objectives = Objectives();
  return std::any_of(objectives.begin(), objectives.end(),
                     [&](const Objective& one) { return one.name == obs && one.left == 1; });
}
