#pragma once

#include <string>
#include <vector>

#include "engine/draw/Faces.h"

namespace engine {

// The lines of a text in its room. They are as few as can be; among such they are even, and end with a
// sentence where one ends nearby.
std::vector<Line> BreakIntoLines(const std::string& text, const TextStyle& style, Faces& faces);

}  // namespace engine
