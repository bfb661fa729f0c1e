#pragma once

#include "engine/draw/Fonts.h"
#include "engine/draw/Visual.h"

namespace engine {

// What can be seen of the user interface: images and texts. They lie in the order of the tree, later
// siblings in front.
class Graphic : public Visual {
 public:
  bool catchesTouches = true;  // off: fingers reach what lies behind

  bool OnCanvas() const override { return true; }

 protected:
  void Attached() override;
  Rect Area() const;
  MeshEffects Effects() const;  // those beside it
};

}  // namespace engine
