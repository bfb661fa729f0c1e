#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

enum class TouchPhase { Began, Moved, Resting, Ended, Cancelled };

// A finger on the screen, or the mouse with its button down. Pixels from the lower left corner.
struct Touch {
  int finger = 0;  // 0 is the mouse, too
  TouchPhase phase = TouchPhase::Began;
  Vec2 position;
  Vec2 start;              // where it came down
  Vec2 moved;              // since the last frame
  bool isSecond = false;   // half of a double click
  bool onlyDrags = false;  // and would tap what the first half has opened or uncovered: it taps nothing
  bool isUnheard = false;  // it came too early: who taps again at once means that, and no double click

  bool IsDown() const { return phase < TouchPhase::Ended; }
};

// The player's hand. It is captured once a frame, so that all code of a frame sees the same; what happens too
// fast for one frame is spread over the next ones.
class Input {
 public:
  const std::vector<Touch>& Touches() const { return _touches; }

  struct Mouse {
    Vec2 position;
    bool down = false;
    bool pressed = false;   // went down in this frame
    bool released = false;  // went up in this frame
  };
  const Mouse& GetMouse() const { return _mouse; }
  bool BackPressed() const { return _back; }
  void UseBack() { _back = false; }  // it has done its work

  // Letters that were typed in this frame; "\b" takes one away, "\n" is the enter key.
  const std::string& Typed() const { return _typed; }
  float Wheel() const { return _wheel; }  // notches, upward

  // From the window, or from a test.
  void Press(Vec2 position, int finger = 0) { _coming.push_back({Event::Kind::Press, position, finger}); }
  void Move(Vec2 position, int finger = 0) { _coming.push_back({Event::Kind::Move, position, finger}); }
  void Release(int finger = 0) { _coming.push_back({Event::Kind::Release, {}, finger}); }
  void Cancel(int finger = 0) {
    _coming.push_back({Event::Kind::Cancel, {}, finger});
  }  // a press that leads to nothing
  void CancelTouches();  // the hand is elsewhere
  void PressBack() { ++_backsComing; }
  void Type(std::string_view letters) { _typedComing += letters; }
  void TurnWheel(float notches) { _wheelComing += notches; }

  void Capture();     // called by the frame
  void ForgetHand();  // fingers that are down now don't exist until they come down again
  void Mark(int finger, bool Touch::* as);

 private:
  struct Event {
    enum class Kind { Press, Move, Release, Cancel } kind;
    Vec2 position;
    int finger;
  };
  bool Apply(const Event& event);  // false: not in this frame any more

  std::vector<Event> _coming;
  std::vector<Touch> _touches;
  Mouse _mouse;
  std::string _typed, _typedComing;
  float _wheel = 0, _wheelComing = 0;
  int _backsComing = 0;
  bool _back = false;
};

}  // namespace engine
