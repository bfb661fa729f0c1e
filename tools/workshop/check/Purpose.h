#pragma once

#include <string>
#include <vector>

#include "board/LevelData.h"

namespace workshop {

// What can't do what it is there for, in words: guns, droppers, exits, ducks, and what wants to be uncovered.
std::vector<std::string> PurposeFaults(const LevelData& level);

}  // namespace workshop
