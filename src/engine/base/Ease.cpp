#include "engine/base/Ease.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kBack = 1.70158f;  // goes a tenth too far

float Power(float t, int exponent) {
  float power = t;
  for (int i = 1; i < exponent; ++i) power *= t;
  return power;
}

float Back(float t, float reach) { return t * t * ((reach + 1) * t - reach); }

// Mirrors an "in" shape.
template <class Shape>
float Out(float t, const Shape& in) {
  return 1 - in(1 - t);
}
template <class Shape>
float InOut(float t, const Shape& in) {
  return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

}  // namespace

float Eased(Ease ease, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  const auto quad = [](float x) { return x * x; };
  const auto cubic = [](float x) { return Power(x, 3); };
  const auto quint = [](float x) { return Power(x, 5); };
  const auto back = [](float x) { return Back(x, kBack); };
  const auto wideBack = [](float x) { return Back(x, kBack * 1.525f); };
  switch (ease) {
    case Ease::Linear:
      return t;
    case Ease::InQuad:
      return quad(t);
    case Ease::OutQuad:
      return Out(t, quad);
    case Ease::InOutQuad:
      return InOut(t, quad);
    case Ease::InCubic:
      return cubic(t);
    case Ease::OutCubic:
      return Out(t, cubic);
    case Ease::InOutCubic:
      return InOut(t, cubic);
    case Ease::InQuint:
      return quint(t);
    case Ease::OutQuint:
      return Out(t, quint);
    case Ease::InOutQuint:
      return InOut(t, quint);
    case Ease::InBack:
      return back(t);
    case Ease::OutBack:
      return Out(t, back);
    case Ease::InOutBack:
      return InOut(t, wideBack);
    case Ease::SmoothStep:
      return t * t * (3 - 2 * t);
  }
  return t;
}

Curve Curve::Through(std::initializer_list<Vec2> points) {
  Curve curve;
  const Vec2* all = points.begin();
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec2 before = all[i == 0 ? 0 : i - 1];
    const Vec2 after = all[std::min(i + 1, points.size() - 1)];
    const float slope = after.x > before.x ? (after.y - before.y) / (after.x - before.x) : 0;
    curve._keys.push_back({all[i].x, all[i].y, slope, slope});
  }
  return curve;
}

float Curve::At(float time) const {
  if (_keys.empty()) return 0;
  if (time <= _keys.front().time) return _keys.front().value;
  if (time >= _keys.back().time) return _keys.back().value;
  const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
  const Key& a = next[-1];
  const Key& b = *next;
  const float span = b.time - a.time;
  const float t = (time - a.time) / span;
  const float t2 = t * t;
  const float t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.out + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * span * b.in;
}

}  // namespace engine
