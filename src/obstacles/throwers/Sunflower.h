#pragma once

#include "obstacles/Yielder.h"

// One cell of a flower bed. Each hit picks a flower; when the level has enough, the bed closes its buds and
// stays.
class Sunflower : public Yielder {
 public:
  Sunflower() : Yielder("Sunflower", EventNameConfig::EVENT_SUNFLOWER_FULL) {}

 protected:
  void Retire() override;
};

// One cell of a hedge. Each hit tears off a bush; when the level has enough, the whole hedge goes.
class Thicket : public Yielder {
 public:
  Thicket() : Yielder("Thicket", EventNameConfig::EVENT_THICKET_FULL) {}

  Look<SceneObject> ground;

 protected:
  void Started() override { Start(Stir(), "Stir"); }
  void Retire() override;

 private:
  Steps Stir();
};
