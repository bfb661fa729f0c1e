#pragma once

#include <string_view>
#include <vector>

#include "engine/Engine.h"

// Something that an obstacle throws onto the board.
class DuckItems : public Component {
 public:
  int type = 0;  // the code of what stands where it lands

  // It shows the piece that its code makes, at the place of its parent and just before it.
  static Ref<DuckItems> Make(int code, SceneObject& parent);
  // One code from each group of a level's setting: "2,3:8" gives 2 or 3, and 8. What is no code is left out.
  static std::vector<int> Draw(std::string_view setting);

  void UpdateSortingLayer();       // it flies above the board
  std::string_view Color() const;  // of the plain jewel that it becomes; empty for all else
};
