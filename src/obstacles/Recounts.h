#pragma once

#include <string_view>

// Objectives of which the board grows more are counted anew there, by whoever has added some.
void IsFireTargetUpdate();
void UpdateTragetNum(std::string_view TragetName);  // colour crates
