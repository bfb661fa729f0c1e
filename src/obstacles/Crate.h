#pragma once

#include <string_view>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Something that stands on a cell until it has been hit often enough: crates, rocks, cages. Most obstacles
// are one with other settings.
class Crate : public Block {
 public:
  int HitLives = 1;
  int LeavesLevel = 0;          // leaves that stay behind, in layers
  bool FlySelf = false;         // flies to the counter itself
  bool ColorSensitive = false;  // only pieces of its colour harm it
  bool isColorCrate = false;
  bool IsButterflyAttack = false;  // something flies to it
  Ref<SceneObject> Child;          // a chain or lock over it
  Look<engine::Sprite> HighLightObj;

  virtual bool CountsFor(std::string_view objective) const;

 protected:
  void TakeHit(const Hit& hit) override;
};
