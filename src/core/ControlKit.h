#pragma once

#include <functional>

#include "core/Actions.h"
#include "engine/Engine.h"
#include "engine/base/Math.h"

namespace engine {
struct Touch;
}

// Reads what the player's finger does on the board and tells the level: first that it came down, then one
// swipe or one tap. More than one finger says nothing. The mouse is a finger that may take its time.
class ControlKit : public Component {
 public:
  static inline const Current<ControlKit> current;

  std::function<void(Actions)> OnSwipe;
  engine::Vec2 TouchPosition;  // of the latest press, in pixels

  float DoubleTapDelay = 0.3f;      // seconds
  float MinimumSwipeDistance = 30;  // pixels; this and the speed follow the width of the screen
  float MinimumVelocity = 200;      // pixels a second

  // The press has done it all: nothing follows from it, nor a tap from the second half of a double click.
  void EndGesture();

 protected:
  void Created() override;
  void Update() override;

 private:
  static constexpr int kNone = -1, kMouse = 0;

  void FollowScreen();
  void Press(const engine::Touch& touch);
  void Move(const engine::Touch& touch);
  void Release(const engine::Touch& touch);
  void Report(Actions action);

  double _pressedAt = 0;
  double _lastTap = -1;  // none that a second one could join
  int _finger = kNone;   // that pressed, until it has swiped or tapped
  bool _isDone = false;  // no tap until another click
};
