#pragma once

#include "engine/draw/Particles.h"

// What flies off an obstacle.
struct Debris {
  engine::Emitter bits = engine::Emitter::Shards;
  engine::Color color{};
};
inline constexpr Debris kGreenery{engine::Emitter::Leaves, engine::Color::Rgb(0x8ed84c)};

void ShowChips(const Debris& debris, engine::Vec3 place);  // of a hit: a few
void ShowWreck(const Debris& debris, engine::Vec3 place,
               float cells);  // of its end: a flash, a ring and many
