#pragma once

#include <cstdint>
#include <string>

#include "engine/Engine.h"

namespace engine {
class Templates;
}

// What is left of something that breaks: a ring runs out, and bits of it are tossed up and fall.
struct Burst {
  std::string bits;                // their picture
  std::uint32_t color = 0xffffff;  // of the ring
  int count = 6;
  float reach = 1;  // 1 suits a cell
};

// As a template for the pools: `PoolManager::current->ShowEffect(name, place)`.
void AddBurst(engine::Templates& templates, const std::string& name, const Burst& burst);
