#pragma once

#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// The two rockets of a line, in its colour.
class RocketColor : public Component {
 public:
  std::vector<Ref<engine::Sprite>> colored;

  void SetColor(std::string_view color);
};
