#pragma once

#include <cmath>
#include <numbers>
#include <string>
#include <utility>

#include "engine/motion/Clip.h"

// The loop of a flame: it stretches and sways above its foot.
inline engine::Clip Flicker(std::string name = "Flicker") {
  const engine::Motion lick{[](engine::Pose& pose, float share, engine::Vec2) {
                              const float turn = share * 2 * std::numbers::pi_v<float>;
                              const float stretch = 0.035f * std::sin(3 * turn);
                              pose.scale = {pose.scale.x * (1 - stretch), pose.scale.y * (1 + stretch)};
                              pose.offset.y += stretch * 0.45f;
                              pose.turn += 2 * std::sin(2 * turn);
                            },
                            {}};
  return {.name = std::move(name), .length = 2, .loop = true, .motion = {lick}};
}
