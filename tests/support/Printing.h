#pragma once

#include <ostream>
#include <type_traits>

#include "board/Cell.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

// A failing test shows these values instead of their bytes. They are precompiled, so that all tests know
// them.

template <class T>
  requires(std::is_enum_v<T> && !std::is_convertible_v<T, int>)
void PrintTo(const T& value, std::ostream* out) {
  *out << static_cast<int>(value);
}
inline void PrintTo(const Cell& cell, std::ostream* out) { *out << cell.Column << ", " << cell.Row; }

namespace engine {

using ::PrintTo;
inline void PrintTo(const Vec2& v, std::ostream* out) { *out << v.x << ", " << v.y; }
inline void PrintTo(const Vec3& v, std::ostream* out) { *out << v.x << ", " << v.y << ", " << v.z; }
inline void PrintTo(const Color& c, std::ostream* out) {
  *out << c.r << ", " << c.g << ", " << c.b << ", " << c.a;
}
inline void PrintTo(const DateTime& time, std::ostream* out) { *out << time.Text(); }

}  // namespace engine
