#pragma once

#include <vector>

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// How a board is composed, whatever stands on it: its outline, and the fields of its things, largest first.
struct Idea {
  int width = 0, height = 0;
  Cells cells;
  std::vector<Cells> fields{};

  Idea FittedTo(int newWidth, int newHeight) const;
  bool Mirrors() const;
};

std::vector<Idea> KnownIdeas();                                     // drawn in Ideas.cpp
std::vector<Idea> IdeasOf(const std::vector<LevelData>& examples);  // also with either half mirrored

}  // namespace workshop
