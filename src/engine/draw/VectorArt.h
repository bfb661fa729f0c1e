#pragma once

#include <string>

#include "engine/base/Math.h"

namespace engine {

// What vector art shows of its plane; y runs down there. It stands in the first lines of the file.
Rect ViewBox(const std::string& text);

// It keeps its proportions, but for what whole pixels ask of a small picture.
inline constexpr float kInProportion = 0.9f;

}  // namespace engine
