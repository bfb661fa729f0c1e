#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "workshop/draw/Judge.h"

namespace workshop {

struct Drawing {
  std::optional<LevelData> board;
  std::string trouble;  // why there is none
  float demerits = 0;
};

// The best of many drafts that has no fault.
Drawing Draw(const Brief& brief, const Taste& taste, Aim aim, std::uint64_t seed);

}  // namespace workshop
