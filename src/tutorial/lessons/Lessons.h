#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "board/Cell.h"

// One thing that the dragon says, and what it waits for then.
struct LessonStep {
  enum class Asks {
    Nothing,  // a notice: it is read, or goes by itself
    Swap,     // of the first two cells of `move`
    AnySwap,  // that one is only suggested
    Booster,  // a tap on its button
    Tap,      // with the armed booster, on the cell of `move`
    Puzzle,   // the player plays on until one is solved
  };
  // What is lit of the cells.
  enum class Lights { Places, Pieces, Puzzles };

  Asks asks = Asks::Nothing;
  std::string_view message{};  // the end of its key
  float height = 0;            // of the bubble; 0: it stays where it is
  std::vector<Cell> lit{};
  Lights lights = Lights::Places;
  std::vector<Cell> move{};  // who moves, with whom, and the rest of the line
  int counters = 0;          // of the top bar, at which the arrow points
  int booster = 0;           // its slot
  bool hammer = false;       // the dragon holds one
};

struct Lesson {
  enum class Then {
    Play,
    Rest,  // the board is given back only when the last move has landed
    Hint,  // the level's own hint follows
  };

  int script = 0;  // mostly its level
  std::vector<LessonStep> steps;
  Then then = Then::Play;
};

std::span<const Lesson> Lessons();
const Lesson& LessonOf(int script);
