#pragma once

#include <vector>

#include "engine/motion/Collider.h"

namespace engine {

// What touches what.
class Physics {
 public:
  void Step();  // every 0.02 s of game time

  void Join(Collider& collider);
  void Leave(Collider& collider);

  const std::vector<Collider*>& Colliders() const { return _colliders; }

 private:
  void Test(Collider& area);

  std::vector<Collider*> _colliders;  // active ones
  std::vector<Ref<Collider>> _areas;
  Collider::Outline _area, _other;  // kept, so that a step needs no new memory
};

}  // namespace engine
