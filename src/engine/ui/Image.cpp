#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/draw/Pictures.h"

namespace engine {

void Image::Draw(Brush& brush) const {
  Rect area = Area();
  if (sprite.empty()) return brush.Fill(area, {});
  if (keepsShape) {
    const Vec2 size = brush.pictures.Size(sprite);
    const float scale = std::min(area.width / size.x, area.height / size.y);
    const Vec2 middle = area.Center();
    area = {middle.x - size.x * scale / 2, middle.y - size.y * scale / 2, size.x * scale, size.y * scale};
  }
  brush.Picture(
      sprite, area,
      {.filled = filled, .fillFrom = fillFrom, .mirrored = mirrored, .soft = soft, .effects = Effects()});
}

}  // namespace engine
