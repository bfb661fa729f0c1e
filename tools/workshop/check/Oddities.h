#pragma once

#include <string>
#include <vector>

#include "board/LevelData.h"
#include "levels/Binds.h"

namespace workshop {

// What makes a player of one of our boards ask what a thing is there for, in words: it can't be reached, or
// goes by itself.
std::vector<std::string> Oddities(const LevelData& level, const Binds& binds);

}  // namespace workshop
