#pragma once

#include <array>
#include <vector>

#include "board/LevelData.h"
#include "workshop/draw/Ideas.h"

namespace workshop {

// What the given boards teach about shapes: how often each arrangement of three by three cells is seen in
// them. Straight edges, corners and stairs are common; dents and stray cells are not.
class Taste {
 public:
  explicit Taste(const std::vector<LevelData>& examples);
  float Oddness(Cells shape) const;  // 0 for a rectangle
  const std::vector<Idea>& Ideas() const { return _ideas; }

 private:
  std::array<float, 512> _oddness{};
  std::vector<Idea> _ideas;
};

// The cells of the whole board, those of its jewels, and those of each family of other things.
std::vector<Cells> ShapesOf(const LevelData& level);

}  // namespace workshop
