#include <algorithm>
#include <array>
#include <tuple>

#include "board/AiManager.h"
#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/groups/Puzzle.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

using Directions = std::array<Cell, 4>;
constexpr Directions kAround{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}};
constexpr Directions kSwaps{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};

// What makes a special move, told apart for those who read the search.
enum SpecialMove { kTwoOrbs = 1, kOrbBomb, kOrbLine, kOrbPlain, kLineBomb, kTwoBombs, kTwoLines, kTap = 99 };

// The six kinds of moves as developers have set them: their place in the order, and how often they are taken.
struct Kinds {
  struct Kind {
    int code, chance;
  };
  std::array<Kind, 6> all{{{2, 80}, {3, 88}, {4, 80}, {5, 10}, {1, 100}, {6, 70}}};

  static Kinds Read() {
    Kinds kinds;
    const Ref<AiManager> set = AiManager::instance();
    if (!set) return kinds;
    const std::string* codes[] = {&set->MatchType1, &set->MatchType2, &set->MatchType3,
                                  &set->MatchType4, &set->MatchType5, &set->MatchType6};
    const std::string* chances[] = {&set->MatchTypeFind1, &set->MatchTypeFind2, &set->MatchTypeFind3,
                                    &set->MatchTypeFind4, &set->MatchTypeFind5, &set->MatchTypeFind6};
    for (std::size_t i = 0; i < kinds.all.size(); ++i) {
      Kind& kind = kinds.all[i];
      kind = {engine::ToInt(*codes[i], kind.code), engine::ToInt(*chances[i], kind.chance)};
    }
    return kinds;
  }

  int Line5() const { return all[0].code; }
  int Angle() const { return all[1].code; }
  int Line4() const { return all[2].code; }
  int Special() const { return all[4].code; }
  int Line3() const { return all[5].code; }
  int Chance(int code) const {
    const auto kind = std::ranges::find(all, code, &Kind::code);
    return kind == all.end() ? 0 : kind->chance;
  }
};

bool IsFixed(const Jewel& jewel) { return jewel.IsDestroyed || jewel.IsDirt || jewel.IsLocked(); }

bool FiresByClick() { return GameManager::current && GameManager::current->IsPowerUpManualTriggerMode(); }

Match Move(std::vector<Ref<Jewel>> jewels, int kind, int subKind = 0) {
  Match move;
  move.jewels = std::move(jewels);
  move.matchType = kind;
  move.matchType2 = subKind;
  return move;
}

// Two specials side by side, or an orb with anything: by the powers of the piece that moves and of the other.
int WorthOfSpecials(const Match& move) {
  static constexpr int kWorth[4][4] = {
      {997, 997, 997, 997}, {0, 996, 998, 999}, {0, 998, 995, 999}, {997, 999, 999, 1000}};
  if (move.length() == 1) return 999;
  const int first = move.jewels[0]->PowerUp;
  const int second = move.jewels[1]->PowerUp;
  return first >= 0 && first < 4 && second >= 0 && second < 4 ? kWorth[first][second] : 0;
}

// How many objectives the pieces of a match serve, themselves and by what stands beside them.
int WorthOfColors(const Level& level, const Match& move) {
  int worth = 0;
  for (const Ref<Jewel>& jewel : move.jewels) {
    worth += level.IsObstacleJewelList(jewel);
    worth += level.IsObstacleLeavesList() && level.GetLeavesAtLocation(jewel->column, jewel->row);
    for (const Cell& step : kAround) {
      const Ref<Block> block = level.GetBlockAtLocation(jewel->column + step.Column, jewel->row + step.Row);
      if (!block) continue;
      if (const auto* puzzle = dynamic_cast<const Puzzle*>(block.get())) {
        worth += !puzzle->IsResolved();
      } else if (dynamic_cast<const Crate*>(block.get())) {
        const Ref<ObstacleCollect> counts = block->Get<ObstacleCollect>();
        worth += counts && level.IsObstacleCrateList(counts->ObstacleName);
      }
    }
  }
  return worth;
}

}  // namespace

// --- Colours ---

bool Level::IsSameTagForHint(const Ref<Jewel>& baseJewel, const Ref<Jewel>& other) const {
  return baseJewel && other && !other->IsReinforce() && JewelParticipatesInColorMatch(other) &&
         baseJewel->Object().tag == other->Object().tag;
}

// A chained piece can't move, but it matches where it is.
bool Level::IsHintColorCell(const Ref<Jewel>& j, std::string_view tag) const {
  return j && !j->IsDestroyed && !j->IsDirt && !j->IsFeather && !j->IsReinforce() &&
         JewelParticipatesInColorMatch(j) && j->Object().tag == tag;
}

Ref<Jewel> Level::GetJewelAfterSwap(int col, int row, const Ref<Jewel>& moveOne,
                                    const Ref<Jewel>& moveTwo) const {
  const auto standsHere = [=](const Ref<Jewel>& jewel) {
    return jewel && jewel->column == col && jewel->row == row;
  };
  if (moveOne && standsHere(moveTwo)) return moveOne;
  if (moveTwo && standsHere(moveOne)) return moveTwo;
  return GetJewel(col, row);
}

int Level::CountColorLineAfterSwap(const Ref<Jewel>& moveOne, const Ref<Jewel>& moveTwo, int col, int row,
                                   std::string_view tag, bool horizontal) const {
  int count = 1;
  for (const int way : {-1, 1}) {
    for (int far = way;; far += way) {
      const int column = horizontal ? col + far : col;
      const int line = horizontal ? row : row + far;
      if (!Has(column, line) || !IsHintColorCell(GetJewelAfterSwap(column, line, moveOne, moveTwo), tag))
        break;
      ++count;
    }
  }
  return count;
}

bool Level::WouldSwapCreateValidColorMatch(const Ref<Jewel>& moveOne, const Ref<Jewel>& moveTwo) const {
  if (!JewelParticipatesInColorMatch(moveOne) || !JewelParticipatesInColorMatch(moveTwo)) return false;
  const auto makesLine = [&](const Jewel& mover, const Jewel& place) {
    const std::string& tag = mover.Object().tag;
    return CountColorLineAfterSwap(moveOne, moveTwo, place.column, place.row, tag, true) > 2 ||
           CountColorLineAfterSwap(moveOne, moveTwo, place.column, place.row, tag, false) > 2;
  };
  return makesLine(*moveOne, *moveTwo) || makesLine(*moveTwo, *moveOne);
}

// --- May these two change places ---

bool Level::checkPossibleMoveByTwoJewel(const Ref<Jewel>& MoveOne, const Ref<Jewel>& MoveTwo) const {
  if (!MoveOne || !MoveTwo || IsFixed(*MoveOne) || IsFixed(*MoveTwo) || MoveOne->IsFeather ||
      MoveTwo->IsFeather) {
    return false;
  }
  if (!GameManager::current->IsMoveValid(MoveOne, MoveTwo, false)) return false;
  if (!FiresByClick() || MoveOne->IsLineOrBomb() || MoveTwo->IsLineOrBomb() || MoveOne->color == "orb")
    return true;
  return MoveTwo->color == "orb" || WouldSwapCreateValidColorMatch(MoveOne, MoveTwo);
}

bool Level::checkPossibleMove(Match& chain) const {
  if (chain.length() <= 1) return false;
  for (const Ref<Jewel>& jewel : chain.jewels) {
    if (!jewel || jewel->IsDestroyed) return false;
  }
  const Ref<Jewel>& mover = chain.jewels[0];
  const Ref<Jewel>& partner = chain.jewels[1];
  for (const Ref<Jewel>& jewel : {mover, partner}) {
    if (jewel->IsDirt || jewel->IsLocked() || jewel->IsFeather || IsClouds(jewel->column, jewel->row))
      return false;
  }
  for (int i = 2; i < std::min(chain.length(), 4); ++i) {
    if (chain.jewels[i]->color != mover->color) return false;
  }
  if (!GameManager::current->IsMoveValid(mover, partner, false)) return false;
  if (mover->color == "orb" && chain.length() == 2) {
    if (partner->PowerUp == Jewel::kLine) chain.matchType2 = kOrbLine;
    if (partner->PowerUp == Jewel::kBomb) chain.matchType2 = kOrbBomb;
    if (partner->PowerUp == Jewel::kOrb) chain.matchType2 = kTwoOrbs;
  }
  return !FiresByClick() || mover->IsLineOrBomb() || partner->IsLineOrBomb() || mover->color == "orb" ||
         partner->color == "orb" || WouldSwapCreateValidColorMatch(mover, partner);
}

// --- All moves ---

Match Level::getNeighbors(int column, int row, bool cross) const {
  static constexpr Cell kSteps[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}, {-1, -1}, {1, 1}, {-1, 1}, {1, -1}};
  Match around;
  for (int i = 0; i < (cross ? 8 : 4); ++i) {
    if (Ref<Jewel> jewel = GetJewel(column + kSteps[i].Column, row + kSteps[i].Row)) {
      around.jewels.push_back(std::move(jewel));
    }
  }
  return around;
}

void Level::getdPossibeMovesList(const Ref<Jewel>& jewel, std::vector<Match>& HintList) const {
  const int column = jewel->column;
  const int row = jewel->row;
  if (IsFixed(*jewel) || jewel->IsFeather || !jewel->IsMatchable() || GetJewel(column, row) != jewel) return;
  const Kinds kinds = Kinds::Read();

  if (jewel->IsLineOrBomb()) {
    const Match around = getNeighbors(column, row, false);
    const auto pairWith = [&](int power, int subKind) {
      for (const Ref<Jewel>& neighbor : around.jewels) {
        if (neighbor->PowerUp != power || neighbor->IsLocked()) continue;
        Match pair = Move({jewel, neighbor}, kinds.Special(), subKind);
        if (checkPossibleMove(pair)) HintList.push_back(std::move(pair));
      }
    };
    const bool isBomb = jewel->PowerUp == Jewel::kBomb;
    pairWith(isBomb ? Jewel::kLine : Jewel::kBomb, kLineBomb);
    pairWith(isBomb ? Jewel::kBomb : Jewel::kLine, isBomb ? kTwoBombs : kTwoLines);
    if (FiresByClick()) return;
  }

  for (const Cell& step : kSwaps) {
    const int toColumn = column + step.Column;
    const int toRow = row + step.Row;
    Ref<Jewel> partner = GetJewel(toColumn, toRow);
    if (!partner) continue;
    if (jewel->PowerUp == Jewel::kOrb && !partner->IsMatchable()) continue;  // orbs in a row are no match
    // The same colour ahead of the target cell, and to its two sides.
    const auto same = [&](int columns, int rows) {
      Ref<Jewel> other = GetJewel(toColumn + columns, toRow + rows);
      return IsSameTagForHint(jewel, other) ? other : nullptr;
    };
    const Cell side{step.Row != 0 ? 1 : 0, step.Row != 0 ? 0 : 1};
    const Ref<Jewel> p1 = same(side.Column, side.Row), o1 = same(-side.Column, -side.Row);
    const Ref<Jewel> a1 = same(step.Column, step.Row);
    if (!p1 && !o1 && !a1) continue;  // most swaps end here
    const Ref<Jewel> a2 = same(2 * step.Column, 2 * step.Row);
    const Ref<Jewel> p2 = same(2 * side.Column, 2 * side.Row), o2 = same(-2 * side.Column, -2 * side.Row);

    std::vector<Ref<Jewel>> jewels{jewel, partner};
    const auto take = [&jewels](std::initializer_list<Ref<Jewel>> more) {
      jewels.insert(jewels.end(), more);
    };
    int kind = kinds.Line3();
    if (p1 && p2 && o1 && o2) {
      kind = kinds.Line5();
      take({p1, p2, o1, o2});
    } else if (a1 && a2) {
      take({a1, a2});
      if ((p1 && o1) || (p1 && p2 && !o2) || (o1 && o2 && !p2)) {
        kind = kinds.Angle();
        if (p1) take({p1});
        if (p1 && p2) take({p2});
        if (o1) take({o1});
        if (o1 && o2) take({o2});
      }
    } else if (p1 && o1 && (p2 || o2)) {
      kind = kinds.Line4();
      if (p2)
        take({p1, p2, o1});
      else
        take({p1, o1, o2});
    } else if (p1 && p2) {
      take({p1, p2});
    } else if (o1 && o2) {
      take({o1, o2});
    } else if (p1 && o1) {
      take({p1, o1});
    } else {
      continue;
    }
    if (checkPossibleMoveByTwoJewel(jewel, partner)) HintList.push_back(Move(std::move(jewels), kind));
  }
}

void Level::AppendManualPowerUpTapHints(std::vector<Match>& hintList) const {
  if (!FiresByClick()) return;
  const int kind = Kinds::Read().Special();
  for (int row = 0; row < Rows; ++row) {
    for (int column = 0; column < Columns; ++column) {
      const Ref<Jewel> jewel = GetJewel(column, row);
      if (jewel && jewel->IsLineOrBomb() && !IsFixed(*jewel) && !jewel->IsFeather && !jewel->IsReinforce()) {
        hintList.push_back(Move({jewel}, kind, kTap));
      }
    }
  }
}

void Level::AppendMovesOf(const Ref<Jewel>& jewel, std::vector<Match>& moves) const {
  if (jewel->color == "orb" && jewel->IsMatchable() && !jewel->IsLocked()) {
    for (const Cell& step : kAround) {
      const Ref<Jewel> neighbor = GetJewel(jewel->column + step.Column, jewel->row + step.Row);
      if (!neighbor || neighbor->IsLocked() || !neighbor->IsMatchable()) continue;
      Match swap = Move({jewel, neighbor}, Kinds::Read().Special(), kOrbPlain);
      if (checkPossibleMove(swap)) moves.push_back(std::move(swap));
    }
  }
  getdPossibeMovesList(jewel, moves);
}

std::vector<Match> Level::PossibleMoves() const {
  std::vector<Match> moves;
  for (int row = 0; row < Rows; ++row) {
    for (int column = 0; column < Columns; ++column) {
      if (const Ref<Jewel> jewel = GetJewel(column, row)) AppendMovesOf(jewel, moves);
    }
  }
  AppendManualPowerUpTapHints(moves);
  return moves;
}

Match Level::GetHintList() {
  const Kinds kinds = Kinds::Read();
  std::vector<Match> moves = PossibleMoves();
  if (moves.empty()) return {};

  for (std::size_t i = 0; i < moves.size(); ++i) {
    Match& move = moves[i];
    move.index = static_cast<int>(i);
    move.clearNum = move.matchType == kinds.Special() ? WorthOfSpecials(move) : WorthOfColors(*this, move);
  }
  std::ranges::sort(moves, [](const Match& a, const Match& b) {
    return std::tuple(-a.clearNum, a.matchType, a.index) < std::tuple(-b.clearNum, b.matchType, b.index);
  });
  for (Match& move : moves) {
    if (engine::random().hints.Range(0, 100) <= kinds.Chance(move.matchType)) return std::move(move);
  }
  return std::move(moves.front());
}

bool Level::GetVerticalHaveMoveJewel(int column, int row) const {
  if (!Has(column, row) || GetBlockAtLocation(column, row + 1)) return false;
  bool empty = true;
  bool falling = false;
  for (int above = row; above < Rows; ++above) {
    if (const Ref<Jewel> jewel = GetJewel(column, above)) {
      empty = false;
      falling = falling || !jewel->IsLanded;
    }
    if (getLevelMapCodeAtLocation(column, above) == cell::kNone) return false;
    if (!GameManager::current->IsRopeExists(column, above, true)) return false;
    if (GetBlockAtLocation(column, above)) empty = false;
  }
  return empty || falling;
}
