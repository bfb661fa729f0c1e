#pragma once

#include <array>

#include "workshop/check/Site.h"

namespace workshop {

// A board as the pieces see it: where they can get at the start, and once all that breaks is gone.
struct Survey {
  Survey(const LevelData& level, const Site& site);

  Cells Below(Cells from) const;       // where pieces fall to, also across holes
  Cells Fed(Cells through) const;      // by falling and sliding
  Cells WayOut(bool withSwaps) const;  // from where a fruit gets to an exit
  Cells Circling() const;              // teleporters into which the pieces fall again that they have sent
  static Cells InLines(Cells cells);   // three in a row or column
  static int MoveSites(Cells movable, Cells matching);  // ways in which a swap could make a line

  Cells cells, holes, fixtures;
  Cells open;      // all that will take pieces in the end
  Cells flowing;   // those that do at the start
  Cells movable;   // jewels
  Cells matching;  // these and the chained ones
  Cells fruit, specials;
  Cells empty;                     // of `matching`, but no piece begins there
  Cells clouded;                   // pieces pass, but nobody can swap or match them
  Cells hidden;                    // under a block or leaves
  std::array<Cells, 7> byColor{};  // of `matching`; first those whose colour the game chooses

  Cells entries, exits;
  std::vector<std::pair<Spot, Spot>> pipes;
};

}  // namespace workshop
