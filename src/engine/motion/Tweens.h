#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/motion/Tween.h"

namespace engine {

class Anchored;
class Fillable;
class Tintable;

// All running tweens of the world, in the order in which they were started. Their places are used again,
// so that a frame needs no new memory.
class Tweens {
 public:
  enum class Kind {
    Move,
    MoveX,
    MoveY,
    MoveLocal,
    MoveLocalX,
    MoveLocalY,
    MoveAnchored,
    JumpLocal,
    Path,
    Scale,
    Rotate,
    Fade,
    Tint,
    Fill,
    Value,
    Pause,
    Shake,
  };
  using Values = std::array<float, 4>;

  struct Leg {
    std::uint32_t serial = 0;
    Kind kind{};
    engine::Ease ease{};
    bool stands = false;
    bool captured = false;  // knows where it began
    bool unscaled = false;
    bool follows = false;  // waits for the leg before it
    long startedIn = 0;    // frame
    double begin = 0;
    double delay = 0;
    double seconds = 0;
    Ref<SceneObject> object;
    Values from{}, to{};
    std::variant<std::monostate, Ref<Tintable>, Ref<Fillable>, Ref<Anchored>> part;
    Tween previous, next;
    // Of few.
    Tween::Shaking shaking{};
    std::vector<Vec3> points;
    Curve curve;
    std::function<void(float)> set;
    std::function<void()> onDone, onEnded;
  };

  Tween Start(Kind kind, const Subject& subject, Values to, double seconds);
  Leg* Find(Tween tween);
  void Kill(Tween tween);
  void KillAll(const SceneObject& object, bool below);

  void Run();  // the frame's part in it
  int Count() const { return static_cast<int>(_running.size()); }

 private:
  void Advance(Leg& leg);
  void End(Leg& leg, bool arrived);
  void Call(const Leg& leg, std::function<void()>& action, const char* name);

  std::vector<std::unique_ptr<Leg>> _legs;
  std::vector<std::uint32_t> _free;
  std::vector<std::uint32_t> _running;
  std::uint32_t _lastSerial = 0;
};

}  // namespace engine
