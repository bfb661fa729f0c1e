#pragma once

#include <string_view>

#include "engine/Engine.h"

namespace engine {
class WorldText;
}

// The points that cleared pieces bring, in their colour.
class JewelScore : public Component {
 public:
  Look<engine::WorldText> number;

  // Pieces that go together share one number, so that a blast doesn't cover the board with them.
  static void Show(int score, std::string_view color, engine::Vec3 place);

  void setScore(int score, std::string_view color);  // shows it

 private:
  bool Gathers(engine::Vec3 place) const;
  void Add(int score, engine::Vec3 place);

  int _sum = 0, _pieces = 0;
  double _since = 0;
};
