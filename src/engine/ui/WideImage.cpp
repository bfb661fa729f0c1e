#include "engine/ui/WideImage.h"

#include <algorithm>
#include <utility>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Build.h"

namespace engine {

void WideImage::Draw(Brush& brush) const {
  Image::Draw(brush);  // first, so that it is the first to be ready
  if (!screen().margins) return;
  const Rect area = Area();
  DrawWings(brush, "west", area.x, brush.place.Undo({0, 0}).x);
  DrawWings(brush, "east", area.x + area.width,
            brush.place.Undo({static_cast<float>(brush.painter.width()), 0}).x);
}

// From the edge of the picture to where the window ends. A picture may end within a pixel, so each wing
// overlaps what it joins.
void WideImage::DrawWings(Brush& brush, const char* side, float edge, float end) const {
  const Rect area = Area();
  const float way = side[0] == 'w' ? -1.f : 1.f, unit = area.height / brush.pictures.Size(sprite).y;
  const float overlap = 1.5f / brush.PixelsPerUnit();
  const int count = std::max(wings, 1);
  for (int turn = 0; (end - edge) * way > 0; ++turn) {
    const bool leadsBack = wings > 0 ? turn / count % 2 == 1 : turn % 2 == 0;
    const int number = leadsBack ? count - turn % count : turn % count + 1;
    const std::string name = wings > 0 ? sprite + "_" + side + "_" + std::to_string(number) : sprite;
    const float width = brush.pictures.Size(name).x * unit;
    if (!(width > 2 * overlap)) return;
    edge -= overlap * way;
    brush.Picture(name, {way < 0 ? edge - width : edge, area.y, width, area.height},
                  {.mirrored = leadsBack != mirrored});
    edge += width * way;
  }
}

WideImage& ui::AddWideImage(const Parent& parent, std::string_view name, const Place& place,
                            std::string sprite, int wings, Color color) {
  WideImage& panorama = AddRect(parent, name, place).Object().Add<WideImage>();
  panorama.sprite = std::move(sprite);
  panorama.wings = wings;
  panorama.color = color;
  return panorama;
}

}  // namespace engine
