#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Flies, tumbles and falls on its own: debris. Nothing stops it, so give its object an end.
class FreeBody : public Component {
 public:
  Vec2 velocity;         // cells a second
  float spin = 0;        // degrees a second
  float gravity = 9.8f;  // downward
  float mass = 1;
  bool still = false;  // waits to be set free

  void Push(Vec2 force) { Push(force, Object().Position().xy()); }
  void Push(Vec2 force, Vec2 at);  // for one physics step; beside its middle it turns the body, too
  void Turn(float torque);

 protected:
  void Activated() override;

 private:
  friend class Physics;
  void Step();

  bool _listed = false;
};

}  // namespace engine
