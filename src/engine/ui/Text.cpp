#include "engine/ui/Text.h"

#include <algorithm>

#include "engine/Brush.h"
#include "engine/MeshEffect.h"

namespace engine {

void Text::Draw(Brush& brush) const {
  const Rect area = Area();
  const Vec2 room{area.width, area.height};
  if (_fitted.text != text || !(_fitted.style == style) || _fitted.room != room || _fitted.wraps != wraps) {
    _fitted = {.text = text, .style = style, .room = room, .wraps = wraps};
    Fit(brush.fonts);
  }
  Vec2 middle = area.Center();
  const Vec2 spare = room - _fitted.size;
  if (style.align == Align::Left) middle.x -= spare.x / 2;
  if (style.align == Align::Right) middle.x += spare.x / 2;
  middle.y += spare.y * (rise - 0.5f);
  MeshEffects effects;
  for (const Component* component : Object().Components()) {
    const auto* effect = component->IsActive() ? dynamic_cast<const MeshEffect*>(component) : nullptr;
    if (effect) effects.push_back(effect);
  }
  brush.Text(text, _fitted.result, middle, effects);
}

void Text::Fit(Fonts& fonts) const {
  constexpr float kSmallest = 0.4f;
  TextStyle& result = _fitted.result = style;
  result.wrap = wraps ? _fitted.room.x : 0;
  _fitted.size = fonts.Measure(text, result);
  // A line shrinks at once to what fits; broken ones need a few tries, as they break anew.
  for (int i = 0; i < 6 && fits; ++i) {
    const Vec2 room = _fitted.room, size = _fitted.size;
    if (size.x <= room.x + 0.5f && size.y <= room.y + 0.5f) return;
    const float shrink = std::clamp(std::min(room.x / size.x, room.y / size.y), wraps ? 0.85f : 0.f, 0.98f);
    if (result.size * shrink < style.size * kSmallest) return;
    result.size *= shrink;
    result.outlineWidth *= shrink;
    _fitted.size = fonts.Measure(text, result);
  }
}

}  // namespace engine
