#pragma once

#include "obstacles/Staged.h"

// What changes as a path crosses a cell: the column, the row, or both.
enum class FlowType { Column, Row, Turn };

// Tall grass on the path of two weeders. No hit harms it; its cell is free when one of them has passed.
class Grass : public Staged {
 public:
  int PathId = 0;                // its code
  bool iswalk = false;           // mown
  Look<engine::Sprite> FlowObj;  // flowers, which stay upright however the path turns

  Cell At() const { return {column, row}; }
  void Show(Cell before, Cell after, bool beginsHere, bool endsHere);  // its neighbours; a weeder is no grass
  void Mow();

 protected:
  void Started() override {}  // it makes no room for what lies below: the path would fall apart
  bool Takes(const Hit&) override { return false; }
  void Strike(const Hit&) override {}

 private:
  void ShowFlow(FlowType flowType);
};

// Whether the path goes round a corner on the cell between these two.
inline bool IsCorner(Cell before, Cell after) {
  return before.Column != after.Column && before.Row != after.Row;
}
