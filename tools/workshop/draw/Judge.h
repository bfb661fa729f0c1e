#pragma once

#include "workshop/draw/Brief.h"
#include "workshop/draw/Taste.h"

namespace workshop {

inline constexpr float kEasiest = 1.4f;

// How hard a board is meant to be.
struct Aim {
  float ease =
      0.5f;  // from 0, as hard as it gets, to 1; beyond that it may hold more than its objectives ask for
  std::optional<float> outlook{};  // once the pilot has played another board of the level
};

// All that speaks against a board at first sight, as one number: how it looks, and how it is likely to play.
float Demerits(const LevelData& board, const Brief& brief, const Taste& taste, Aim aim);

}  // namespace workshop
