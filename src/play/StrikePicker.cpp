#include "play/StrikePicker.h"

#include <algorithm>
#include <array>
#include <map>

#include "board/Level.h"
#include "board/ObstacleTypeManager.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/crates/Snake.h"
#include "obstacles/fire/Fire.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/groups/Tortoise.h"
#include "obstacles/throwers/RubberDuck.h"
#include "obstacles/throwers/Sunflower.h"
#include "obstacles/throwers/Trophy.h"
#include "pieces/Jewel.h"
#include "play/Strike.h"

namespace {

int Draw(std::size_t count) { return engine::random().board.Range(0, static_cast<int>(count)); }

template <class T>
Ref<SceneObject> DrawOne(const std::vector<Ref<T>>& list) {
  if (list.empty()) return nullptr;
  const Ref<T>& drawn = list[static_cast<std::size_t>(Draw(list.size()))];
  return drawn->Object();
}

Ref<Jewel> PieceAt(Cell cell) { return PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row); }

bool IsFree(const Ref<Jewel>& piece) { return piece && !piece->IsButterflyAttack && piece->IsLanded; }

// The tag by which pieces of these objectives are known. Names of colours are their own.
const std::map<std::string, std::string, std::less<>> kPieceTags = {
    {"blue", "blue"},          {"red", "red"},          {"green", "green"},
    {"pink", "pink"},          {"yellow", "yellow"},    {"white", "white"},
    {"random", "random"},      {"lilipad", "lilipad"},  {"GiftBox", "lilipad"},
    {"lilipad2", "lilipad"},   {"lilipad3", "lilipad"}, {"Snowman", "lilipad"},
    {"Fossil", "lilipad"},     {"Feather", "lilipad"},  {"Parrot", "lilipad"},
    {"FeBox", "lilipad"},      {"Pumpkin", "lilipad"},  {"SilverDoll", "lilipad"},
    {"GoldenDoll", "lilipad"}, {"ColdCola", "lilipad"}};

// One of four ways over the largest board.
std::vector<Cell> DrawOrder() {
  constexpr int kLast = Level::kMostColumns - 1;
  const int way = Draw(4);
  std::vector<Cell> cells;
  for (int i = 0; i <= kLast; ++i) {
    for (int j = 0; j <= kLast; ++j)
      cells.push_back({way == 1 || way == 2 ? kLast - i : i, way < 2 ? kLast - j : j});
  }
  return cells;
}

}  // namespace

StrikePicker::StrikePicker(const Level& level, const std::string& color)
    : _level(level), _feels(level.Columns, level.Rows), _order(DrawOrder()) {
  for (const Cell& cell : _order) _feels.Set(cell.Column, cell.Row, WouldFeelStrike(level, cell, color));
  std::erase_if(_order, [this](const Cell& cell) { return !Feels(cell.Column, cell.Row); });
}

StrikePicker::Target StrikePicker::Pick() const {
  if (_level.BananaLeftAll > 0 || _level.ParrotFly >= 1) {
    if (Target target = PickForFruit(); target.object) return target;
  }
  const std::string name = Objective();
  if (const Ref<SceneObject> piece = PickPiece(name)) return {.object = piece};
  const bool isBlock = ObstacleTypeManager::IsBlockCanHit(name);
  if (const Ref<SceneObject> found = isBlock ? PickBlock(name) : PickLayer(name))
    return {.object = found, .keepsLeaves = name == "LeavesSpread"};
  return {.object = PickAnyPiece(), .keepsLeaves = true};
}

std::string StrikePicker::Objective() const {
  struct Open {
    int priority, left;
    std::string name;
  };
  std::vector<Open> slots;
  for (const Level::Objective& objective : _level.Objectives()) {
    const std::size_t i = slots.size();
    slots.push_back(
        {i < _level.ObstacleLev.size() ? _level.ObstacleLev[i] : 10, objective.left, objective.name});
  }
  const auto isOpen = [](const Open& slot) {
    return slot.left >= 1 && !slot.name.empty() && ObstacleTypeManager::IsNotHit(slot.name);
  };
  std::vector<std::string> names;
  if (!_level.ObstacleLev.empty()) {
    std::vector<Open> byPriority = slots;
    std::ranges::stable_sort(byPriority, {}, &Open::priority);
    const auto first = std::ranges::find_if(byPriority, isOpen);
    if (first != byPriority.end()) names.push_back(first->name);
  }
  if (names.empty()) {
    for (auto slot = slots.rbegin(); slot != slots.rend(); ++slot) {
      if (isOpen(*slot)) names.push_back(slot->name);
    }
  }
  if (_level.LeavesSpreadNum > 0) names.emplace_back("LeavesSpread");
  const auto butterfly = std::ranges::find(names, "Butterfly");
  if (butterfly != names.end()) names.erase(butterfly);
  const int drawn = Draw(names.size());
  return names.empty() ? "" : names[static_cast<std::size_t>(drawn)];
}

// --- Fruits and parrots: what holds them, then what they stand on ---

StrikePicker::Target StrikePicker::PickForFruit() const {
  std::vector<Ref<Jewel>> fruits;
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = 0; row < _level.Rows; ++row) {
      const Ref<Block> block = _level.GetBlockAtLocation(column, row);
      const Ref<Puzzle> puzzle = block ? block->Get<Puzzle>() : nullptr;
      if (puzzle && Feels(column, row))
        return {.object = puzzle->Object(), .isBanana = true, .keepsLeaves = true};
      const Ref<Jewel> piece = PieceAt({column, row});
      if (!piece || !piece->IsFruit || (piece->IsLocked() && !Feels(column, row))) continue;
      if (piece->IsLocked() && !piece->IsButterflyAttack)
        return {.object = piece->Object(), .isBanana = true, .keepsLeaves = true};
      fruits.push_back(piece);
    }
  }
  for (const Ref<Jewel>& fruit : fruits) {
    const Ref<SceneObject> target = fruit->IsLocked() ? Ref<SceneObject>(fruit->Object()) : InTheWay(*fruit);
    if (target) return {.object = target, .isBanana = true, .keepsLeaves = true};
  }
  return {};
}

Ref<SceneObject> StrikePicker::InTheWay(const Jewel& fruit) const {
  constexpr int kReach = 9;
  const int column = fruit.column;
  for (int row = fruit.row; row >= 0 && row > fruit.row - kReach; --row) {
    if (_level.IsNullCell(column, row) || !Feels(column, row)) continue;
    const Ref<Jewel> piece = PieceAt({column, row});
    if (IsFree(piece) && !_level.GetGhostAtLocation(column, row)) {
      if (!piece->IsFruit) return piece->Object();
      continue;
    }
    const Ref<Block> block = _level.GetBlockAtLocation(column, row);
    const Ref<Crate> crate = block ? block->Get<Crate>() : nullptr;
    if (crate && !crate->IsButterflyAttack) return crate->Object();
  }
  return nullptr;
}

// --- Objectives that are pieces ---

Ref<SceneObject> StrikePicker::PickPiece(std::string_view name) const {
  const auto wanted = kPieceTags.find(name);
  if (wanted == kPieceTags.end()) return nullptr;
  std::map<std::string_view, std::vector<Ref<Jewel>>> found;
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = 0; row < _level.Rows; ++row) {
      const Ref<Jewel> piece = PieceAt({column, row});
      if (!IsFree(piece) || !Feels(column, row)) continue;
      if (piece->Object().tag != wanted->second && !(piece->IsRandom && name == "random")) continue;
      if (piece->IsSnowman) found["Snowman"].push_back(piece);
      if (piece->IsFossil) found["Fossil"].push_back(piece);
      if (piece->IsFeather) found["Feather"].push_back(piece);
      found[piece->IsParrot     ? "Parrot"
            : piece->IsPowerHit ? "FeBox"
            : piece->IsPumpkin  ? "Pumpkin"
                                : "plain"]
          .push_back(piece);
    }
  }
  const std::string_view own = name == "lilipad3" ? "FeBox" : name;
  for (const std::string_view kind : {own, std::string_view("FeBox"), std::string_view("Snowman"),
                                      std::string_view("Pumpkin"), std::string_view("plain")}) {
    if (!found[kind].empty()) return DrawOne(found[kind]);
  }
  return nullptr;
}

Ref<SceneObject> StrikePicker::PickAnyPiece() const {
  Ref<Jewel> piece =
      _level.GetRandomPowerUpJewelIf([this](const Jewel& one) { return Feels(one.column, one.row); });
  if (!piece) piece = _level.GetRandomNonePowerUpJewel(true);
  return piece ? Ref<SceneObject>(piece->Object()) : nullptr;
}

// --- Objectives that are blocks ---

Ref<SceneObject> StrikePicker::PickBlock(std::string_view name) const {
  Ref<Crate> fallback;
  for (const auto& [column, row] : _order) {
    const Ref<Block> block = _level.GetBlockAtLocation(column, row);
    if (!block) continue;
    if (const Ref<Crate> crate = block->Get<Crate>()) {
      if (crate->IsButterflyAttack) continue;
      if (ObstacleTypeManager::IsBoxBlock(crate, name)) return crate->Object();
      fallback = crate;
    } else if (block->Get<Snake>()) {
      return block->Object();
    } else if (const Ref<Puzzle> puzzle = block->Get<Puzzle>()) {
      return puzzle->Object();
    }
  }
  return fallback && fallback->Get<ObstacleCollect>() ? Ref<SceneObject>(fallback->Object()) : nullptr;
}

// --- Objectives that lie on or under pieces ---

Ref<SceneObject> StrikePicker::PickLayer(std::string_view name) const {
  ButterflyTemp (StrikePicker::*score)(Cell, int) const =
      ObstacleTypeManager::IsIceObstacle(name) ? &StrikePicker::GetLeavesObj
      : name == "LeavesSpread"                 ? &StrikePicker::GetLeavesSpread
      : name == "Penguin"                      ? &StrikePicker::GetPenguin
                                               : nullptr;
  if (!score) return PickKind(name);
  const int enough = name == "LeavesSpread" ? 5 : 3;
  ButterflyTemp best;
  for (const Cell& cell : _order) {
    const ButterflyTemp next = (this->*score)(cell, best.hitLevel);
    if (next.hitLevel > best.hitLevel) best = next;
    if (best.hitLevel >= enough) break;
  }
  return best.hitObj;
}

Ref<SceneObject> StrikePicker::PickKind(std::string_view name) const {
  std::vector<Ref<Component>> wanted, others;
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = 0; row < _level.Rows; ++row) {
      if (!Feels(column, row)) continue;
      if (name == "HairBall" || name == "Spider") {
        if (const Ref<Ghost> ghost = _level.GetGhostAtLocation(column, row)) wanted.emplace_back(ghost);
        continue;
      }
      const Ref<Block> block = _level.GetBlockAtLocation(column, row);
      const Ref<Crate> crate = block ? block->Get<Crate>() : nullptr;
      if (!crate) continue;
      const Ref<Tortoise> tortoise = crate->Get<Tortoise>();
      const Ref<RubberDuck> duck = crate->Get<RubberDuck>();
      if (name == "Tortoise" && tortoise) {
        if (!tortoise->CanCollect()) wanted.emplace_back(crate);
      } else if (name == "RubberDuck" && duck) {
        if (duck->CanHit()) wanted.emplace_back(crate);
      } else if ((name == "Tortoise" && !duck) || (name == "RubberDuck" && !tortoise)) {
        if (!crate->IsButterflyAttack) others.emplace_back(crate);
      }
    }
  }
  return DrawOne(wanted.empty() ? others : wanted);
}

StrikePicker::ButterflyTemp StrikePicker::GetLeavesObj(Cell cell, int best) const {
  const auto [column, row] = cell;
  const Ref<Block> block = _level.GetBlockAtLocation(column, row);
  const Ref<Crate> crate = block ? block->Get<Crate>() : nullptr;
  if (_level.GetTopReinforceLevel(column, row) != 0 || (crate && crate->HitLives < 1)) return {};
  return ScoreWayToLeaves(cell, best);
}

StrikePicker::ButterflyTemp StrikePicker::ScoreWayToLeaves(Cell cell, int best) const {
  const auto [column, row] = cell;
  if (best > 2) return {};
  const bool onLeaves = static_cast<bool>(_level.GetLeavesAtLocation(column, row));
  const Ref<Block> block = _level.GetBlockAtLocation(column, row);
  if (const Ref<Crate> crate = block ? block->Get<Crate>() : nullptr) {
    const bool covers = (crate->LeavesLevel >= 1 || onLeaves) && !crate->IsButterflyAttack;
    return covers ? ButterflyTemp{crate->Object(), 3} : ButterflyTemp{};
  }
  const Ref<Jewel> piece = PieceAt(cell);
  if (best > 1 || !onLeaves || !IsFree(piece)) return {};
  if (best == 0) return {piece->Object(), 1};
  return piece->IsLocked() ? ButterflyTemp{piece->Object(), 2} : ButterflyTemp{};
}

StrikePicker::ButterflyTemp StrikePicker::GetPenguin(Cell cell, int best) const {
  if (_level.GetPenguinCoverAtLocation(cell.Column, cell.Row).isSet < 1) return {};
  return ScoreWayToLeaves(cell, best);
}

StrikePicker::ButterflyTemp StrikePicker::GetLeavesSpread(Cell cell, int best) const {
  const auto [column, row] = cell;
  const Ref<Block> block = _level.GetBlockAtLocation(column, row);
  if (const Ref<Puzzle> puzzle = block ? block->Get<Puzzle>() : nullptr)
    return best <= 7 && !puzzle->IsButterflyAttack ? ButterflyTemp{puzzle->Object(), 7} : ButterflyTemp{};
  if (best > 6) return {};
  if (const Ref<Ghost> ghost = _level.GetGhostAtLocation(column, row))
    return ghost->IsButterflyAttack ? ButterflyTemp{} : ButterflyTemp{ghost->Object(), 6};
  if (best > 5) return {};
  const Ref<Crate> crate = block ? block->Get<Crate>() : nullptr;
  if (crate && !crate->Get<Trophy>() && !crate->Get<RubberDuck>() && !crate->Get<Sunflower>()) {
    if (crate->IsButterflyAttack) return {};
    return {crate->Object(), crate->Get<Fire>() ? 5 : crate->HitLives != 0 ? 4 : 0};
  }
  const Ref<Jewel> piece = PieceAt(cell);
  if (best > 2 || !piece) return {};
  if (_level.GetLeavesSpreadAtLocation(column, row)) return {piece->Object(), piece->IsLilipad ? 3 : 1};
  if (!IsFree(piece)) return {};
  if (best <= 1) return {piece->Object(), 2};
  return piece->IsLocked() || piece->IsLilipad ? ButterflyTemp{piece->Object(), 3} : ButterflyTemp{};
}
