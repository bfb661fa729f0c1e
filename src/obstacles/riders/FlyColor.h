#pragma once

#include <string>

#include "engine/Engine.h"

// The colour of a flyer.
class FlyColor : public Component {
 public:
  std::string color;
};
