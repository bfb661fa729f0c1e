/*
 * Writes one line for each index below the object "Canvas", making its text on first use and later
 * changing only words and colour.
 */
#include "spare/Stats.h"

#include <algorithm>

#include "engine/ui/Build.h"

namespace ui = engine::ui;

void Stats::ShowLayer(std::string name, int styleIndex, int index) {
  const Ref<SceneObject> canvas = SceneObject::Find("Canvas");
  if (!canvas || !Enabled()) return;
  Ref<engine::Text>& line = _lines[index];
  if (!line) {
    // Lines go downwards: index 0 lies at -42, index 2 at -126.
    const float height = -42 - 42 * static_cast<float>(index);
    line = ui::AddText(*canvas, "Stats", {.anchor = ui::kTop, .at = {0, height}, .size = {400, 40}}, {},
                       {.size = 32, .outlineWidth = 3});
  }
  line->text = std::move(name);
  line->color = titleColor[static_cast<std::size_t>(std::clamp(styleIndex, 0, 2))];
}
