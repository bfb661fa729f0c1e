#pragma once

#include <string>

// What the chosen level is called on its bar and in its windows, such as "Level 12" or "Silver chest". A
// level of the road goes by its `number`.
std::string LevelTitle(int number);
