#pragma once

#include "engine/Engine.h"

class Diary;
class Popup;

// The newest window lies in front: what the player has asked for is what they see, and its buttons answer.
class Layers {
 public:
  explicit Layers(Diary& diary) : _diary(diary) {}

  void Check();  // after a frame

 private:
  void Compare();

  Diary& _diary;
  Ref<Popup> _newest;
  long _since = 0;  // a frame
};
