#pragma once

#include <vector>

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
  long _since = 0;                // a frame
  std::vector<Ref<Popup>> _open;  // in the last frame
  std::vector<Ref<Popup>>
      _older;  // were open before the newest came: one may open another in its first frame
};
