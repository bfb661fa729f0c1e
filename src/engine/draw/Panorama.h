#pragma once

#include <optional>

#include "engine/draw/Visual.h"
#include "engine/scene/WorldValue.h"

namespace engine {

// Shows what it holds around the screen's picture, too, where a window has room there: the land goes on.
class Panorama : public Surrounding {
 public:
  void Enter(DrawScope& scope) const override { scope.clip.reset(); }
};

// The screen's picture within the frame, in pixels, for a visual that ends only there. None: something else
// cuts it off, or it goes beyond, or there is nothing around the picture.
inline WorldValue<std::optional<Rect>> endsAtPicture;

// What covers the whole picture, such as the shade behind a popup, covers the margins around it, too.
void FillMargins(Brush& brush, Color color);
void FillMarginsIfWhole(Brush& brush, const Rect& area, Color color);

}  // namespace engine
