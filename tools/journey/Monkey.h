#pragma once

#include "engine/base/Math.h"

class Diary;

// Takes the game out of the player's hand for some seconds: taps and drags anywhere with two fingers, keys,
// the wheel, and a window that is minimised in the middle of it all.
class Monkey {
 public:
  explicit Monkey(Diary& diary) : _diary(diary) {}

  // True: this frame was its own, and has passed. What has begun is played to its end: no finger stays down.
  bool Act(bool mayBegin);

 private:
  void Fidget();
  void UseFinger(int finger);
  engine::Vec2 Somewhere();

  Diary& _diary;
  int _framesLeft = 0, _calm = 0;
  float _haste = 0;  // the chance of a deed in a frame
  bool _isDown[2] = {};
  engine::Vec2 _at[2];
};
