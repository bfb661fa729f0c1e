#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/scene/Component.h"

namespace engine {

// The object that a tween moves: given itself, or by one of its components.
struct Subject {
  Subject(SceneObject* object) : object(object) {}  // NOLINT
  Subject(SceneObject& object) : object(object) {}  // NOLINT
  Subject(Component* component)
      : object(component && component->Stands() ? &component->Object() : nullptr),
        component(component) {}                           // NOLINT
  Subject(Component& component) : Subject(&component) {}  // NOLINT
  template <class T>
  Subject(const Ref<T>& ref) : Subject(ref.get()) {}  // NOLINT
  template <class T>
  Subject(const Look<T>& look) : Subject(look.get()) {}  // NOLINT

  Ref<SceneObject> object;
  Ref<Component> component;
};

// Changes something evenly over a time: `Tween::Move(jewel, {1, 2}, 0.2).Ease(Ease::OutBack);`
// Inside steps it can be waited for: `co_await Tween::Fade(lamp, 0, 0.3);`
//
// A tween begins in the next frame, from the value that it finds then. It goes on while its object is hidden
// and ends when the object is gone. A `Tween` is only a handle, which does nothing once the tween has ended.
class Tween {
 public:
  Tween() = default;

  static Tween Move(const Subject& subject, Vec3 to, double seconds);  // in the scene
  static Tween MoveX(const Subject& subject, float to, double seconds);
  static Tween MoveY(const Subject& subject, float to, double seconds);
  static Tween MoveLocal(const Subject& subject, Vec3 to, double seconds);  // relative to its parent
  static Tween MoveLocalX(const Subject& subject, float to, double seconds);
  static Tween MoveLocalY(const Subject& subject, float to, double seconds);
  static Tween MoveAnchored(const Subject& element, Vec2 to, double seconds);
  static Tween JumpLocal(const Subject& subject, Vec3 to, float height, double seconds, int jumps = 1);
  // A smooth way through all points, in the scene, at an even pace.
  static Tween Path(const Subject& subject, std::vector<Vec3> points, double seconds);
  static Tween Scale(const Subject& subject, Vec3 to, double seconds);
  static Tween Scale(const Subject& subject, float to, double seconds);
  static Tween Rotate(const Subject& subject, float degrees, double seconds);  // relative to its parent
  static Tween Fade(const Subject& subject, float alpha, double seconds);
  static Tween Tint(const Subject& subject, Color to, double seconds);
  static Tween Fill(const Subject& subject, float share, double seconds);
  static Tween Value(const Subject& owner, float from, float to, double seconds,
                     std::function<void(float)> set);
  static Tween Pause(const Subject& subject, double seconds);  // a wait between two tweens of a chain

  // Shakes the picture, not the object: whoever asks for its place gets the one it had.
  struct Shaking {
    int count = 10;         // swings
    float randomness = 90;  // how far the direction strays, in degrees
    bool fades = true;
  };
  static Tween Shake(const Subject& subject, Vec2 strength, double seconds, Shaking how = {10, 90, true});

  // Settings, to be given right after the start.
  Tween& Ease(engine::Ease ease);  // quadratic out unless said otherwise
  Tween& Ease(Curve curve);        // any other curve from 0 to 1
  Tween& Delay(double seconds);
  Tween& Unscaled();  // goes on while the game is stopped

  // Calls the action when the tween has arrived, but never inside the call that starts it. With an owner the
  // action is left out if the owner is gone by then.
  Tween& OnDone(std::function<void()> action);
  Tween& OnDone(Component* owner, std::function<void()> action);
  // Calls the action however the tween ends: it arrived, was killed, or its object is gone.
  Tween& OnEnded(std::function<void()> action);
  Tween& OnEnded(Component* owner, std::function<void()> action);

  // Starts the next tween at the very moment when this one ends, and answers that next one. So in
  // `Move(...).Then(Move(...)).OnDone(...)` the action is called at the end of the chain, and killing the
  // answer stops the whole chain.
  Tween Then(Tween next);

  void Kill();
  static void KillAll(const Subject& subject);    // ends all tweens that move this object
  static void KillBelow(const Subject& subject);  // also those that move its children; for pools
  bool IsRunning() const;
  operator Wait() const;  // NOLINT: for co_await

 private:
  friend class Tweens;
  Tween(std::uint32_t place, std::uint32_t serial) : _place(place), _serial(serial) {}

  std::uint32_t _place = 0;
  std::uint32_t _serial = 0;
};

}  // namespace engine
