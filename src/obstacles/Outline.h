#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

class Level;

// One cell of a ground that joins its neighbours into one shape: a pond, a bed, snow, jam. Each quarter of
// the cell follows from the three cells at its corner. It looks at them when it is drawn, so nobody has to
// tell it when they come and go.
class Outline : public engine::Visual {
 public:
  using Belongs = std::function<bool(const Level& level, int column, int row)>;
  enum class Corner { Outer, Linked, Across, Upright, Inner, Full };  // `Across`: a border that lies

  static Belongs ByCode(std::vector<int> codes);  // the cell has one of them in the map

  std::string region;  // "pond": the sprites "regions/pond_outer", "_side", "_inner", "_full" and "_link"
  Belongs belongs;

  Corner CornerTo(int right, int up) const;  // each 1 or -1; its cell is the one on which its object lies
  void Draw(engine::Brush& brush) const override;
};

// `AddOutline(object, "pond", kBlockOrder - 1, Outline::ByCode({601}))`, on a child of its own.
Outline& AddOutline(SceneObject& object, std::string region, int order, Outline::Belongs belongs);
