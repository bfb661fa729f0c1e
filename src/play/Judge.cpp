#include "play/Judge.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Crate.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/ground/Teleporter.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// What things are worth, in tenths of a hit on an objective.
constexpr float kObjective = 10, kInTheWay = 3.5f, kOverObjective = 7, kShell = 7, kWantedPiece = 4;
constexpr float kBelowFruit = 7, kBelowParrot = 14, kNearby = 1.5f, kAnyPiece = 0.3f;
constexpr float kNewLine = 20, kNewBomb = 26, kNewOrb = 50;
constexpr float kLater = 0.7f;  // of that, if it takes another move
constexpr float kSpent = 8;     // a special that is kept may meet another

constexpr Cell kSides[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
constexpr int kWholeBoard = Level::kMostColumns;

Cell CellOf(const Jewel& piece) { return {piece.column, piece.row}; }
Cell Beside(Cell cell, Cell side, int steps = 1) {
  return {cell.Column + side.Column * steps, cell.Row + side.Row * steps};
}
std::size_t IndexOf(Cell cell) { return static_cast<std::size_t>(cell.Column * kWholeBoard + cell.Row); }
bool IsBlast(const Jewel& piece) { return piece.PowerUp == Jewel::kLine || piece.PowerUp == Jewel::kBomb; }
bool IsOrb(const Jewel& piece) { return piece.PowerUp == Jewel::kOrb; }

bool YieldsToBlastsAlone(const Block& block, Cell cell) {
  const auto* crate = dynamic_cast<const Crate*>(&block);
  return crate && typeid(*crate) == typeid(Crate) && !crate->AllowNeighborHit && !crate->ColorSensitive &&
         !GameManager::current->level->GetJewel(cell.Column, cell.Row);
}

}  // namespace

Judge::Judge(const Level& level)
    : _level(level), _pull(level.Columns, level.Rows), _stir(level.Columns, level.Rows) {
  for (const Level::Objective& objective : level.Objectives()) {
    if (objective.left > 0) _wanted.push_back(objective.name);
  }
  const auto addCurtains = [this](const auto& curtains) {
    for (const auto& curtain : curtains) {
      if (curtain && curtain->TargetNum > 0) _wanted.push_back(curtain->TargetName);
    }
  };
  addCurtains(level.curtains);
  addCurtains(level.CurtainFes);
  for (const Ref<RocketGun>& gun : level.rocketguns) {
    if (gun && !gun->GetFull()) _wanted.push_back(gun->targetName);
  }
  Survey();
  if (_needsBlasts) _foresight.emplace(level);
}

// Nobody weighs moves exactly, so equal ones take turns.
Match Judge::BestMove() {
  Match best;
  float most = -1000;
  std::vector<Match> moves = Moves();
  _choice = static_cast<int>(moves.size());
  for (Match& move : moves) {
    const Gain gain = GainOf(move);
    _hasAim |= gain.hits >= kInTheWay;
    const float worth =
        gain.hits + gain.taste + static_cast<float>(engine::random().hints.Range(0, 100)) / 100;
    if (worth <= most) continue;
    most = worth;
    best = std::move(move);
  }
  return best;
}

std::vector<Match> Judge::Moves() const {
  std::vector<Match> moves;
  for (int row = 0; row < _level.Rows; ++row) {
    for (int column = 0; column < _level.Columns; ++column) {
      if (const Ref<Jewel> piece = _level.GetJewel(column, row)) _level.AppendMovesOf(piece, moves);
    }
  }
  const std::size_t firstTap = moves.size();
  _level.AppendManualPowerUpTapHints(moves);
  if (!_needsBlasts) return moves;
  for (std::size_t tap = firstTap, end = moves.size(); tap < end; ++tap)
    AppendAims(moves[tap].jewels[0], moves);
  return moves;
}

// A special that a tap would fire goes off wherever it is swapped to.
void Judge::AppendAims(Ref<Jewel> special, std::vector<Match>& moves) const {
  for (const Cell side : kSides) {
    const Cell cell = Beside(CellOf(*special), side);
    Match move;
    move.jewels = {special, _level.GetJewel(cell.Column, cell.Row)};
    if (move.jewels[1] && move.jewels[1]->PowerUp == Jewel::kPlain && _level.checkPossibleMove(move) &&
        GameManager::current->CanSelete(cell.Column, cell.Row))
      moves.push_back(std::move(move));
  }
}

// --- What the level wants ---

bool Judge::IsWanted(std::string_view name) const {
  return std::ranges::find(_wanted, name) != _wanted.end();
}

bool Judge::IsWanted(const Block& block) const {
  if (const auto* tile = dynamic_cast<const Puzzle*>(&block)) return !tile->IsResolved();
  const auto* crate = dynamic_cast<const Crate*>(&block);
  return !crate ||
         std::ranges::any_of(_wanted, [crate](const std::string& name) { return crate->CountsFor(name); });
}

float Judge::WorthOf(const Jewel& piece) const {
  const bool helps = piece.IsButterfly || piece.IsBomb || (piece.IsRandom && IsWanted("random"));
  return helps ? kObjective : IsWanted(piece.Object().tag) ? kWantedPiece : kAnyPiece;
}

bool Judge::HidesSomething(Cell cell) const {
  const auto [column, row] = cell;
  if (_level.GetLeavesAtLocation(column, row) || _level.GetPenguinCoverAtLocation(column, row).isSet)
    return true;
  if (const Ref<Jewel> held = _level.GetJewel(column, row); held && held->IsButterfly) return true;
  const auto* crate = dynamic_cast<const Crate*>(_level.BlockMap.Get(column, row).get());
  return IsWanted("LeavesSpread") || (crate && (crate->LeavesLevel > 0 || IsWanted(*crate)));
}

// The cells through which a fruit would fall from there, to its exit or to where its way ends.
std::vector<Cell> Judge::WayDown(Cell cell) const {
  std::vector<Cell> way{cell};
  while (!IsExit(way.back()) && std::ssize(way) < 2 * kWholeBoard) {
    const Ref<Teleporter> sender = _level.GetTeleporterAtLocation(way.back().Column, way.back().Row);
    const auto receiver = std::ranges::find_if(_level.teleporters, [&](const Ref<Teleporter>& each) {
      return sender && each && each->target == sender;
    });
    const Cell next = receiver != _level.teleporters.end() ? Cell{(*receiver)->Column, (*receiver)->Row}
                                                           : Beside(way.back(), {0, -1});
    if (_level.Map.Get(next.Column, next.Row) == 0) break;
    way.push_back(next);
  }
  return way;
}

bool Judge::IsExit(Cell cell) const {
  return cell.Row == 0 || std::ranges::any_of(_level.FruitDrop, [cell](const DropLocation& exit) {
           return Cell{exit.column, exit.row} == cell;
         });
}

// In cells to fall. A step aside, out of a column without an exit, counts for several.
int Judge::DistanceToExit(Cell cell) const {
  constexpr int kAside = 4;
  int least = kAside * kWholeBoard;
  for (int column = 0; column < _level.Columns; ++column) {
    if (_level.IsNullCell(column, cell.Row)) continue;
    const std::vector<Cell> way = WayDown({column, cell.Row});
    if (IsExit(way.back()))
      least = std::min(least, static_cast<int>(way.size()) + kAside * std::abs(column - cell.Column));
  }
  return least;
}

// A parrot that doesn't fall climbs.
void Judge::PullBelow(const Jewel& fruit) {
  const std::vector<Cell> way = WayDown(CellOf(fruit));
  const float worth = fruit.IsParrot && IsExit(way.back()) ? kBelowParrot : kBelowFruit;
  for (const auto& [column, row] : std::span(way).subspan(1)) {
    const float pull = _pull.Get(column, row);
    _pull.Set(column, row, pull + (pull > 0 ? worth / 2 : worth));
  }
}

// Where nothing can be hit, a move near the goal at least stirs the board there.
void Judge::Survey() {
  std::vector<Cell> goals;
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = _level.Rows - 1; row >= 0; --row) {
      const Ref<Jewel> piece = _level.GetJewel(column, row);
      const Ref<Block> block = _level.GetBlockAtLocation(column, row);
      if (piece && piece->IsFruit) PullBelow(*piece);
      _needsBlasts |= piece && piece->IsParrot;
      _needsBlasts |= block && IsWanted(*block) && YieldsToBlastsAlone(*block, {column, row});
      const bool isGoal = (block && IsWanted(*block)) || _level.GetLeavesAtLocation(column, row) ||
                          _level.GetGhostAtLocation(column, row) || (piece && piece->IsLilipad);
      if (isGoal) goals.push_back({column, row});
    }
  }
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = 0; row < _level.Rows; ++row) {
      int nearest = 2 * kWholeBoard;
      for (const Cell goal : goals)
        nearest = std::min(nearest, std::abs(goal.Column - column) + std::abs(goal.Row - row));
      const float low = 0.05f * static_cast<float>(_level.Rows - row);  // more falls after it
      _stir.Set(column, row, low + kNearby / static_cast<float>(1 + nearest));
    }
  }
}

// --- What a move would do ---

Judge::Gain Judge::GainOf(const Match& move) const {
  Blow blow;
  const Ref<Jewel>& mover = move.jewels[0];
  if (move.length() == 1) {
    Clear(blow, CellOf(*mover), mover, true);
    blow.gain.taste -= kSpent;
  } else if (const Ref<Jewel>& partner = move.jewels[1];
             IsOrb(*mover) || (IsBlast(*mover) && IsBlast(*partner))) {
    FirePair(blow, *mover, *partner);
  } else {
    Line(blow, mover, partner);
    Line(blow, partner, mover);
    Carry(blow, *mover, CellOf(*partner));
    Carry(blow, *partner, CellOf(*mover));
    const int next = _foresight ? _foresight->LongestAfter(CellOf(*mover), CellOf(*partner)) : 0;
    blow.gain.taste += kLater * (next >= 5 ? kNewOrb : next == 4 ? kNewLine : 0);
  }
  if (blow.spreads) blow.gain.hits += kObjective * static_cast<float>(blow.bare);
  return blow.gain;
}

// What the swap alone does with a piece: fruit comes nearer to its exit, and an aimed special goes off.
void Judge::Carry(Blow& blow, const Jewel& piece, Cell goal) const {
  if (piece.IsFruit)
    blow.gain.hits += kBelowFruit * static_cast<float>(DistanceToExit(CellOf(piece)) - DistanceToExit(goal));
  if (!_needsBlasts || !IsBlast(piece) || !GameManager::current->IsPowerUpManualTriggerMode()) return;
  blow.cells[IndexOf(CellOf(piece))] = true;
  blow.gain.taste -= kSpent;
  Fire(blow, piece, goal);
}

void Judge::FirePair(Blow& blow, const Jewel& one, const Jewel& other) const {
  const Cell cell = CellOf(other);
  if (IsOrb(one) && other.PowerUp == Jewel::kPlain) {
    ClearColor(blow, other.Object().tag);
  } else if (IsOrb(one)) {
    Sweep(blow, cell, kWholeBoard, kWholeBoard);
  } else if (one.PowerUp == Jewel::kBomb && other.PowerUp == Jewel::kBomb) {
    Sweep(blow, cell, 3, 3);
  } else {
    const int breadth = one.PowerUp == other.PowerUp ? 0 : 1;
    Sweep(blow, cell, kWholeBoard, breadth);
    Sweep(blow, cell, breadth, kWholeBoard);
  }
}

// The lines that the mover completes on its partner's cell.
void Judge::Line(Blow& blow, const Ref<Jewel>& mover, const Ref<Jewel>& partner) const {
  if (!_level.JewelParticipatesInColorMatch(mover)) return;
  const Cell goal = CellOf(*partner);
  int longest = 0, lines = 0;
  for (const Cell way : {Cell{1, 0}, Cell{0, 1}}) {
    std::vector<std::pair<Cell, Ref<Jewel>>> run{{goal, mover}};
    for (const int direction : {1, -1}) {
      for (int steps = direction;; steps += direction) {
        const Cell cell = Beside(goal, way, steps);
        Ref<Jewel> piece = _level.GetJewelAfterSwap(cell.Column, cell.Row, mover, partner);
        if (!_level.IsSameTagForHint(mover, piece)) break;
        run.emplace_back(cell, std::move(piece));
      }
    }
    if (run.size() < 3) continue;
    for (const auto& [cell, piece] : run) Clear(blow, cell, piece, false);
    longest = std::max(longest, static_cast<int>(run.size()));
    ++lines;
  }
  blow.gain.hits += longest >= 5 ? kNewOrb : lines == 2 ? kNewBomb : longest == 4 ? kNewLine : 0;
}

void Judge::Fire(Blow& blow, const Jewel& special, Cell cell) const {
  if (special.PowerUp == Jewel::kBomb) return Sweep(blow, cell, 2, 2);
  Sweep(blow, cell, special.Horizontal ? kWholeBoard : 0, special.Horizontal ? 0 : kWholeBoard);
}

void Judge::Sweep(Blow& blow, Cell middle, int across, int up) const {
  for (int column = std::max(0, middle.Column - across); column <= middle.Column + across; ++column) {
    for (int row = std::max(0, middle.Row - up); row <= middle.Row + up && _level.Has(column, row); ++row)
      Clear(blow, {column, row}, _level.GetJewel(column, row), true);
  }
}

void Judge::ClearColor(Blow& blow, std::string_view color) const {
  for (int column = 0; column < _level.Columns; ++column) {
    for (int row = 0; row < _level.Rows; ++row) {
      const Ref<Jewel> piece = _level.GetJewel(column, row);
      if (piece && piece->Object().tag == color) Clear(blow, {column, row}, piece, false);
    }
  }
}

void Judge::Clear(Blow& blow, Cell cell, const Ref<Jewel>& piece, bool byBlast) const {
  const auto [column, row] = cell;
  const std::size_t index = IndexOf(cell);
  if (blow.cells[index] || _level.IsNullCell(column, row)) return;
  blow.cells[index] = true;
  const Ref<Jewel> by = byBlast ? nullptr : piece;
  if (_level.GetGhostAtLocation(column, row)) blow.gain.hits += kObjective;
  if (_level.GetBlockAtLocation(column, row)) return Strike(blow, cell, by, false);

  const Ref<Leaves> leaves = _level.GetLeavesAtLocation(column, row);
  if (leaves && leaves->Matches(by)) blow.gain.hits += kObjective;
  blow.spreads |= _level.GetLeavesSpreadAtLocation(column, row);
  blow.bare += !_level.CanLeavesSpreadAtLocation(column, row);
  if (!piece || piece->IsFruit) return;

  blow.gain.taste += _stir.Get(column, row);
  blow.gain.hits += _pull.Get(column, row) + (piece->IsLilipad || piece->IsDirt ? kShell : WorthOf(*piece));
  if (IsBlast(*piece)) Fire(blow, *piece, CellOf(*piece));
  if (byBlast) return;
  for (const Cell side : kSides) Knock(blow, Beside(cell, side), piece);
}

// From the side, by a match.
void Judge::Knock(Blow& blow, Cell cell, const Ref<Jewel>& by) const {
  const auto [column, row] = cell;
  if (_level.GetBlockAtLocation(column, row)) return Strike(blow, cell, by, true);
  const Ref<Ghost> ghost = _level.GetGhostAtLocation(column, row);
  if (ghost && ghost->neighbors) blow.gain.hits += kObjective;
  const Ref<Jewel> piece = _level.GetJewel(column, row);
  if (!piece || (!piece->IsDirt && (!piece->IsLilipad || piece->IsPowerHit))) return;
  blow.gain.taste += _stir.Get(column, row);
  blow.gain.hits += kShell + _pull.Get(column, row);
}

// By a match of that piece, or by a blast.
void Judge::Strike(Blow& blow, Cell cell, const Ref<Jewel>& by, bool beside) const {
  const Ref<Block> block = _level.GetBlockAtLocation(cell.Column, cell.Row);
  if (std::ranges::find(blow.things, block.get()) != blow.things.end()) return;
  if (!block->WouldTake({.jewel = by,
                         .neighborHit = beside,
                         .powerup = by ? Hit::kMatch : Hit::kLine,
                         .column = cell.Column,
                         .row = cell.Row,
                         .color2 = by ? by->Object().tag : "orb"}))  // of whatever colour the blast will be
    return;
  blow.things.push_back(block.get());
  if (_needsBlasts && YieldsToBlastsAlone(*block, cell))  // a breach is better than many dents
    blow.gain.hits +=
        kObjective / static_cast<float>(std::max(static_cast<const Crate&>(*block).HitLives, 1));
  blow.gain.taste += _stir.Get(cell.Column, cell.Row);
  blow.gain.hits += _pull.Get(cell.Column, cell.Row) + (IsWanted(*block)       ? kObjective
                                                        : HidesSomething(cell) ? kOverObjective
                                                                               : kInTheWay);
}
