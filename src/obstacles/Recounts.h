#pragma once

#include <string_view>

// Objectives of which the board grows more are counted anew there, by whoever has added some.
void IsLeavesTargetUpdate(bool isTopMap);  // the first layer that the level asks for: jam, or what lies below
void IsFireTargetUpdate();
void UpdateTragetNum(std::string_view TragetName);  // colour crates
