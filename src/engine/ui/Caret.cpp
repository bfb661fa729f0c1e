#include "engine/ui/Caret.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/draw/Brush.h"
#include "engine/scene/Clock.h"
#include "engine/ui/TextInput.h"

namespace engine {

void Caret::Draw(Brush& brush) const {
  if (!field || !field->IsFocused() || static_cast<int>(clock().Unscaled() * 2) % 2 != 0) return;
  const Rect area = Area();
  const TextStyle& style = field->label->style;
  const float written = field->text.empty() ? 0 : brush.fonts.Measure(field->text, style).x;
  const float width = std::min(written, area.width);  // a longer line shrinks
  const float end = style.align == Align::Center ? width / 2
                    : style.align == Align::Left ? width - area.width / 2
                                                 : area.width / 2;
  brush.Text("|", {.size = style.size}, area.Center() + Vec2{end + style.size / 10, 0});
}

}  // namespace engine
