#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"

// The picture of a plain jewel; empty if there is none of that colour.
std::string JewelPicture(std::string_view color);

// The same for a line or a bomb; other powers look like the plain jewel.
std::string SpecialPicture(std::string_view color, int power, bool horizontal);

// What makes a white and grey picture one of that colour; white if no jewel has it.
engine::Color JewelTint(std::string_view color);
engine::Color JewelGlow(std::string_view color);  // brighter, for what flies and shines
