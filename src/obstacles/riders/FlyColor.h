#pragma once

#include <string>

#include "engine/Engine.h"

namespace engine {
class Particles;
}

// The colour with which a flyer hits.
class FlyColor : public Component {
 public:
  std::string color;
  Look<engine::Particles> tinted;  // what shows it
};
