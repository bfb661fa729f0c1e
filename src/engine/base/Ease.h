#pragma once

#include <initializer_list>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// How a motion gathers speed and loses it. All begin at 0 and end at exactly 1.
enum class Ease {
  Linear,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuint,
  OutQuint,
  InOutQuint,
  InBack,
  OutBack,
  InOutBack,
  SmoothStep,
};

float Eased(Ease ease, float share);

// A curve through keys. Before the first and after the last it keeps their values.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  // its slope before and after
  };

  Curve() = default;
  Curve(std::initializer_list<Key> keys) : _keys(keys) {}  // in order of time
  // The slopes are chosen so that the curve runs smoothly through all points.
  static Curve Through(std::initializer_list<Vec2> points);

  float At(float time) const;
  bool Empty() const { return _keys.empty(); }

 private:
  std::vector<Key> _keys;
};

}  // namespace engine
