#include "play/Deal.h"

#include <algorithm>
#include <array>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "pieces/Jewel.h"

namespace {

constexpr int kMostDeals = 20;

bool MakesALine(const Level& level, Cell cell) {
  const std::string& color = level.GetJewel(cell.Column, cell.Row)->Object().tag;
  const auto alike = [&](int columns, int rows) {
    int count = 0;
    while (const Ref<Jewel> next =
               level.GetJewel(cell.Column + (count + 1) * columns, cell.Row + (count + 1) * rows)) {
      if (next->Object().tag != color) break;
      ++count;
    }
    return count;
  };
  return alike(-1, 0) + alike(1, 0) >= 2 || alike(0, -1) + alike(0, 1) >= 2;
}

using Trio = std::array<Cell, 3>;

// All threes that make a line when the first of them moves into the gap.
std::vector<Trio> TriosAround(Cell gap) {
  constexpr Cell kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
  const auto toward = [&](int way, int steps) {
    return Cell{gap.Column + steps * kWays[way % 4].Column, gap.Row + steps * kWays[way % 4].Row};
  };
  std::vector<Trio> trios;
  for (int from = 0; from < 4; ++from) {
    trios.push_back({toward(from, 1), toward(from + 1, 1), toward(from + 1, -1)});
    for (int way = from + 1; way < from + 4; ++way)
      trios.push_back({toward(from, 1), toward(way, 1), toward(way, 2)});
  }
  return trios;
}

}  // namespace

Deal::Deal(Level& level) : _level(level), _dealt(level.Columns, level.Rows) {
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (!level.GetJewel(column, row)) _free.push_back({column, row});
    }
  }
}

bool Deal::Draw(const std::function<void()>& fill) {
  for (int deal = 1;; ++deal) {
    fill();
    Collect();
    BreakMatches();
    if (!HasMatch() && HasMove()) return true;
    if (deal == kMostDeals) return ArrangeMove();
    for (const auto& [column, row] : _free) {
      if (const Ref<Jewel> jewel = _dealt.Get(column, row)) jewel->Object().SetActive(false);
    }
  }
}

void Deal::Collect() {
  for (const auto& [column, row] : _free) {
    const Ref<Jewel> jewel = _level.GetJewel(column, row);
    _dealt.Set(column, row, jewel);
    if (jewel) jewel->SetJewelPicVisiable(false);
  }
}

void Deal::Show(const std::vector<Cell>& cells) {
  for (const auto& [column, row] : cells) {
    if (const Ref<Jewel> jewel = _dealt.Get(column, row)) jewel->SetJewelPicVisiable(true);
  }
}

bool Deal::HasMove() const { return _level.GetHintList().length() > 0; }

bool Deal::HasMatch() const { return _level.FindBestMatch().length() > 0; }

// New pieces avoid what lies below them and to their left, but those that stay lie on all sides.
void Deal::BreakMatches() {
  for (const Cell& cell : _free) {
    for (const std::string& color : _level.Colors) {
      if (IsPlain(cell) && MakesALine(_level, cell)) Recolor(cell, color);
    }
  }
}

bool Deal::IsPlain(Cell cell) const {
  const Ref<Jewel> jewel = _dealt.Get(cell.Column, cell.Row);
  return jewel && jewel->PowerUp == Jewel::kPlain && !jewel->IsRandom && !jewel->IsLocked();
}

void Deal::Recolor(Cell cell, const std::string& color) {
  _dealt.Get(cell.Column, cell.Row)->Object().SetActive(false);
  const Ref<Jewel> jewel = PoolManager::current->GetPooledJewel(color);
  jewel->column = cell.Column;
  jewel->row = cell.Row;
  jewel->Object().SetPosition(cell.Middle());
  jewel->Object().SetActive(true);
  jewel->IsLanded = true;  // or no match would be seen in it
  jewel->SetJewelPicVisiable(false);
  _dealt.Set(cell.Column, cell.Row, jewel);
}

bool Deal::Has(Cell cell, const std::string& color) const {
  const Ref<Jewel> jewel = _level.GetJewel(cell.Column, cell.Row);
  return jewel && jewel->Object().tag == color;
}

// A butterfly keeps its colour, and changes places with another one.
bool Deal::Give(Cell cell, const std::string& color, std::span<const Cell> besides) {
  if (Has(cell, color)) return true;
  if (IsPlain(cell)) {
    Recolor(cell, color);
    return true;
  }
  const auto flies = [](const Ref<Jewel>& jewel) {
    return jewel && jewel->IsButterfly && !jewel->IsLocked();
  };
  const Ref<Jewel> here = _level.GetJewel(cell.Column, cell.Row);
  if (!flies(here)) return false;
  for (const Ref<Jewel>& other : PoolManager::current->GetPieces(Pieces::Butterflys)) {
    if (!flies(other) || !other->IsActive || other->Object().tag != color) continue;
    const Cell there{other->column, other->row};
    if (std::ranges::count(besides, there) > 0) continue;
    for (const auto& [piece, place] : {std::pair{here, there}, {other, cell}}) {
      piece->column = place.Column;
      piece->row = place.Row;
      piece->Object().SetPosition(place.Middle());
    }
    return true;
  }
  return false;
}

// Puts three of a colour so that one swap lines them up: two in a line with a gap, the third beside the gap.
// Pieces that stay may be among them.
bool Deal::ArrangeMove() {
  for (int place = 0; place < _level.Columns * _level.Rows; ++place) {
    const Cell gap{place % _level.Columns, place / _level.Columns};
    if (!_level.GetJewel(gap.Column, gap.Row)) continue;
    for (const Trio& trio : TriosAround(gap)) {
      for (const std::string& color : _level.Colors) {
        const auto takes = [&](Cell cell) { return Give(cell, color, trio); };
        if (!Has(gap, color) && std::ranges::all_of(trio, takes) && !HasMatch() && HasMove()) return true;
      }
    }
  }
  BreakMatches();
  return HasMove();
}
