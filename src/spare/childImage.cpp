/*
 * Narrows the area before the picture is drawn into it, so a half-filled bar gets half the width.
 */
#include "spare/childImage.h"

#include <algorithm>

void childImage::Draw(engine::Brush& brush) const {
  engine::Rect area = Area();
  area.width *= std::clamp(filled, 0.f, 1.f);
  brush.Picture(sprite, area, {.mirrored = mirrored, .effects = Effects()});
}
