#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "workshop/draw/Draw.h"

namespace workshop {

struct Effort {
  int candidates;  // new boards, at most
  int tries;       // of each, at most
  float ease;      // of the first
  std::uint64_t seed;
};

struct Tuned {
  std::optional<LevelData> board;  // none: the present one stays
  std::string report;
};

// Lets the pilot play the present board, and then up to so many new ones, each easier or harder than the
// last, until one lies in the level's band. The nearest stays. So does one on which a try goes wrong:
// the fault lies in the rules, and the report says how to see it again.
Tuned Tune(const Brief& brief, const Taste& taste, const std::optional<LevelData>& present,
           const Effort& effort);

}  // namespace workshop
