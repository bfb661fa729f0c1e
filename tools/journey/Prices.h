#pragma once

#include <optional>
#include <string>

#include "engine/Engine.h"

class Diary;
struct Target;

// What a button shows in coins is what leaves the purse when it is tapped.
class Prices {
 public:
  explicit Prices(Diary& diary) : _diary(diary) {}

  void Tap(const Target& target);  // right before it
  void Excuse();                   // what happens next needn't come from a tap
  void Check(long spent);          // after a frame

 private:
  void ReadPrice();

  Diary& _diary;
  bool _isKnown = true;
  std::optional<long> _excusedAt;  // frame
  std::string _button;             // the last one that was tapped
  long _shown = 0;
  long _tappedAt = 0;     // frame
  long _shownBefore = 0;  // by the button that was tapped a moment earlier
  Ref<SceneObject> _tapped, _window;
  bool _isFirstInWindow = true;
};
