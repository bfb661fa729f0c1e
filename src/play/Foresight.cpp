#include "play/Foresight.h"

#include <algorithm>
#include <vector>

#include "board/Level.h"
#include "pieces/Jewel.h"

namespace {

constexpr Cell kAcross{1, 0}, kUp{0, 1};

}  // namespace

Foresight::Foresight(const Level& level)
    : _columns(level.Columns), _rows(level.Rows), _colors(level.Columns, level.Rows, kWall) {
  std::vector<std::string_view> tags;
  for (int column = 0; column < _columns; ++column) {
    for (int row = 0; row < _rows; ++row) {
      const Ref<Jewel> piece = level.GetJewel(column, row);
      if (!piece || piece->IsLocked() || level.GetTopReinforceLevelBool(column, row)) continue;
      const auto place = std::ranges::find(tags, piece->Object().tag) - tags.begin();
      if (place == std::ssize(tags)) tags.push_back(piece->Object().tag);
      const bool matches = level.JewelParticipatesInColorMatch(piece);
      _colors.Set(column, row, matches ? static_cast<int>(place) + 1 : kColorless);
    }
  }
}

int Foresight::LongestAfter(Cell one, Cell other) const {
  Foresight next = *this;
  next.Swap(one, other);
  next.ClearMatches();
  int longest = 0;
  for (int fallen = 1; fallen > 0; longest = std::max(longest, fallen)) {
    next.Fall();
    fallen = next.ClearMatches();
  }
  return std::max(longest, next.LongestByASwap());
}

void Foresight::Swap(Cell one, Cell other) {
  const int color = _colors.Get(one.Column, one.Row);
  _colors.Set(one.Column, one.Row, _colors.Get(other.Column, other.Row));
  _colors.Set(other.Column, other.Row, color);
}

int Foresight::Run(Cell cell, Cell way) const {
  const int color = _colors.Get(cell.Column, cell.Row);
  if (color <= kColorless) return 0;
  int length = 1;
  for (const int side : {1, -1}) {
    for (int far = side; _colors.Get(cell.Column + far * way.Column, cell.Row + far * way.Row) == color;
         far += side)
      ++length;
  }
  return length;
}

int Foresight::LongestAt(Cell cell) const {
  const int across = Run(cell, kAcross), up = Run(cell, kUp), longest = std::max(across, up);
  return longest < 3 ? 0 : std::min(across, up) >= 3 ? std::max(longest, 4) : longest;
}

int Foresight::ClearMatches() {
  int longest = 0;
  std::vector<Cell> matched;
  for (int column = 0; column < _columns; ++column) {
    for (int row = 0; row < _rows; ++row) {
      const int length = LongestAt({column, row});
      if (length > 0) matched.push_back({column, row});
      longest = std::max(longest, length);
    }
  }
  for (const auto& [column, row] : matched) _colors.Set(column, row, kUnknown);
  return longest;
}

void Foresight::Fall() {
  for (int column = 0; column < _columns; ++column) {
    for (int row = 0, floor = 0; row < _rows; ++row) {
      const int color = _colors.Get(column, row);
      if (color == kWall) floor = row + 1;
      if (color >= kColorless) Swap({column, row}, {column, floor++});
    }
  }
}

int Foresight::LongestByASwap() {
  int longest = 0;
  for (int column = 0; column < _columns; ++column) {
    for (int row = 0; row < _rows; ++row) {
      for (const Cell way : {kAcross, kUp}) {
        const Cell one{column, row}, other{column + way.Column, row + way.Row};
        if (_colors.Get(column, row) == kWall || _colors.Get(other.Column, other.Row, kWall) == kWall)
          continue;
        Swap(one, other);
        longest = std::max({longest, LongestAt(one), LongestAt(other)});
        Swap(one, other);
      }
    }
  }
  return longest;
}
