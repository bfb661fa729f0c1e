#include <algorithm>
#include <utility>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PathDataManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "pieces/Jewel.h"

namespace {

using Jewels = std::vector<Ref<Jewel>>;

int Draw(int from, int below) { return engine::random().board.Range(from, below); }

Ref<Jewel> DrawOne(const Jewels& candidates) {
  return candidates.empty() ? nullptr : candidates[Draw(0, static_cast<int>(candidates.size()))];
}

// One of each band of candidates, so that the picks are spread over the board, and so are the first few of
// them.
Jewels DrawSpread(const Jewels& candidates, int number) {
  Jewels drawn(std::max(number, 0));
  if (candidates.empty() || number < 1) return drawn;
  const int all = static_cast<int>(candidates.size());
  const int band = all / number;
  for (int k = 0; k < number; ++k)
    drawn[k] = candidates[Draw(k * band, k == number - 1 ? all : (k + 1) * band)];
  engine::random().board.Shuffle(drawn);
  return drawn;
}

Jewels Marked(Jewels picked) {
  for (const Ref<Jewel>& jewel : picked) {
    if (jewel) jewel->SetButterflyAttack();
  }
  return picked;
}

// All pieces that `accepts`, column by column from the left, each from the bottom.
template <class Accepts>
Jewels Collect(const Level& level, const Accepts& accepts) {
  Jewels found;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      Ref<Jewel> jewel = level.GetJewel(column, row);
      if (jewel && accepts(*jewel)) found.push_back(std::move(jewel));
    }
  }
  return found;
}

bool IsPlain(const Jewel& jewel) { return jewel.PowerUp == Jewel::kPlain; }
bool IsColored(const Jewel& jewel) { return !jewel.IsFruit && !jewel.IsDirt && !jewel.IsLilipad; }

bool IsFree(const Jewel& jewel) {
  return IsPlain(jewel) && IsColored(jewel) && !jewel.IsBomb && !jewel.IsButterflyAttack;
}

bool IsUncovered(const Level& level, const Jewel& jewel) {
  return level.GetTopReinforceLevel(jewel.column, jewel.row) == 0;
}

}  // namespace

// --- Cells around a cell ---

void Level::ShuffleNeighbors(std::vector<Cell>& neighbors) {
  for (int n = static_cast<int>(neighbors.size()); n > 1; --n)
    std::swap(neighbors[n - 1], neighbors[Draw(0, n - 1)]);
}

std::vector<Cell> Level::GetNeighborCellsBomb(int column, int row, bool big) const {
  const int reach = big ? 3 : 2;
  std::vector<Cell> cells;
  for (int i = -reach; i <= reach; ++i) {
    for (int j = -reach; j <= reach; ++j) {
      if ((i != 0 || j != 0) && Has(column + i, row + j)) cells.push_back({column + i, row + j});
    }
  }
  ShuffleNeighbors(cells);
  return cells;
}

std::vector<Cell> Level::GetNeighborCells(int column, int row, bool cross) const {
  constexpr Cell steps[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
  std::vector<Cell> cells;
  for (int i = 0; i < (cross ? 8 : 4); ++i) {
    const Cell cell{column + steps[i].Column, row + steps[i].Row};
    if (Has(cell.Column, cell.Row)) cells.push_back(cell);
  }
  ShuffleNeighbors(cells);
  return cells;
}

// --- Colours ---

std::string Level::GetRandomJewelColor() const {
  const Ref<Jewel> jewel =
      DrawOne(Collect(*this, [](const Jewel& one) { return IsPlain(one) && IsColored(one); }));
  return jewel ? jewel->Object().tag : "blue";
}

int Level::GetColorCrateIndex() const {
  const auto* color = std::ranges::find(colors::kDealt, GetRandomJewelColor());
  return color == colors::kDealt.end() ? 0 : static_cast<int>(color - colors::kDealt.begin());
}

// --- One piece ---

Ref<Jewel> Level::GetRandomNonePowerUpJewel() const { return DrawOne(Collect(*this, IsFree)); }

Ref<Jewel> Level::GetRandomNonePowerUpJewel(bool NotUnrivaled) const {
  if (!NotUnrivaled) return GetRandomNonePowerUpJewel();
  return DrawOne(Collect(*this, [&](const Jewel& jewel) {
    return IsFree(jewel) && !jewel.IsParrot && !IsUnrivaled(jewel.column, jewel.row);
  }));
}

Ref<Jewel> Level::GetRandomPowerUpJewelIf(const std::function<bool(const Jewel&)>& accepts) const {
  return DrawOne(Collect(*this, [&](const Jewel& jewel) {
    return !IsPlain(jewel) && !jewel.IsButterflyAttack && accepts(jewel);
  }));
}

Ref<Jewel> Level::GetRandomNonePowerUpJewelWithoutChain() const {
  Jewels candidates = Collect(*this, [](const Jewel& jewel) {
    return IsFree(jewel) && !jewel.IsSwipe && !jewel.IsButterfly && !jewel.IsMerger && !jewel.IsLocked();
  });
  if (candidates.empty()) return nullptr;
  const Ref<PathDataManager> paths = PathDataManager::Instance();
  const bool allTaken = !paths || paths->IsAllHave(candidates);
  while (true) {
    Ref<Jewel> jewel = DrawOne(candidates);
    if (!jewel) return nullptr;
    if (allTaken || paths->IsFeatherCanMove({jewel->column, jewel->row})) {
      jewel->SetButterflyAttack();
      return jewel;
    }
    std::erase(candidates, jewel);
  }
}

// --- Several pieces ---

// For boosters. A butterfly would fly off first, and set off the specials that they have just made, and what
// is shut in can't be swapped: like locked pieces, they are taken only where others are missing.
Jewels Level::GetRandomNonePowerUpJewelList(int number) const {
  const auto canBeSwapped = [this](const Jewel& jewel) {
    return std::ranges::any_of(GetNeighborCells(jewel.column, jewel.row, false), [this](Cell cell) {
      const Ref<Jewel> partner = GetJewel(cell.Column, cell.Row);
      return partner && !partner->IsLocked();
    });
  };
  Jewels free, reserve;
  for (Ref<Jewel>& jewel : Collect(*this, [](const Jewel& one) {
         return IsPlain(one) && !one.IsBomb && one.AllowMove && one.IsMatchable();
       }))
    (jewel->IsLocked() || jewel->IsButterfly || !canBeSwapped(*jewel) ? reserve : free)
        .push_back(std::move(jewel));

  const auto wanted = static_cast<std::size_t>(std::max(number, 0));
  if (free.size() >= wanted) return DrawSpread(free, number);
  for (Jewels* pieces : {&free, &reserve}) engine::random().board.Shuffle(*pieces);
  free.insert(free.end(), reserve.begin(), reserve.begin() + std::min(wanted - free.size(), reserve.size()));
  free.resize(wanted);
  return free;
}

Jewels Level::GetRandomNonePowerUpJewelList2(int number, std::string_view outColor) const {
  return Marked(DrawSpread(Collect(*this,
                                   [&](const Jewel& jewel) {
                                     return IsFree(jewel) && !jewel.IsSwipe && jewel.color != outColor &&
                                            IsUncovered(*this, jewel) && !jewel.IsLocked();
                                   }),
                           number));
}

Jewels Level::GetRandomNonePowerUpJewelList3(int number, std::string_view outColor) const {
  Jewels candidates = Collect(*this, [&](const Jewel& jewel) {
    return IsFree(jewel) && !jewel.IsRandom && jewel.IsLanded && jewel.color != outColor &&
           IsUncovered(*this, jewel);
  });
  if (static_cast<int>(candidates.size()) >= number) return Marked(DrawSpread(candidates, number));
  candidates.resize(number);
  return Marked(std::move(candidates));
}

Jewels Level::GetRandomNonePowerUpJewelListTop(int number, std::string_view outColor) const {
  Jewels candidates = Collect(*this, [&](const Jewel& jewel) {
    return IsFree(jewel) && !jewel.IsSwipe && jewel.color != outColor && IsUncovered(*this, jewel);
  });
  engine::random().board.Shuffle(candidates);
  std::stable_sort(candidates.begin(), candidates.end(),
                   [](const Ref<Jewel>& a, const Ref<Jewel>& b) { return a->row > b->row; });
  candidates.resize(std::max(number, 0));
  return Marked(std::move(candidates));
}

// --- Free cells ---

std::vector<Cell> Level::GetAllValidPositions() const {
  std::vector<Cell> cells;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      if (CanLeavesAtLocation(column, row)) cells.push_back({column, row});
    }
  }
  return cells;
}

std::vector<Cell> Level::GetRandomGrassBall(int number) {
  if (static_cast<int>(EleIcepos.size()) < number) EleIcepos = GetAllValidPositions();
  std::vector<Cell> drawn;
  if (static_cast<int>(EleIcepos.size()) < number) return drawn;
  for (int i = 0; i < number; ++i) {
    const auto cell = EleIcepos.begin() + Draw(0, static_cast<int>(EleIcepos.size()));
    drawn.push_back(*cell);
    AllEleIcepos.push_back(*cell);
    EleIcepos.erase(cell);
  }
  return drawn;
}

// --- Neither the game nor a tool calls these ---

Cell Level::GetRandomEmptyCell() const {
  std::vector<Cell> cells;
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      if (IsCellEmpty(column, row)) cells.push_back({column, row});
    }
  }
  return cells.empty() ? Cell{} : cells[Draw(0, static_cast<int>(cells.size()))];
}

Ref<Jewel> Level::GetRandomPowerUpJewel() const { return GetRandomPowerUpJewel(false); }

Ref<Jewel> Level::GetRandomPowerUpJewel(bool NotUnrivaled) const {
  return GetRandomPowerUpJewelIf(
      [&](const Jewel& jewel) { return !NotUnrivaled || !IsUnrivaled(jewel.column, jewel.row); });
}
