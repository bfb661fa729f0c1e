#include <algorithm>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "factory/MapCodes.h"
#include "factory/PlacePiece.h"
#include "obstacles/ground/Dropper.h"
#include "obstacles/ground/Rope.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Butterfly.h"
#include "pieces/Jewel.h"
#include "pieces/looks/Entrance.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr int kPlainPiece = 1, kBanana = 8, kLockedBanana = 9;

bool Has(std::span<const PieceOfCode::Codes> codes, int code) {
  return std::ranges::any_of(codes, [code](const PieceOfCode::Codes& range) { return range.Has(code); });
}

// What comes with a lock, and what is no piece at all, is put into the cell at once.
bool IsPlacedAtRest(int code) {
  static constexpr PieceOfCode::Codes kCodes[] = {
      {6, 7}, 9, {12, 14}, {633, 637}, {673, 677}, {2030, 2031}, {2042, 2043}, {2142, 2143}, 10001, 10003};
  return Has(kCodes, code);
}

// Droppers count what they give by group; a group is named by one of its codes.
int GroupOf(int code) {
  using Codes = PieceOfCode::Codes;
  static const struct {
    int name;
    std::vector<Codes> codes;
  } kGroups[] = {
      {115, {{115, 116}}},
      {1013, {{1013, 1015}}},
      {-19, {{-19, -13}, {2030, 2031}}},
      {2, {2, 12, {10000, 10003}, {10013, 10018}, {10023, 10028}}},
      {3, {3, 13, {10053, 10058}}},
      {4, {4, 14}},
      {5, {{5, 7}, {2063, 2068}}},
      {8, {{kBanana, kLockedBanana}}},
      {2041, {{2041, 2058}}},
      {2141, {{2141, 2158}}},
      {2100, {{2100, 2125}}},
      {633, {{633, 637}}},
  };
  for (const auto& group : kGroups) {
    if (Has(group.codes, code)) return group.name;
  }
  return code;
}

bool IsTopOpen(const Level& level, int column) {
  const int top = level.Rows - 1;
  const int code = level.getLevelMapItemAtLocation(column, top);
  return (code < 100 || code >= 10000) && level.IsCellEmpty(column, top);
}

// The next entry above takes over from this one, for good, if pieces fall from there to here.
const DropLocation* Successor(const Level& level, const DropLocation& entry) {
  for (int row = entry.row + 1; row < level.Rows; ++row) {
    if (level.GetBlockAtLocation(entry.column, row) || level.IsCellLocked(entry.column, row)) return nullptr;
    const auto next = std::ranges::find_if(level.DropLocations, [&](const DropLocation& other) {
      return other.column == entry.column && other.row == row;
    });
    if (next != level.DropLocations.end()) return &*next;
  }
  return nullptr;
}

// A piece right above falls first.
bool IsEntryOpen(const Level& level, const DropLocation& entry) {
  if (!level.IsCellEmpty(entry.column, entry.row)) return false;
  const Ref<Jewel> above = level.GetJewel(entry.column, entry.row + 1);
  return !above || above->IsLocked() || GameManager::current->IsRopeExists(entry.column, entry.row, true);
}

// The lowest entry inside the board that is free.
const DropLocation* FindOpenEntry(const Level& level, int column, std::vector<DropLocation>& retired) {
  const DropLocation* lowest = nullptr;
  for (const DropLocation& entry : level.DropLocations) {
    if (entry.column == column && IsEntryOpen(level, entry) && (!lowest || entry.row < lowest->row))
      lowest = &entry;
  }
  while (lowest && lowest->num == 1) {
    const DropLocation* next = Successor(level, *lowest);
    if (!next) break;
    retired.push_back(*lowest);
    lowest = next;
  }
  return lowest && level.IsCellEmpty(column, lowest->row) ? lowest : nullptr;
}

// One in so many new pieces is special, as long as the level has not had its share.
bool IsDue(int interval, int& counter, int most, int& dropped) {
  if (interval < 1 || ++counter % interval != 0 || (most != -1 && dropped >= most)) return false;
  ++dropped;
  return true;
}

// A kind without a template answers none.
Ref<Jewel> TakeSpecialDrop(GameManager& game, const std::string& color) {
  Level& level = *game.level;
  PoolManager& pools = *PoolManager::current;
  int unlimited = 0;
  if (IsDue(level.BombDropInterval, game.bombDropCounter, -1, unlimited)) return pools.GetPooledBomb();
  if (IsDue(level.ButterflyDropInterval, game.butterflyDropCounter, level.ButterflyDropMax,
            level.ButterflyDropCur))
    return pools.GetPooledButterfly();
  if (IsDue(level.DartsDropInterval, game.dartsDropCounter, level.DartsDropMax, level.DartsDropCur))
    return pools.GetPooledDarts(color);
  if (IsDue(level.LilipadDropInterval, game.lilipadDropCounter, level.LilipadDropMax, level.LilipadDropCur)) {
    const Ref<Jewel> pad = pools.GetPooledLilipad();
    if (pad) pad->SetLilipadHitPoints(level.LilipadDropLevel);
    return pad;
  }
  if (IsDue(level.GiftboxDropInterval, game.giftboxDropCounter, -1, unlimited)) {
    const Ref<Jewel> box = pools.GetPooledGiftBox(level.GiftboxDropType);
    if (box) box->SetGiftboxHitPoints(level.GiftboxDropLevel);
    return box;
  }
  return nullptr;
}

Ref<Jewel> TakeBanana(GameManager& game) {
  Level& level = *game.level;
  const int onBoard = PoolManager::current->GetActiveFruitCount();
  if (!level.BananaDrop || !game.AddBananaOnce || level.BananaLeft < 1 || onBoard > level.BananaLeft ||
      onBoard >= level.BananaHaveMax)
    return nullptr;
  const Ref<Jewel> banana = PoolManager::current->GetPooledFruit();
  if (!banana) return nullptr;
  game.AddBananaOnce = false;
  --level.BananaLeft;
  return banana;
}

void MayBringTimeBonus(Level& level, Jewel& piece) {
  if (level.TimeBonusInterval < 1 || --level.TimeBonusLeft != 0 ||
      level.TimeBounsCurDrop >= level.TimeBonusMax)
    return;
  piece.AddTimeBonus(level.TimeBonusType);
  level.TimeBonusLeft = level.TimeBonusInterval;
  ++level.TimeBounsCurDrop;
}

}  // namespace

// Each column takes one piece a frame at most.
void GameManager::DropJewels() {
  if (!level || !GameRunning || !AllowMove || !PoolManager::current->JewelLockIds.empty()) return;
  bool dropped = false;
  std::vector<DropLocation> retired;
  for (int column = 0; column < level->Columns; ++column) {
    const std::optional<Entry> entry = FindEntry(column, retired);
    if (!entry) continue;
    const bool byDropper = entry->dropper && (GameMode == GameModes::Hint || GameMode == GameModes::Play);
    const int code = byDropper ? DropperUpdate(*entry->dropper) : kPlainPiece;
    if (IsPlacedAtRest(code)) {
      CreateItem(code, column, entry->row, true, true);
      SetIsLanded(PoolManager::current->AllJewelsLanded());
      return CheckProcessMatch();
    }
    byDropper ? DropCode(code, {column, entry->row}) : DropAny({column, entry->row});
    SetIsLanded(false);
    dropped = true;
  }
  for (const DropLocation& entry : retired) std::erase(level->DropLocations, entry);
  if (dropped && !_refillCheck) _refillCheck = Start(WaitCheckProcessMatch2(), "WaitCheckProcessMatch2");
}

// A dropper goes before an entry inside the board, and that before the top row. Of a column's droppers the
// last one over a free cell gives its piece, and the others keep theirs: the level may ask for it.
std::optional<GameManager::Entry> GameManager::FindEntry(int column, std::vector<DropLocation>& retired) {
  std::optional<Entry> entry;
  if (IsTopOpen(*level, column)) entry = {.row = level->Rows - 1};
  if (const DropLocation* inside = FindOpenEntry(*level, column, retired)) entry = {.row = inside->row};
  for (DropperLocation& dropper : level->DropperLocations) {
    if (dropper.column == column && level->IsCellEmpty(column, dropper.row))
      entry = {.row = dropper.row, .dropper = &dropper};
  }
  return entry;
}

void GameManager::DropCode(int code, Cell cell) {
  const PieceOfCode& what = PieceOfDrop(code);
  const Ref<Jewel> piece =
      TakePiece(what, code, PoolManager::current->GetRandomColor({}, level->JewelTypes, true));
  if (!piece) return;
  LetIn(*piece, cell);
  if (what.power != PieceOfCode::None) GivePower(*piece, what);
}

void GameManager::DropAny(Cell cell) {
  PoolManager& pools = *PoolManager::current;
  constexpr int kColorsAtTheEnd = 5;
  const bool isWon = GameMode == GameModes::LevelCleared;
  const std::string color = pools.GetRandomColor({}, isWon ? kColorsAtTheEnd : level->JewelTypes, !isWon);
  Ref<Jewel> piece = TakeSpecialDrop(*this, color);
  if (piece && (piece->IsBomb || piece->IsButterfly)) piece->Object().tag = piece->color = color;
  if (const Ref<Jewel> banana = TakeBanana(*this)) piece = banana;
  if (!piece) piece = pools.GetPooledJewel(color);
  if (piece) LetIn(*piece, cell);
}

// It appears above its cell and falls.
void GameManager::LetIn(Jewel& piece, Cell cell) {
  piece.column = cell.Column;
  piece.row = cell.Row;
  piece.Object().SetPosition(Cell{cell.Column, cell.Row + 1}.Middle());
  piece.Object().SetActive(true);
  Entrance::Through(cell, piece);
  DecayUpdate(piece);
  if (piece.BombPref) piece.BombPref->SetColor(piece.color);
  if (piece.ButterflyPref) piece.ButterflyPref->SetColor(piece.color);
  if (!piece.IsBomb && !piece.IsButterfly) MayBringTimeBonus(*level, piece);
  MayBringCollectItem(piece);
}

// --- Droppers ---

// Answers what it gives next. What has had its share becomes a plain piece.
int GameManager::DropperUpdate(DropperLocation& drop) {
  const Ref<Dropper> shown = drop.dropperObj ? drop.dropperObj->Get<Dropper>() : nullptr;
  if (shown) shown->PlayDropAni();
  if (drop.dropList.empty()) return kPlainPiece;
  if (drop.dropIndex >= static_cast<int>(drop.dropList.size())) drop.dropIndex = 0;
  int code = drop.dropList[drop.dropIndex++];

  for (int i = 0; i < static_cast<int>(drop.dropNumList.size()); ++i) {
    if (!CheckIsInDropMax(drop.dropMax[2 * i], code)) continue;
    if (code == kBanana || code == kLockedBanana) {
      const int onBoard = PoolManager::current->GetActiveFruitCount();
      if (level->BananaLeft < 1 || onBoard > level->BananaLeftAll || onBoard >= level->BananaHaveMax) {
        code = kPlainPiece;
        continue;
      }
    }
    const int most = drop.dropMax[2 * i + 1], given = ++drop.dropNumList[i];
    if (given == most && shown) shown->IconHide(i);
    if (given > most) code = kPlainPiece;
  }
  return code;
}

bool GameManager::CheckIsInDropMax(int iconId, int dropId) { return GroupOf(dropId) == iconId; }

// --- Questions and rules of falling ---

// A piece that enters behind a falling one keeps to its pace.
void GameManager::DecayUpdate(const Ref<Jewel>& pooledJewel) const {
  const Ref<Configure> settings = Configure::instance();
  if (!settings) return;
  const int column = pooledJewel->column;
  for (int row = pooledJewel->row - 1; row > 0; --row) {
    const Ref<Jewel> below = level->GetJewel(column, row);
    if (below && !below->IsLanded) {
      pooledJewel->SetGravityInit(
          std::min(settings->drop_gravity, settings->gravity_decay * below->GetGravity()));
      pooledJewel->IsDecay = true;
      return;
    }
    if (level->GetBlockAtLocation(column, row)) return;
  }
}

bool GameManager::DropLocationsCanDrop() const {
  return std::any_of(level->DropLocations.begin(), level->DropLocations.end(),
                     [&](const DropLocation& entry) { return level->IsCellEmpty(entry.column, entry.row); });
}

bool GameManager::IsDropperExists(int column, int row) const {
  const auto stands = [&](const auto& entry) { return entry.column == column && entry.row == row; };
  return std::any_of(level->DropperLocations.begin(), level->DropperLocations.end(), stands) ||
         std::any_of(level->DropLocations.begin(), level->DropLocations.end(), stands);
}

bool GameManager::IsRopeExists(int column, int row, bool horizontal) const {
  return std::any_of(ropes.begin(), ropes.end(), [&](const Ref<Rope>& rope) {
    return rope && rope->Column == column && rope->Row == row && rope->IsHorizontal == horizontal;
  });
}
