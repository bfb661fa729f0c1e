#pragma once

#include <string_view>

#include "engine/Engine.h"

// Its object flies to the counter itself: snakes, penguins, the fish of a tank. Its kind calls it at the
// moment of collection.
class FlySelfCollect : public Component {
 public:
  int FlyNumber = 1;  // how many it counts

  void FlyPenguinToHeader();
  void FlyToHeader(std::string_view collectName);

  // --- Neither the game nor a tool calls these ---
  void FlySelfToHeader();  // a snake: steps out of its nest first
};
