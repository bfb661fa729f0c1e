#pragma once

#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
  float x = 0, y = 0;

  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator*(float f) const { return {x * f, y * f}; }
  bool operator==(const Vec2&) const = default;
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float px, float py, float pz = 0) : x(px), y(py), z(pz) {}
  constexpr Vec3(Vec2 p) : x(p.x), y(p.y) {}  // NOLINT: a place on the board is a place in the scene

  Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
  bool operator==(const Vec3&) const = default;
  Vec2 xy() const { return {x, y}; }
};

inline float Length(Vec2 v) { return std::hypot(v.x, v.y); }
inline float Length(Vec3 v) { return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z); }
inline float Distance(Vec3 a, Vec3 b) { return Length(a - b); }
// 0.5 and 2.5 go to the even neighbour, so that many roundings do not drift upward.
inline int RoundToInt(double value) { return static_cast<int>(std::lrint(value)); }
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

// Turns, scales and moves points: the place of an object in the scene.
struct Affine {
  float a = 1, b = 0, c = 0, d = 1;  // x' = a x + c y + px, y' = b x + d y + py
  Vec3 p{};
  float depth = 1;  // scale of z, possibly 0

  Vec3 Apply(Vec3 v) const { return {a * v.x + c * v.y + p.x, b * v.x + d * v.y + p.y, depth * v.z + p.z}; }
  Vec3 Undo(Vec3 v) const {
    const float det = Area();
    const Vec3 moved = v - p;
    if (det == 0) return {0, 0, moved.z};  // shrunk to nothing: every point is the same
    const float z = depth == 0 ? moved.z : moved.z / depth;
    return {(d * moved.x - c * moved.y) / det, (a * moved.y - b * moved.x) / det, z};
  }
  float Area() const { return a * d - b * c; }  // of what was one square unit
  Affine operator*(const Affine& inner) const {
    return {.a = a * inner.a + c * inner.b,
            .b = b * inner.a + d * inner.b,
            .c = a * inner.c + c * inner.d,
            .d = b * inner.c + d * inner.d,
            .p = Apply(inner.p),
            .depth = depth * inner.depth};
  }

  // Moved and evenly scaled.
  static Affine At(Vec2 place, float scale = 1) { return {.a = scale, .d = scale, .p = place}; }
};

// A colour with its opacity, each part from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  static constexpr Color Rgb(std::uint32_t rrggbb, float alpha = 1) {
    return {static_cast<float>((rrggbb >> 16) & 255) / 255, static_cast<float>((rrggbb >> 8) & 255) / 255,
            static_cast<float>(rrggbb & 255) / 255, alpha};
  }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  bool operator==(const Color&) const = default;
};

// x and y are the lower left corner; y grows upward.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  bool operator==(const Rect&) const = default;
};

}  // namespace engine
