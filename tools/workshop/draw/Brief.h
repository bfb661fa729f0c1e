#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "board/LevelFactory.h"
#include "levels/Binds.h"
#include "workshop/check/Site.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"
#include "workshop/draw/Staples.h"

class Catalogue;

namespace workshop {

inline constexpr int kLastOfRoad = LevelFactory::TotalLevels;  // test levels may ask for what they lack

// All that is fixed about a board before it is drawn.
class Brief {
 public:
  // For the board in the level's own entry, or for the one in its mend, which may have a column less.
  Brief(Catalogue& catalogue, int levelNumber, bool ofMend, bool isNarrowed = false);

  const Binds::OfLayer& BindsOf(Sheet sheet) const;
  bool IsGiven(Sheet sheet) const { return BindsOf(sheet).given; }
  bool Allows(Sheet sheet, int code) const;
  const std::set<int>& Required(Sheet sheet) const { return _required[sheet]; }
  bool Asks(std::string_view goal) const;
  void Complete(LevelData& board) const;  // with the entries and exits that follow from its outline
  std::vector<std::string> Faults(const LevelData& board) const;

  LevelData level;  // as it is played, with no layers but the given ones
  bool isPlayed;    // no: a mend covers this board with its own
  bool isNarrowed;  // the entry doesn't say so yet
  Binds binds;
  Site site;
  std::vector<Goal> goals;

  // --- Where things may stand ---
  int width = 0, height = 0;
  Cells area;
  Cells needed;  // have to be cells
  Cells clear;   // nothing stays there for good
  Cells seats;   // of hair balls: they want pieces there
  Cells sky;     // above the drop points and below the exits: the outline that the lists draw
  Cells gaps;    // between the ends of teleporters

 private:
  void Measure();
  void ReadOutline();

  engine::Json _mend;  // null for the level's own board
  std::vector<Vocabulary> _vocabularies;
  std::set<Item> _news;  // that players don't know yet, where the level's own binds don't hold
  std::array<std::set<int>, std::size(kSheets)> _required;
};

}  // namespace workshop
