#include "engine/ui/Text.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Brush.h"

namespace engine {

void Text::Draw(Brush& brush) const {
  const Rect area = Area();
  const Vec2 room{area.width, area.height};
  const std::string& shown = Shown();
  if (_fitted.text != shown || !(_fitted.style == style) || _fitted.room != room || _fitted.wraps != wraps) {
    _fitted = {.text = shown, .style = style, .room = room, .wraps = wraps};
    Fit(brush.fonts);
  }
  Vec2 middle = area.Center();
  const Vec2 spare = room - _fitted.size;
  if (style.align == Align::Left) middle.x -= spare.x / 2;
  if (style.align == Align::Right) middle.x += spare.x / 2;
  middle.y += spare.y * (rise - 0.5f);
  if (!material) return brush.Text(shown, _fitted.result, middle, Effects());

  if (material->shadow) DrawShadow(brush, middle);
  TextStyle finished = _fitted.result;
  finished.outline = material->outlineColor;
  finished.outlineWidth =
      material->outline ? material->outlineWidth * TextMaterial::kLength * finished.size : 0;
  brush.Text(shown, finished, middle, Effects());
}

void Text::DrawShadow(Brush& brush, Vec2 middle) const {
  TextStyle dark = _fitted.result;
  const float unit = TextMaterial::kLength * dark.size;
  dark.color = material->shadowColor;
  dark.outlineWidth = 0;
  const Color own = std::exchange(brush.own, {});
  const Vec2 place = middle + material->shadowOffset * unit;
  const float blur = material->shadowSoftness * unit / 2;
  if (blur > 0) {  // paler copies all around
    dark.color.a /= 3;
    for (const Vec2 side : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}})
      brush.Text(_fitted.text, dark, place + side * blur);
  }
  brush.Text(_fitted.text, dark, place);
  brush.own = own;
}

void Text::Fit(Fonts& fonts) const {
  TextStyle& result = _fitted.result = style;
  result.wrap = wraps ? _fitted.room.x : 0;
  _fitted.size = fonts.Measure(_fitted.text, result);
  // A line shrinks at once to what fits; broken ones need a few tries, as they break anew.
  const bool hasRoom = _fitted.room.x > 0 && _fitted.room.y > 0;  // a mere point asks for no size
  for (int i = 0; i < 6 && fits && hasRoom; ++i) {
    const Vec2 room = _fitted.room, size = _fitted.size;
    if (size.x <= room.x + 0.5f && size.y <= room.y + 0.5f) return;
    const float shrink = std::clamp(std::min(room.x / size.x, room.y / size.y), wraps ? 0.85f : 0.f, 0.98f);
    result.size *= shrink;
    result.outlineWidth *= shrink;
    _fitted.size = fonts.Measure(_fitted.text, result);
  }
}

}  // namespace engine
