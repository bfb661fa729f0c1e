#include <algorithm>
#include <cstdlib>

#include "board/Level.h"
#include "board/PoolManager.h"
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

// Calls `visit` for each piece of a puzzle until it answers false. A cover hides the piece beneath it.
template <class Visit>
bool EachPiece(const Level& level, int firstCode, const Visit& visit) {
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const int code = level.getLevelMapItemAtLocation(column, row);
      if (code < firstCode || code > firstCode + 9) continue;
      auto* piece = dynamic_cast<Puzzle*>(level.GetBlockAtLocation(column, row).get());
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

// The first curtain that waits for this takes it. Answers whether there was one.
template <class Curtains, class Fly>
bool Collect(Curtains& curtains, std::string_view name, const Fly& fly) {
  const auto waits = std::find_if(curtains.begin(), curtains.end(), [&](const auto& curtain) {
    return curtain && curtain->TargetName == name;
  });
  if (waits == curtains.end()) return false;
  if ((*waits)->TargetNum > 0) fly(*waits);
  (*waits)->UpdateNum();
  if ((*waits)->TargetNum < 1) curtains.erase(waits);
  return true;
}

// Only a piece vanishes into its collector: reports also name objects that must stay.
void HidePiece(const Ref<SceneObject>& obj) {
  if (obj && obj->Get<Jewel>()) obj->SetActive(false);
}

}  // namespace

std::array<Level::Objective, 4> Level::Objectives() const {
  return {{{ObstacleName1, ObstacleNum, ObstacleNumMax},
           {ObstacleName2, ObstacleNum2, ObstacleNum2Max},
           {ObstacleName3, ObstacleNum3, ObstacleNum3Max},
           {ObstacleName4, ObstacleNum4, ObstacleNum4Max}}};
}

// --- Is the level won ---

bool Level::MapContainsBlocks() const {
  const auto objectives = Objectives();
  if (std::any_of(objectives.begin(), objectives.end(), [](const Objective& one) { return one.left > 0; }))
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
  const PoolManager* pool = PoolManager::current.get();
  return BananaLeft < 1 && (!pool || pool->GetActiveFruitCount() < 1);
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

bool Level::IsObstacleLastOne(std::string_view obs) const {
  const auto objectives = Objectives();
  return std::any_of(objectives.begin(), objectives.end(),
                     [&](const Objective& one) { return one.name == obs && one.left == 1; });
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

int Level::GetTopMapContains() const {
  int jam = 0;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) jam += GetBlueBerryJamAtLocation(column, row);
  }
  return jam;
}

// --- Collectors ---

void Level::CurtainsCollect(std::string_view breakName, const Ref<SceneObject>& obj) {
  const engine::Vec3 place = obj->Position();
  GameManager& game = *GameManager::current;
  if (Collect(curtains, breakName,
              [&](const auto& curtain) { game.CurtainCollectAni(curtain, breakName, place); }))
    HidePiece(obj);
  for (const Ref<RocketGun>& gun : rocketguns) {
    if (!gun || gun->GetFull() || gun->targetName != breakName ||
        GetTopReinforceLevelBool(gun->column, gun->row))
      continue;
    game.RocketGunCollectAni(gun, breakName, place);
    gun->UpdateNum();
    HidePiece(obj);
    break;
  }
}

void Level::CurtainFesCollect(std::string_view breakName, const Ref<SceneObject>& obj) {
  const engine::Vec3 place = obj->Position();
  if (Collect(CurtainFes, breakName, [&](const auto& curtain) {
        GameManager::current->CurtainFeCollectAni(curtain, breakName, place);
      }))
    HidePiece(obj);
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
