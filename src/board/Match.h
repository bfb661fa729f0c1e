#pragma once

#include <vector>

#include "engine/scene/Ref.h"

class Crate;
class Jewel;
class Puzzle;

// Pieces that go together: a run of one colour with the special piece that it makes, or a move that is
// possible.
struct Match {
  std::vector<engine::Ref<Jewel>> jewels;  // each once. Of a move: who moves, with whom, the rest of the run
  std::vector<engine::Ref<Crate>> crates;  // shown along with a lesson's hint
  std::vector<engine::Ref<Puzzle>> puzzles;
  int powerUp = 0;    // the special that it makes
  int powerUpId = 0;  // the piece that becomes it; 0: none
  bool IsLeavesSpread = false;
  bool isHave = false;  // some run on the board holds a piece of the swap

  // Of a possible move.
  int matchType = 0;  // its kind, as `AiManager` numbers them
  int matchType2 = 0;
  int clearNum = 0;  // how much it is worth
  int index = 0;     // in the order of the search

  int length() const { return static_cast<int>(jewels.size()); }
  void Reset() { *this = {}; }
};

// The runs that a scan of the board has found. Their memory is used again by the next scan.
struct MatchList {
  std::vector<Match> matches;  // the first `length` of them
  int length = 0;
  bool IsLeavesSpread = false;

  void Reset() {
    length = 0;
    IsLeavesSpread = false;
  }
};
