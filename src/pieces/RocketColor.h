#pragma once

#include <string_view>

#include "engine/Engine.h"

// The two rockets of a line, in its colour.
class RocketColor : public Component {
 public:
  void SetColor(std::string_view color);
};
