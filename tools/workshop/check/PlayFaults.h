#pragma once

#include <string>
#include <vector>

#include "levels/Binds.h"
#include "workshop/check/Survey.h"

namespace workshop {

inline constexpr int kFirstByTool = 101;  // the levels before it were laid out by hand

// What spoils the play of a board and can be seen without playing it, in words.
std::vector<std::string> PlayFaults(const LevelData& level, const Binds& binds);  // how it is built
std::vector<std::string> SupplyFaults(const LevelData& level);  // what it lacks for its objectives
std::vector<std::string> PlaceFaults(const LevelData& level);   // what lies outside the board, or twice
std::vector<std::string> CornerFaults(const LevelData& level);  // where a fruit would stay for good
std::vector<std::string> EntryFaults(const LevelData& level);   // where new pieces don't come as they should
std::vector<std::string> ReachFaults(const LevelData& level);   // what no match can hit
std::vector<std::string> SideFaults(const LevelData& level);    // what one side of an even board lacks

bool HasFirstMove(const Survey& survey);

}  // namespace workshop
