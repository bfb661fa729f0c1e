#include "workshop/draw/PartButtons.h"

#include <cmath>

#include "workshop/check/Buttons.h"
#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

// Across the board or upright. These are mirrored, as most boards are.
int BandOf(Spot at, int width, int breadth, bool upright) {
  return (upright ? std::abs(2 * at.column - (width - 1)) / 2 : at.row) / breadth;
}

}  // namespace

void PartButtons(LevelData& level, const Brief& brief) {
  const bool isFree = brief.Asks("ButtonBlack") && brief.BindsOf(kMap).census.empty();
  if (!isFree || HitsForButtons(level) >= kLeastHitsForButtons) return;
  Cells buttons;
  for (const Buttons& group : ButtonsOf(level)) buttons |= group.all;
  const LevelData whole = level;
  int fewest = kEndless;
  for (int lives = 4; lives > 1; --lives) {
    std::vector<int> codes;
    for (int code = 500 + lives; code < 595; code += 10) {
      if (brief.Allows(kMap, code)) codes.push_back(code);
    }
    for (int way = 0; way < 4 && !codes.empty(); ++way) {
      LevelData parted = whole;
      for (const Spot at : buttons) {
        const int band = BandOf(at, brief.width, 1 + way / 2, way % 2 == 0);
        parted.Map.Set(at.column, at.row, codes[band % codes.size()]);
      }
      const int hits = HitsForButtons(parted);
      if (hits < kLeastHitsForButtons || hits >= fewest) continue;
      fewest = hits;
      level = parted;
    }
  }
}

}  // namespace workshop
