#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "board/CellCodes.h"
#include "board/Colors.h"
#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "factory/PlaceItem.h"
#include "factory/PlacePiece.h"
#include "obstacles/throwers/Feather.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// The board grows from the lower left. Further on only those pieces are known whose colour the map sets.
std::string ColorAt(Cell cell, bool isFurtherOn) {
  const Ref<Jewel> piece = PoolManager::current->GetJewelAtCoordination(cell.Column, cell.Row);
  if (!isFurtherOn) return piece ? piece->Object().tag : "";
  const int code = GameManager::current->level->getLevelMapCodeAtLocation(cell.Column, cell.Row);
  const PieceOfCode* toCome = piece ? nullptr : FindPieceOfCode(code);
  return toCome && toCome->ownColor ? std::string(colors::OfCode(code)) : "";
}

// Beside two others of its colour, in one line, the piece would be a match.
std::string DrawColor(Cell cell, bool mayMatch) {
  std::vector<std::string> avoided;
  for (const Cell way : {Cell{0, 1}, Cell{1, 0}}) {
    const auto color = [&](int steps) {
      return ColorAt({cell.Column + steps * way.Column, cell.Row + steps * way.Row}, steps > 0);
    };
    for (const auto& [one, other] : {std::pair{-2, -1}, {-1, 1}, {1, 2}}) {
      if (color(one) == color(other)) avoided.push_back(color(one));
    }
  }
  if (mayMatch && engine::random().board.Range(1, 101) < GameManager::current->CheckSameColorPer)
    avoided.clear();
  const int colors = GameManager::current->level->JewelTypes;
  const std::string color = PoolManager::current->GetRandomColor(avoided, colors, true);
  return color.empty() ? PoolManager::current->GetRandomColor({}, colors, true) : color;
}

// Guns and birds collect pieces of their colour. Where they shoot, and after how many, stands among the
// level's super cells.
void AimGun(ObstacleConfig& gun, int code, const std::vector<SC>& cells) {
  constexpr int kGuns = 633, kBirds = 673, kColors = colors::kDealt.size();
  for (const int first : {kGuns, kBirds}) {
    if (code < first || code >= first + kColors) continue;
    gun.target = {.targetName = std::string(colors::kDealt[code - first]),
                  .targetNum = code == kBirds ? 3 : 12};
    for (const SC& cell : cells) {
      if (Cell{cell.column, cell.row} != gun.position) continue;
      gun.target->targetNum = cell.targetNum;
      gun.direction = cell.direction;
    }
  }
}

// What lies over a piece. False: the piece comes later.
bool AddCovers(const PieceOfCode& what, int code, Cell cell) {
  constexpr const char* kLeaves[] = {"", "Leaves", "BrownLeaves", "PileLeaves"};
  constexpr const char* kLocks[] = {"", "Chain", "ChainLock"};
  constexpr int kLockCodes = 9;  // 10 says chained in a map, 11 locked
  GameManager& game = *GameManager::current;
  const int place = code - what.codes.first;
  const int leaves = what.allCovers ? (place + 1) / 3 : what.leaves > 0 ? what.leaves + place : 0;
  const int lock = what.allCovers ? (place + 1) % 3 : what.lock;

  if (leaves > 0) game.AddItem({.name = kLeaves[leaves], .position = cell});
  if (what.waitsForLeaves && !game.level->PreSpawnLevel) {
    game.level->setLevelMapCodeAtLocation(cell::kBare, cell.Column, cell.Row);
    return false;
  }
  if (lock > 0) {
    const bool saysItself = leaves == 0 && !what.allCovers;
    game.AddItem({.name = std::string(kLocks[lock]) + (what.pool == Pieces::bombs ? "2" : ""),
                  .position = cell,
                  .id = saysItself ? code : kLockCodes + lock});
  }
  if (!what.cover.empty()) game.AddItem({.name = std::string(what.cover), .position = cell});
  return true;
}

bool TakesCollectItem(const Jewel& piece) {
  return piece.PowerUp == Jewel::kPlain && !piece.IsLilipad && !piece.IsLilipadHard && !piece.IsBomb &&
         !piece.IsButterfly;
}

// With all that lies over it.
void CreatePiece(const PieceOfCode& what, int code, Cell cell, bool mayMatch) {
  if (!AddCovers(what, code, cell)) return;
  const Ref<Jewel> piece = TakePiece(what, code, DrawColor(cell, mayMatch));
  if (!piece) return;
  PutPiece(*piece, cell);
  piece->IsLanded = true;
  if (TakesCollectItem(*piece)) MayBringCollectItem(*piece);

  GameManager& game = *GameManager::current;
  if (what.power != PieceOfCode::None) {
    if (game.GameMode == GameModes::LevelCleared) return;
    GivePower(*piece, what);
  }
  if (what.mapCode != 0) game.level->setLevelMapCodeAtLocation(what.mapCode, cell.Column, cell.Row);
}

// What the cell gets after its item, as the code of a piece.
constexpr int kNothing = 0, kPlain = 1, kDirt = 16;
int PieceAfter(Then then) {
  switch (then) {
    case Then::Nothing:
      return kNothing;
    case Then::Jewel:
      return kPlain;
    case Then::JewelIfFilled:
      return GameManager::current->level->PreSpawnLevel ? kPlain : kNothing;
    case Then::Dirt:
      return kDirt;
  }
  return kNothing;
}

}  // namespace

// An unknown name makes nothing: levels may ask for kinds that are still to come.
void GameManager::AddItem(const ObstacleConfig& config) {
  const ItemRow* row = ItemRegistry::instance().Find(config.name);
  if (!row || !level) return;
  if (row->instead) row->instead(config);
  if (row->source) PlaceItem(*row, config);
}

// When the board is dealt anew, each cell of a piece gets a plain jewel, and all else stays as it is.
void GameManager::CreateItem(int code, int column, int row, bool initial, bool IsShowNoMatch) {
  const Cell cell{column, row};
  if (const std::optional<ItemOfCode> item = initial ? FindItemOfCode(code) : std::nullopt) {
    ObstacleConfig wish{.name = item->name, .position = cell, .id = item->id};
    AimGun(wish, code, level->SuperCell);
    AddItem(wish);
    code = PieceAfter(item->then);
  }

  const PieceOfCode* what = FindPieceOfCode(code);
  if (!what) return;
  const bool isUnderCover =
      initial && level->GetTopReinforceLevelBool(column, row) && !level->BlockMap.Get(column, row);
  if (!what->onAnyCell && !isUnderCover && !level->IsCellEmpty(column, row)) return;
  if (!initial) what = FindPieceOfCode(code = kPlain);
  CreatePiece(*what, code, cell, !IsShowNoMatch);
}

// What an obstacle throws.
void GameManager::CreateCell(int dropId, int column, int row, std::string_view color) {
  const PieceOfCode* what = FindPieceOfThrow(dropId);
  if (!what) return CreateItem(dropId, column, row, true, true);
  const Ref<Jewel> piece =
      TakePiece(*what, dropId, PoolManager::current->GetRandomColor({}, level->JewelTypes, true));
  if (!piece) return;
  PutPiece(*piece, {column, row});
  if (what->power != PieceOfCode::None) GivePower(*piece, *what);
  if (piece->FeatherPref) piece->FeatherPref->UpdateColor(color);
}

// --- Neither the game nor a tool calls these ---

void GameManager::CreateItemWait(int code, int column, int row, bool initial) {
  Start(CreateItemWait2(code, column, row, initial), "CreateItemWait2");
}

Steps GameManager::CreateItemWait2(int code, int column, int row, bool initial) {
  co_await Seconds(0.1);
  CreateItem(code, column, row, initial, true);
}
