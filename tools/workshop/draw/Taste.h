#pragma once

#include <array>
#include <vector>

#include "board/LevelData.h"
#include "workshop/check/Cells.h"

namespace workshop {

// What the given boards teach about shapes: how often each arrangement of three by three cells is seen in
// them. Straight edges, corners and stairs are common; dents and stray cells are not.
class Taste {
 public:
  explicit Taste(const std::vector<LevelData>& examples);
  float Oddness(Cells shape) const;  // 0 for a rectangle

 private:
  std::array<float, 512> _oddness{};
};

// The cells of each family of a board, and those of the whole board.
std::vector<Cells> ShapesOf(const LevelData& level);

}  // namespace workshop
