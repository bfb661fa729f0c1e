#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

// Stirs now and then: one of several clips, after a wait that differs each time.
class RandomPlayAni : public Component {
 public:
  Look<Animator> _animation;
  std::vector<std::string> _animationNames;
  std::vector<float> _randomIntervalTime;  // seconds

 protected:
  void Activated() override { Start(Stir()); }

 private:
  Steps Stir();
};
