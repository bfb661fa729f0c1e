#pragma once

#include <string>

#include "engine/draw/Fonts.h"
#include "engine/draw/Visual.h"

namespace engine {

// A text in the scene itself, such as the points that rise from a cleared cell. Its middle is the object's
// place.
class WorldText : public Visual {
 public:
  std::string text;
  TextStyle style{.size = 0.4f, .outlineWidth = 0.04f};  // in cells

  void Draw(Brush& brush) const override;
};

}  // namespace engine
