#include "play/BoardFit.h"

#include <algorithm>

#include "board/Level.h"
#include "engine/device/Screen.h"
#include "hud/bar/Bars.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr float kBothRims = 0.75f;  // cells that the golden rim takes on both sides together
// How far these reach from the middle of the cell beside them.
constexpr float kRim = 0.64f, kDropper = 1.44f, kExit = 1.35f;
constexpr float kHalf = engine::Screen::kReference.y / 2;  // of the picture's height, in units of the bars

bool IsTaken(const Level& level, int column, int row) {
  return (level.Has(column, row) && level.getLevelMapCodeAtLocation2(column, row) != 0) ||
         std::ranges::any_of(level.DropperLocations, [&](const DropperLocation& dropper) {
           return dropper.isShow == 1 && dropper.column == column && dropper.row + 1 == row;
         });
}

// The uppermost row of a column that holds anything; -1: none.
int TopOf(const Level& level, int column) {
  int row = level.Rows;
  while (row >= 0 && !IsTaken(level, column, row)) --row;
  return row;
}

// All that is drawn of the board, from below.
struct Reach {
  float bottom = 0, top = 0;
};

Reach ReachOf(const Level& level) {
  Reach reach{static_cast<float>(level.Rows), 0};
  const auto add = [&reach](int row, float below, float above) {
    const auto middle = static_cast<float>(row);
    reach = {std::min(reach.bottom, middle - below), std::max(reach.top, middle + above)};
  };
  const bool hasExits = level.BananaCount > 0 || std::ranges::count(level.ObstacleName, "Parrot") > 0;
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) {
      if (level.getLevelMapCodeAtLocation2(column, row) != 0)
        add(row, hasExits && row == 0 ? kExit : kRim, kRim);
    }
  }
  for (const DropLocation& exit : level.FruitDrop) add(exit.row, kExit, 0);
  for (const DropperLocation& dropper : level.DropperLocations) {
    if (dropper.isShow == 1) add(dropper.row, 0, kDropper);
  }
  return reach;
}

bool HasBanner() { return Configure::instance()->banner_inlevel == 1 && GameData::instance()->firstPay == 0; }

float MiddleOf(const Level& level) {
  if (level.Rows == 9 || level.Rows == 10) return HasBanner() ? 3.6f : 4;
  if (level.Rows == 11) return HasBanner() ? 4.4f : 4.5f;
  return HasBanner() ? 3.1f : 3.5f;
}

// The board keeps off the bars. What sits or hangs above it, such as the dragon, keeps the room that it has
// in an upright picture, or enough of it.
void KeepOffBars(const Level& level, const BoardFit& upright, BoardFit& fit) {
  constexpr float kAbove = kHalf - kEndOfTopBar, kEnough = 125, kBanner = 126;
  const float below = kHalf - kEndOfBoosters - (HasBanner() ? kBanner : 0);
  const Reach reach = ReachOf(level);
  const std::vector<engine::Vec2> ledges = LedgesOf(level);
  const float ledge = ledges.empty() ? 0 : std::ranges::min(ledges, {}, &engine::Vec2::y).y;
  const float room = kAbove - (ledge - upright.middle) / upright.CellsPerUnit();

  const auto shrink = [&](float top, float above) {
    fit.size = std::max(fit.size, kHalf * (top - reach.bottom) / (kAbove + below - above));
  };
  shrink(reach.top, 0);
  shrink(ledge, std::min(room, kEnough));

  const float unit = fit.CellsPerUnit();
  fit.middle = std::max({fit.middle, reach.top - kAbove * unit, ledge - (kAbove - kEnough) * unit});
  fit.middle = std::min(fit.middle, reach.bottom + below * unit);
}

}  // namespace

float BoardFit::CellsPerUnit() const { return size / kHalf; }

BoardFit FitBoard(const Level& level, float shape) {
  constexpr float kUpright = 9.f / 16, kNearly = 0.005f, kBroad = 0.67f;
  constexpr float kMostOfHeight = 0.66f;  // of a broad window, for the board
  int cells = level.RealColums != 0 ? level.RealColums : level.Columns;
  const auto fillWidth = [&](float width) {
    return BoardFit{(static_cast<float>(cells) + kBothRims) / 2 / width, MiddleOf(level)};
  };
  const BoardFit upright = fillWidth(kUpright);
  if (shape < kUpright + kNearly) return upright;

  if (shape > kBroad && level.Rows >= 10) cells = level.Rows;
  BoardFit fit = fillWidth(shape > kBroad ? kMostOfHeight : shape);
  KeepOffBars(level, upright, fit);
  return fit;
}

float UpperEdge(const Level& level, int column) { return static_cast<float>(TopOf(level, column)) + kRim; }

std::vector<engine::Vec2> LedgesOf(const Level& level) {
  std::vector<engine::Vec2> ledges;
  for (int left = 0; left + 1 < level.Columns; ++left) {
    const int row = TopOf(level, left);
    if (row < 0 || TopOf(level, left + 1) != row || level.IsNullCell(left, row) ||
        level.IsNullCell(left + 1, row))
      continue;
    ledges.push_back({static_cast<float>(left) + 0.5f, static_cast<float>(row) + kRim});
  }
  return ledges;
}
