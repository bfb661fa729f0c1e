#pragma once

#include <string>
#include <vector>

#include "board/LevelData.h"

namespace workshop {

struct Site;

// What can't do what it is there for, in words: guns, droppers, exits, ducks, and what wants to be uncovered.
std::vector<std::string> PurposeFaults(const LevelData& level);
// Guns that nobody asks for, and whose rockets would meet nothing but plain pieces.
std::vector<std::string> IdleGuns(const LevelData& level, const Site& site);

}  // namespace workshop
