#pragma once

#include "workshop/check/Supply.h"
#include "workshop/check/Survey.h"

namespace workshop {

// What a level asks for in numbers and a first move can do at once: specials set each other off, and buttons
// that hang together go together. Luck with what falls in doesn't count.
std::vector<Goal> DoneByFirstBlow(const LevelData& level, const Site& site, const Survey& survey);

}  // namespace workshop
