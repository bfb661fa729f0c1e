#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "workshop/draw/Brief.h"
#include "workshop/draw/Taste.h"

namespace workshop {

struct Drawing {
  std::optional<LevelData> board;
  std::string trouble;  // why there is none
};

// The best of many drafts that has no fault. `ease` runs from 0, as hard as it gets, to 1.
Drawing Draw(const Brief& brief, const Taste& taste, float ease, std::uint64_t seed);

}  // namespace workshop
