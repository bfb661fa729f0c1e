#include "board/Level.h"

#include <algorithm>

#include "board/CellCodes.h"
#include "board/Covers.h"
#include "board/ObstacleTypeManager.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "engine/base/Log.h"
#include "obstacles/fire/Torch.h"
#include "obstacles/fire/TorchSwitch.h"
#include "obstacles/ghosts/BlackGhost.h"
#include "obstacles/ground/Teleporter.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// The moves of a level, after what the cloud has changed and what a boss takes away.
int MovesFor(const LevelData& data) {
  int moves = data.MaxMoves;
  if (const Ref<Configure> settings = Configure::instance()) {
    const auto changed = settings->LevelMoveDict.find(data.LevelNumber);
    if (changed != settings->LevelMoveDict.end()) moves = changed->second;
    const auto added = settings->LevelMoveAddDict.find(data.LevelNumber);
    if (added != settings->LevelMoveAddDict.end()) moves += added->second;
  }
  if (data.MaxMoves > 0) moves = std::max(moves, 1);

  const Ref<GameData> player = GameData::instance();
  if (!player || KindOfLevel() != LevelKind::Boss) return moves;
  if (moves == 0 && !data.IsAB) moves = 30;
  const int share = static_cast<int>((1.0f - player->WinBossStep) * 100);  // 0.8 leaves 19, not 20
  return moves * share >= 100 ? moves * share / 100 : 20;
}

}  // namespace

Level::Level(const LevelData& data)
    : LevelSettings(data),
      ObstacleLev(data.ObstacleLevel),
      RealColums(data.RealColumns),
      FixColums(data.FixColumns),
      BlockMap(kMostColumns, kMostColumns),
      BlockMapTop(kMostColumns, kMostColumns),
      GhostMap(kMostColumns, kMostColumns),
      LeaveMap(kMostColumns, kMostColumns),
      LeavesSpreadMap(kMostColumns, kMostColumns),
      PenguinMap(kMostColumns, kMostColumns),
      PenguinCoverMap(kMostColumns, kMostColumns),
      TileMap(kMostColumns, kMostColumns),
      BlueBerryJamMap(kMostColumns, kMostColumns),
      ButterflyAttackMap(kMostColumns, kMostColumns),
      TimeLeft(data.TimeLimit),
      BananaLeft(data.BananaCount),
      TimeBonusLeft(data.TimeBonusInterval) {
  MaxMoves = MovesFor(data);
  // As much grass as the objective asks for, unless the level says how much.
  if (GrassBallTotalNum == 0 || GrassBallTotalNum == 999) {
    const int leaves = IsLevelTypeOutNum("Leaves");
    if (leaves != 999) GrassBallTotalNum = leaves;
  }
  SetObjectives();
}

void Level::InitLevel() {
  // A receiver takes from the sender with the code before its own. When a code stands twice, the first goes
  // with the first.
  std::vector<Ref<Teleporter>> senders = teleporters;
  for (const Ref<Teleporter>& receiver : teleporters) {
    if (!receiver || receiver->Code % 2 != 0) continue;
    const auto sender = std::find_if(senders.begin(), senders.end(), [&](const Ref<Teleporter>& other) {
      return other && other->Code == receiver->Code - 1;
    });
    if (sender == senders.end()) continue;
    receiver->target = *sender;
    senders.erase(sender);
  }
  for (const Ref<TorchSwitch>& torchSwitch : torchSwitches) {
    if (torchSwitch) torchSwitch->TargetTorch = GetTorchByCode(torchSwitch->Code - 1);
  }
  IsGameStart = true;
  if (const Ref<PathDataManager> paths = PathDataManager::Instance()) paths->OnStartGame();
}

// --- What is on a cell ---

Ref<Jewel> Level::GetJewel(int column, int row) const {
  const PoolManager* pool = PoolManager::current.get();
  return pool ? pool->GetJewelAtCoordination(column, row) : nullptr;
}

Ref<Block> Level::GetBlockAtLocation(int column, int row) const {
  if (!Has(column, row)) return nullptr;
  if (Ref<Block> cover = BlockMapTop.Get(column, row)) return cover;
  return BlockMap.Get(column, row);
}

// --- Codes of a cell ---

int Level::getLevelMapItemAtLocation(int column, int row) const {
  if (!Has(column, row)) return 0;
  if (!teleporters.empty() && !IsPuzzleId(column, row) && !IsLockJewel(column, row)) {
    const Ref<Teleporter> teleporter = GetTeleporterAtLocation(column, row);
    if (teleporter && teleporter->Code % 2 == 0) return teleporter->Code;
  }
  return Map.Get(column, row);
}

int Level::getLevelMapCodeAtLocation(int column, int row) const { return Map.Get(column, row, -1); }
int Level::getLevelMapCodeAtLocation2(int column, int row) const { return Map.Get(column, row, -2); }
void Level::setLevelMapCodeAtLocation(int code, int column, int row) { Map.Set(column, row, code); }

int Level::GetTopReinforceLevel(int column, int row) const { return MapTop.Get(column, row); }
int Level::GetDownReinforceLevel(int column, int row) const { return MapDown.Get(column, row); }
bool Level::GetTopReinforceLevelBool(int column, int row) const { return MapTop.Get(column, row) > 0; }
void Level::SetTopReinforceLevel(int column, int row, int id) { MapTop.Set(column, row, id); }
void Level::setTopMapCodeAtLocation(int code, int column, int row) { MapTop.Set(column, row, code); }

int Level::GetMapPathNum(int column, int row) const { return MapPath.Get(column, row); }

std::vector<MapPathData> Level::GetMapPathList(const std::vector<int>& GrassIds) const {
  std::vector<MapPathData> path;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      if (std::find(GrassIds.begin(), GrassIds.end(), GetMapPathNum(column, row)) != GrassIds.end())
        path.push_back({.column = column, .row = row});
    }
  }
  return path;
}

bool Level::IsID_Cell(int id, int column, int row) const {
  return Map.Has(column, row) && Map.Get(column, row) == id;
}

bool Level::IsNullCell(int column, int row) const {
  const int code = getLevelMapCodeAtLocation2(column, row);
  return code == cell::kPassage || code == cell::kNone;
}

bool Level::IsPuzzleId(int column, int row) const { return cell::IsPuzzle(Map.Get(column, row)); }

bool Level::IsLockJewel(int column, int row) const { return cell::IsLocked(Map.Get(column, row)); }
bool Level::IsClouds(int column, int row) const { return cover::LetsPiecesPass(MapTop.Get(column, row)); }

bool Level::IsUnrivaled(int column, int row) const {
  const Ref<Ghost> ghost = GetGhostAtLocation(column, row);
  return (ghost && dynamic_cast<BlackGhost*>(ghost.get())) || cover::IsShut(MapTop.Get(column, row));
}

bool Level::getMapIsUnbreakable(int column, int row) const {
  return ObstacleTypeManager::IsUnbreakable(Map.Get(column, row));
}

bool Level::isSeamlessByLocation(int column, int row, int type) const { return IsID_Cell(type, column, row); }

MapPathData Level::GetEndObjPos(int IdType) const {
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      if (IsID_Cell(IdType, column, row)) return {.column = column, .row = row};
    }
  }
  return {};
}

// --- May a piece move here ---

bool Level::IsCellLocked(int column, int row) const {
  if (!Has(column, row)) return true;
  const int top = MapTop.Get(column, row);
  if (top > cover::kNone && !cover::LetsPiecesPass(top)) return true;
  if (GhostMap.Get(column, row)) return true;
  const int code = getLevelMapItemAtLocation(column, row);
  return cell::IsLocked(code) || code == cell::kWeb;
}

bool Level::IsCellEmpty(int column, int row) const {
  const PoolManager* pool = PoolManager::current.get();
  if (!Has(column, row) || (pool && pool->IsClaimed(column, row))) return false;  // as most are
  const int top = MapTop.Get(column, row);
  return cell::TakesPieces(Map.Get(column, row)) && (top <= cover::kNone || cover::LetsPiecesPass(top));
}

bool Level::AllowSideMove(int column, int row) const {
  if (column < 0 || row < 0 || column >= Columns || row > Rows) return false;
  for (; row < Rows; ++row) {
    const Ref<Teleporter> teleporter = GetTeleporterAtLocation(column, row);
    const bool locked = IsCellLocked(column, row);
    const int code = getLevelMapItemAtLocation(column, row);
    if (!teleporter && (code == cell::kNone || code >= cell::kFirstItem || locked)) return true;
    const bool comesThrough =
        teleporter && !locked && !GetBlockAtLocation(column, row) && teleporter->GetSent();
    if (GameManager::current && GameManager::current->IsRopeExists(column, row, true)) return true;
    if (GetTopReinforceLevelBool(column, row)) return true;
    if (comesThrough || GetJewel(column, row)) return false;
  }
  return true;
}

bool Level::IsFallenThrough(int column, int row) const {
  for (int below = row - 1; below >= 0; --below) {
    if (const Ref<Jewel> jewel = GetJewel(column, below))
      return jewel->Object().Position().y > static_cast<float>(row);
  }
  return false;
}

bool Level::TeleportersLanded() const {
  return std::none_of(teleporters.begin(), teleporters.end(), [](const Ref<Teleporter>& teleporter) {
    return teleporter && teleporter->CanTeleport();
  });
}

// --- Neither the game nor a tool calls these ---

void Level::PrintMap() const {
  for (int row = Rows - 1; row >= 0; --row) {
    std::string line;
    for (int column = 0; column < Columns; ++column) {
      const Ref<Jewel> jewel = GetJewel(column, row);
      line += (jewel ? jewel->Object().Name() : "null") + '\t';
    }
    engine::Log::Info("{}", line);
  }
}

bool Level::isSeamlessByLocation2(int column, int row, int type, int type2) const {
  return IsID_Cell(type, column, row) || IsID_Cell(type2, column, row);
}

bool Level::isSeamlessByLocation_Puzzle(int column, int row, int type) const {
  return isSeamlessByLocation2(column, row, type, type + 10) || IsID_Cell(type + 20, column, row);
}
