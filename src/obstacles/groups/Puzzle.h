#pragma once

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// A tile of a picture. Hits turn it until it fits.
class Puzzle : public Block {
 public:
  bool IsButterflyAttack = false;  // something flies to it
  Ref<SceneObject> Child;          // a chain over it
  Look<engine::Sprite> HighLightObj;

  bool IsResolved() const;
  void Reveal();  // the picture is complete

 protected:
  void TakeHit(const Hit& hit) override;
};
