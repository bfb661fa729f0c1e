#include "obstacles/covers/Drape.h"

#include <algorithm>

#include "board/Covers.h"
#include "board/Level.h"
#include "play/GameManager.h"

void Drape::Hang(int width, int height, Holds holds, int (*code)(int below)) {
  Level& level = *GameManager::current->level;
  for (int y = std::max(row, 0); y < std::min(row + height, level.Rows); ++y) {
    for (int x = std::max(column, 0); x < std::min(column + width, level.Columns); ++x) {
      _below.push_back({{x, y}, level.GetTopReinforceLevel(x, y), level.BlockMapTop.Get(x, y)});
      level.SetTopReinforceLevel(x, y, code(_below.back().code));
      if (holds == Holds::AllCells || (x == column && y == row)) level.SetBlockMapTopLocation(this, x, y);
    }
  }
}

void Drape::Uncover(int rows) {
  Level& level = *GameManager::current->level;
  const auto stays =
      std::ranges::find_if(_below, [&](const Below& one) { return one.cell.Row >= row + rows; });
  const std::vector<Below> opened(_below.begin(), stays);
  _below.erase(_below.begin(), stays);
  for (const Below& one : opened) {
    const auto [x, y] = one.cell;
    if (level.BlockMapTop.Get(x, y) == this) level.SetBlockMapTopLocation(one.cover, x, y);
    const bool stands = one.cover && level.BlockMapTop.Get(x, y) == one.cover;  // a wave may have broken it
    level.SetTopReinforceLevel(x, y, stands ? one.code : cover::kNone);
  }
  for (const Below& one : opened) OnCellFreed(one.cell.Column, one.cell.Row);
  WakeBoard();
}
