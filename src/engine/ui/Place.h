#pragma once

#include "engine/base/Math.h"

// Words for laying out windows: `{.anchor = ui::kTop, .at = {0, -90}, .size = {800, 100}}`.
namespace engine::ui {

// What of its parent an element holds on to, from {0, 0} at the lower left to {1, 1}: a point, or an area
// with which it stretches.
struct Anchor {
  Vec2 min, max;

  constexpr Anchor(Vec2 point) : min(point), max(point) {}  // NOLINT
  constexpr Anchor(Vec2 from, Vec2 to) : min(from), max(to) {}
  bool operator==(const Anchor&) const = default;
};

inline constexpr Anchor kCenter{{0.5f, 0.5f}};
inline constexpr Anchor kTop{{0.5f, 1}};
inline constexpr Anchor kBottom{{0.5f, 0}};
inline constexpr Anchor kLeft{{0, 0.5f}};
inline constexpr Anchor kRight{{1, 0.5f}};
inline constexpr Anchor kTopLeft{{0, 1}};
inline constexpr Anchor kTopRight{{1, 1}};
inline constexpr Anchor kBottomLeft{{0, 0}};
inline constexpr Anchor kBottomRight{{1, 0}};
inline constexpr Anchor kAll{{0, 0}, {1, 1}};
inline constexpr Anchor kAlongTop{{0, 1}, {1, 1}};
inline constexpr Anchor kAlongBottom{{0, 0}, {1, 0}};

// Where an element lies in its parent, in units of the canvas (1080 wide).
struct Place {
  Anchor anchor = kCenter;
  Vec2 at{};    // the place of its pivot, seen from the anchor
  Vec2 size{};  // where the anchor stretches: how much larger than that, so {-40, 0} leaves 20 free
  Vec2 pivot{0.5f, 0.5f};  // its own point that is placed, and around which it turns and scales
};

// As large as its parent, less a margin on all sides.
constexpr Place Filling(float margin = 0) { return {.anchor = kAll, .size = {-2 * margin, -2 * margin}}; }

}  // namespace engine::ui
