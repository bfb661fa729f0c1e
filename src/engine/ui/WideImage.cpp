#include "engine/ui/WideImage.h"

#include <algorithm>
#include <utility>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Build.h"

namespace engine {
namespace {

Affine FillingWholeRows(Affine place, const Rect& area) {
  const float bottom = std::round(place.Apply({area.x, area.y}).y),
              top = std::round(place.Apply({area.x, area.y + area.height}).y);
  place.d = (top - bottom) / area.height;
  place.p.y = bottom - place.d * area.y;
  return place;
}

}  // namespace

// Each piece fills whole pixels. Were two to share some, both would show there while the picture fades.
void WideImage::Draw(Brush& brush) const {
  const Rect area = Area();
  const float from = brush.place.Apply({area.x, area.y}).x,
              to = brush.place.Apply({area.x + area.width, area.y}).x;
  const float left = std::round(from), right = left + std::round(to - from);
  const Affine place = brush.place;
  const bool isTall = screen().margins.bottom + screen().margins.top > 0;
  if (isTall && area.height > 0) brush.place = FillingWholeRows(place, area);
  DrawPiece(brush, sprite, left, right, mirrored);  // first, so that it is the first to be ready
  DrawWings(brush, "west", left, 0);
  DrawWings(brush, "east", right, static_cast<float>(brush.painter.width()));
  if (isTall) DrawReflections(brush, left, right);
  brush.place = place;
}

// From the edge of the picture to where the window ends. In an upright window only a backdrop that is still
// coming nearer leaves a strip there: its own mirror will do.
void WideImage::DrawWings(Brush& brush, const char* side, float edge, float end) const {
  const float way = side[0] == 'w' ? -1.f : 1.f;
  const float height = Area().height * brush.PixelsPerUnit(), unit = height / brush.pictures.Size(sprite).y;
  const bool hasWings = wings > 0 && screen().margins.left + screen().margins.right > 0;
  const int count = hasWings ? wings : 1;
  for (int turn = 0; (end - edge) * way > 0; ++turn) {
    const bool leadsBack = hasWings ? turn / count % 2 == 1 : turn % 2 == 0;
    const int number = leadsBack ? count - turn % count : turn % count + 1;
    const std::string name = hasWings ? sprite + "_" + side + "_" + std::to_string(number) : sprite;
    const float width = std::round(brush.pictures.Size(name).x * unit);
    if (!(width >= 1)) return;
    const float next = edge + width * way;
    DrawPiece(brush, name, std::min(edge, next), std::max(edge, next), leadsBack != mirrored);
    edge = next;
  }
}

// Above and below the picture, if the backdrop fills that.
void WideImage::DrawReflections(Brush& brush, float left, float right) const {
  constexpr float kNearly = 1;  // pixels
  const Rect area = Area(), picture = screen().Picture();
  const float bottom = area.y, top = area.y + area.height;
  if (brush.place.Apply({0, bottom}).y > picture.y + kNearly ||
      brush.place.Apply({0, top}).y < picture.y + picture.height - kNearly)
    return;
  const Affine upright = brush.place;
  for (const float edge : {bottom, top}) {
    brush.place = upright * Affine{.d = -1, .p = {0, 2 * edge}};
    DrawPiece(brush, sprite, left, right, mirrored);
  }
  brush.place = upright;
}

void WideImage::DrawPiece(Brush& brush, const std::string& name, float left, float right,
                          bool isMirrored) const {
  const Rect area = Area();
  const float from = brush.place.Undo({left, 0}).x, to = brush.place.Undo({right, 0}).x;
  const Rect piece{from, area.y, to - from, area.height};
  brush.Picture(name, piece, {.mirrored = isMirrored});
  // Better a moment later than blurred, if anybody sees it.
  if (brush.painter.Reaches(piece, brush.place)) brush.pictures.Await();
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
