#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace engine {

// Plays by script, with the same touches as a player's: `Hand().Tap("PlayBtn")`. Each call steps the world
// until the finger is up again and its effect has begun.
class Hand {
 public:
  // False, and a log line, if there is no such object or something else lies in front of it.
  bool Tap(std::string_view name);
  void TapPixel(Vec2 pixel);
  void TapCell(int column, int row);
  void Swipe(Vec2 from, Vec2 to, double seconds = 0.1);  // places in the scene, so cells of the board
  // By canvas units, from the middle of an object.
  bool Drag(std::string_view name, Vec2 way, double seconds = 0.2);
  void Back();

 private:
  void Move(Vec2 from, Vec2 to, double seconds);
};

}  // namespace engine
