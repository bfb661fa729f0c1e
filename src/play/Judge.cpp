#include "play/Judge.h"

#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Crate.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"

namespace {

// What things are worth, in tenths of a hit on an objective.
constexpr float kObjective = 10, kInTheWay = 3.5f, kOverObjective = 7, kShell = 7, kWantedPiece = 4;
constexpr float kBelowFruit = 7, kNearby = 1.5f, kAnyPiece = 0.3f;
constexpr float kNewLine = 20, kNewBomb = 26, kNewOrb = 50;
constexpr float kSpent = 8;  // a special that is kept may meet another

constexpr Cell kSides[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
constexpr int kWholeBoard = Level::kMostColumns;

Cell CellOf(const Jewel& piece) { return {piece.column, piece.row}; }
Cell Beside(Cell cell, Cell side, int steps = 1) {
  return {cell.Column + side.Column * steps, cell.Row + side.Row * steps};
}
bool IsBlast(const Jewel& piece) { return piece.PowerUp == Jewel::kLine || piece.PowerUp == Jewel::kBomb; }
bool IsOrb(const Jewel& piece) { return piece.PowerUp == Jewel::kOrb; }

}  // namespace

Judge::Judge(const Level& level) : _level(level), _pull(level.Columns, level.Rows) {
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
}

// Nobody weighs moves exactly, so equal ones take turns.
Match Judge::BestMove() {
  Match best;
  float most = -1000;
  for (Match& move : Moves()) {
    const float worth = WorthOf(move) + static_cast<float>(engine::random().hints.Range(0, 100)) / 100;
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
  _level.AppendManualPowerUpTapHints(moves);
  return moves;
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
  const auto* crate = dynamic_cast<const Crate*>(_level.BlockMap.Get(column, row).get());
  return IsWanted("LeavesSpread") || (crate && (crate->LeavesLevel > 0 || IsWanted(*crate)));
}

// Where nothing can be hit, a move near the goal at least stirs the board there.
void Judge::Survey() {
  std::vector<Cell> goals;
  for (int column = 0; column < _level.Columns; ++column) {
    float belowFruit = 0;
    for (int row = _level.Rows - 1; row >= 0; --row) {
      const Ref<Jewel> piece = _level.GetJewel(column, row);
      const Ref<Block> block = _level.GetBlockAtLocation(column, row);
      _pull.Set(column, row, belowFruit);
      if (piece && piece->IsFruit) belowFruit += belowFruit > 0 ? kBelowFruit / 2 : kBelowFruit;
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
      _pull.Set(column, row, _pull.Get(column, row) + low + kNearby / static_cast<float>(1 + nearest));
    }
  }
}

// --- What a move would do ---

float Judge::WorthOf(const Match& move) const {
  Blow blow;
  const Ref<Jewel>& mover = move.jewels[0];
  if (move.length() == 1) {
    Clear(blow, CellOf(*mover), mover, true);
    blow.worth -= kSpent;
  } else if (const Ref<Jewel>& partner = move.jewels[1];
             IsOrb(*mover) || (IsBlast(*mover) && IsBlast(*partner))) {
    FirePair(blow, *mover, *partner);
  } else {
    Line(blow, mover, partner);
    Line(blow, partner, mover);
  }
  return blow.worth + (blow.spreads ? kObjective * static_cast<float>(blow.bare) : 0);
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
  blow.worth += longest >= 5 ? kNewOrb : lines == 2 ? kNewBomb : longest == 4 ? kNewLine : 0;
}

void Judge::Fire(Blow& blow, const Jewel& special) const {
  if (special.PowerUp == Jewel::kBomb) return Sweep(blow, CellOf(special), 2, 2);
  Sweep(blow, CellOf(special), special.Horizontal ? kWholeBoard : 0, special.Horizontal ? 0 : kWholeBoard);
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
  const auto index = static_cast<std::size_t>(column * kWholeBoard + row);
  if (blow.cells[index] || _level.IsNullCell(column, row)) return;
  blow.cells[index] = true;
  const Ref<Jewel> by = byBlast ? nullptr : piece;
  if (_level.GetGhostAtLocation(column, row)) blow.worth += kObjective;
  if (_level.GetBlockAtLocation(column, row)) return Strike(blow, cell, by, false);

  const Ref<Leaves> leaves = _level.GetLeavesAtLocation(column, row);
  if (leaves && leaves->Matches(by)) blow.worth += kObjective;
  blow.spreads |= _level.GetLeavesSpreadAtLocation(column, row);
  blow.bare += !_level.CanLeavesSpreadAtLocation(column, row);
  if (!piece || piece->IsFruit) return;

  blow.worth += _pull.Get(column, row) + (piece->IsLilipad || piece->IsDirt ? kShell : WorthOf(*piece));
  if (IsBlast(*piece)) Fire(blow, *piece);
  if (byBlast) return;
  for (const Cell side : kSides) Knock(blow, Beside(cell, side), piece);
}

// From the side, by a match.
void Judge::Knock(Blow& blow, Cell cell, const Ref<Jewel>& by) const {
  const auto [column, row] = cell;
  if (_level.GetBlockAtLocation(column, row)) return Strike(blow, cell, by, true);
  const Ref<Ghost> ghost = _level.GetGhostAtLocation(column, row);
  if (ghost && ghost->neighbors) blow.worth += kObjective;
  const Ref<Jewel> piece = _level.GetJewel(column, row);
  if (piece && (piece->IsDirt || (piece->IsLilipad && !piece->IsPowerHit)))
    blow.worth += kShell + _pull.Get(column, row);
}

// By a match of that piece, or by a blast.
void Judge::Strike(Blow& blow, Cell cell, const Ref<Jewel>& by, bool beside) const {
  const Ref<Block> block = _level.GetBlockAtLocation(cell.Column, cell.Row);
  if (std::ranges::find(blow.things, block.get()) != blow.things.end()) return;
  if (!block->WouldTake({.jewel = by,
                         .neighborHit = beside,
                         .powerup = by ? 0 : 1,
                         .column = cell.Column,
                         .row = cell.Row,
                         .color2 = by ? by->Object().tag : ""}))
    return;
  blow.things.push_back(block.get());
  blow.worth += _pull.Get(cell.Column, cell.Row) + (IsWanted(*block)       ? kObjective
                                                    : HidesSomething(cell) ? kOverObjective
                                                                           : kInTheWay);
}
