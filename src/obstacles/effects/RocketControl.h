#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/base/Random.h"

// No two rockets fly quite alike: each takes one of the clips "Rocket0", "Rocket1" and so on.
class RocketControl : public Component {
 public:
  Look<Animator> RocketAni;
  int RandomAniMax = 2;

 protected:
  void Activated() override {
    RocketAni->Play("Rocket" + std::to_string(engine::random().show.Range(0, RandomAniMax)));
  }
};
