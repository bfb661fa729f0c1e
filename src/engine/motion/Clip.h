#pragma once

#include <array>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/motion/Pose.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A ready-made way to move the picture during a clip. The object itself stands still, and no rule reads it.
struct Motion {
  void (*shape)(Pose& pose, float share, Vec2 amount) = nullptr;  // share: how much of the clip has passed
  Vec2 amount{};

  static Motion Pop(float size = 1.25f);      // grows and comes back
  static Motion Squash(float by = 0.25f);     // flat, tall, still: a landing
  static Motion Shake(float width = 0.08f);   // from side to side, fading out
  static Motion Rock(float degrees = 10);     // turns to and fro, fading out
  static Motion Breathe(float by = 0.05f);    // grows and shrinks evenly: for loops
  static Motion Float(float height = 0.06f);  // up and down evenly: for loops
  static Motion Spin(float turns = 1);
  static Motion Glow(float strength = 1);  // lights up and goes out
  static Motion FadeIn();
  static Motion FadeOut();
  static Motion ScaleIn();  // from nothing, a little too far, back
  static Motion ScaleOut();
  static Motion SlideIn(Vec2 from);  // from that far away
  static Motion SlideOut(Vec2 to);
};

// Really changes the object, or the child of that path, along keys. Holds without a window too.
struct Track {
  template <class T>
  struct Key {
    double at = 0;  // seconds
    T value{};
    engine::Ease ease = engine::Ease::InOutQuad;  // on the way to this key
  };
  enum class Of { Place, Scale, Turn, Alpha, Tint };
  using Values = std::array<float, 4>;

  static Track Place(std::string child, std::initializer_list<Key<Vec3>> keys);  // below its parent
  static Track Scale(std::string child, std::initializer_list<Key<float>> keys);
  static Track Turn(std::string child, std::initializer_list<Key<float>> keys);  // degrees
  static Track Alpha(std::string child, std::initializer_list<Key<float>> keys);
  static Track Tint(std::string child, std::initializer_list<Key<Color>> keys);

  Values At(double time) const;

  Of of = Of::Place;
  std::string child;
  std::vector<Key<Values>> keys;
};

// Something that a clip does; it is given the animator's object.
using ClipAction = std::function<void(SceneObject& object)>;
ClipAction ShowChild(std::string path);
ClipAction HideChild(std::string path);
// `Call(&StarBox::Open)`: of the component that stands on the object or the nearest one above it.
template <class T>
ClipAction Call(void (T::*method)()) {
  return [method](SceneObject& object) { ((*object.GetInParents<T>()).*method)(); };
}

struct ClipEvent {
  double at = 0;
  ClipAction action;
};

enum class AtEnd { Stay, Hide, Destroy };

// A row of a template's clip table. Lengths, events and ends are the same with and without a window.
struct Clip {
  std::string name;
  double length = 0.3;
  bool loop = false;
  std::vector<Motion> motion{};
  std::vector<Track> tracks{};
  std::vector<ClipEvent> events{};
  ClipAction call{};  // at the end, before the object is hidden or destroyed
  AtEnd end = AtEnd::Stay;
  std::string next{};  // the clip that follows
};

// A way from one state to another. Most templates need none: a trigger without a row plays the clip of its
// own name.
struct Transition {
  std::string from{};  // empty: any
  std::string to;
  std::string on;  // a trigger, or a value that is no longer 0 unless said otherwise
  std::optional<float> equals{}, above{}, below{};
  bool afterEnd = false;  // not before the clip has ended
};

// The clips of a template: `static const ClipTable clips = {{.name = "Break", .length = 0.4}, ...};`
// Copies share their rows.
class ClipTable {
 public:
  ClipTable() = default;
  ClipTable(std::initializer_list<Clip> clips, std::initializer_list<Transition> transitions = {});

  const Clip* Find(std::string_view name) const;
  const Clip* First() const { return _rows && !_rows->clips.empty() ? &_rows->clips.front() : nullptr; }
  const std::vector<Clip>& Clips() const;
  const std::vector<Transition>& Transitions() const;
  ClipTable Changed(const std::function<void(Clip&)>& change) const;  // a copy with rows of its own

 private:
  struct Rows {
    std::vector<Clip> clips;
    std::vector<Transition> transitions;
  };
  std::shared_ptr<const Rows> _rows;
};

}  // namespace engine
