#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "board/Cell.h"
#include "board/Grid.h"
#include "engine/scene/Ref.h"

class Jewel;
class Level;

// New pieces for the free cells of a board that has no move left. They are drawn unseen, again and again,
// until a move exists and no match stands, and then shown.
class Deal {
 public:
  explicit Deal(Level& level);

  bool Draw(const std::function<void()>& fill);  // false: no deal can make a move on this board
  void Show(const std::vector<Cell>& cells);

 private:
  bool HasMove() const;
  bool HasMatch() const;
  void BreakMatches();
  void Collect();
  bool ArrangeMove();
  void Recolor(Cell cell, const std::string& color);
  bool Has(Cell cell, const std::string& color) const;
  bool Give(Cell cell, const std::string& color, std::span<const Cell> besides);
  bool IsPlain(Cell cell) const;

  Level& _level;
  std::vector<Cell> _free;
  Grid<engine::Ref<Jewel>> _dealt;
};
