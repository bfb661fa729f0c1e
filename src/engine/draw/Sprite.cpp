#include "engine/draw/Sprite.h"

#include "engine/draw/Pictures.h"

namespace engine {

void Sprite::Draw(Brush& brush) const {
  if (picture.empty()) return;
  const Vec2 area = size == Vec2{} ? brush.pictures.Size(picture) * kUnit : size;
  brush.Picture(picture, {-area.x / 2, -area.y / 2, area.x, area.y},
                {.unit = kUnit, .filled = filled, .fillFrom = fillFrom, .mirrored = mirrored});
}

}  // namespace engine
