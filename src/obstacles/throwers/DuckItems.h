#pragma once

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

// Something that an obstacle throws onto the board.
class DuckItems : public Component {
 public:
  int type = 0;  // the code of what stands where it lands; 0: nothing

  void UpdateSortingLayer() { engine::SetSorting(Object(), engine::SortingLayer::Effect); }  // it flies
};
