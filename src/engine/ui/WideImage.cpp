#include "engine/ui/WideImage.h"

#include <ranges>
#include <utility>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Panorama.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Build.h"

namespace engine {

void WideImage::Attached() {
  Image::Attached();
  Object().Add<Panorama>();
}

// A picture ends where it likes within its last pixel, so the next one to the right lies over that.
void WideImage::Draw(Brush& brush) const {
  const Rect area = Area();
  const auto width = static_cast<float>(brush.painter.width());
  const bool isAlone = !screen().margins;
  if (!isAlone) {
    const std::vector<Wing> west = Wings(brush, "west", area.x, brush.place.Undo({0, 0}).x);
    for (const Wing& wing : std::views::reverse(west)) DrawWing(brush, wing);
  }
  Image::Draw(brush);
  if (isAlone) return;
  for (const Wing& wing : Wings(brush, "east", area.x + area.width, brush.place.Undo({width, 0}).x))
    DrawWing(brush, wing);
}

// From the edge of the picture to where the window ends.
std::vector<WideImage::Wing> WideImage::Wings(Brush& brush, const char* side, float edge, float end) const {
  const Rect area = Area();
  const float way = side[0] == 'w' ? -1.f : 1.f, unit = area.height / brush.pictures.Size(sprite).y;
  const float overlap = 1.5f / brush.PixelsPerUnit();  // pictures begin at whole pixels
  std::vector<Wing> found;
  for (int turn = 0; (end - edge) * way > 0; ++turn) {
    const int count = wings > 0 ? wings : 1;
    const bool leadsBack = wings > 0 ? turn / count % 2 == 1 : turn % 2 == 0;
    const int number = leadsBack ? count - turn % count : turn % count + 1;
    const std::string name = wings > 0 ? sprite + "_" + side + "_" + std::to_string(number) : sprite;
    const float width = brush.pictures.Size(name).x * unit;
    if (!(width > 2 * overlap)) break;
    edge -= overlap * way;
    found.push_back(
        {name, {way < 0 ? edge - width : edge, area.y, width, area.height}, leadsBack != mirrored});
    edge += width * way;
  }
  return found;
}

void WideImage::DrawWing(Brush& brush, const Wing& wing) {
  brush.Picture(wing.sprite, wing.area, {.mirrored = wing.mirrored});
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
