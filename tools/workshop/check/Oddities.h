#pragma once

#include <string>
#include <vector>

#include "board/LevelData.h"

namespace workshop {

// What makes a player of one of our boards ask what a thing is there for, in words: it can't be reached, or
// goes by itself.
std::vector<std::string> Oddities(const LevelData& level);

}  // namespace workshop
