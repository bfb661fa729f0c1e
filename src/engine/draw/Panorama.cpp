/*
 * Paints the bands left, right, above and below the picture, so that what covers the picture
 * covers them too; without a value in endsAtPicture nothing is painted.
 */
#include "engine/draw/Panorama.h"

#include "engine/draw/Brush.h"

namespace engine {

void FillMargins(Brush& brush, Color color) {
  const std::optional<Rect> picture = endsAtPicture;
  if (!picture) return;
  Painter& painter = brush.painter;
  const float right = picture->x + picture->width, top = picture->y + picture->height;
  const float width = static_cast<float>(painter.width()), height = static_cast<float>(painter.height());
  // A clip at the picture would cut the bands off, so it is lifted for them; afterwards the clip
  // is the picture.
  painter.Unclip();
  // The side bands take the full height, the others only the picture's width: no corner is blended
  // twice.
  for (const Rect& side :
       {Rect{0, 0, picture->x, height}, Rect{right, 0, width - right, height},
        Rect{picture->x, 0, picture->width, picture->y}, Rect{picture->x, top, picture->width, height - top}})
    painter.Fill(side, {}, color * brush.ink.tint, brush.ink.additive);
  painter.Clip(*picture);
}

void FillMarginsIfWhole(Brush& brush, const Rect& area, Color color) {
  const std::optional<Rect>& picture = endsAtPicture;
  if (!picture) return;
  constexpr float kNearly = 1;  // pixels
  const Vec3 low = brush.place.Apply({area.x, area.y}),
             high = brush.place.Apply({area.x + area.width, area.y + area.height});
  // Each edge may fall short by less than a pixel: with the picture at x = 100, an area from 100.9
  // still counts, one from 101 doesn't.
  if (low.x < picture->x + kNearly && low.y < picture->y + kNearly &&
      high.x > picture->x + picture->width - kNearly && high.y > picture->y + picture->height - kNearly)
    FillMargins(brush, color);
}

}  // namespace engine
