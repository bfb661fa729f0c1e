#pragma once

#include <algorithm>
#include <utility>

#include "core/text/LocalizationText.h"
#include "engine/ui/Build.h"

// Texts in the player's language: `AddLabel(panel, "Hint", {.size = {700, 100}}, "IDS_HINT")`. A text that
// is no key is shown as it stands, and code may write another one later.
LocalizationText& AddLabel(const engine::ui::Parent& parent, std::string_view name,
                           const engine::ui::Place& place, std::string_view key,
                           const engine::TextStyle& style = {});

// A button whose text is a key:
//   AddLabelledButton(panel, "PlayBtn", {.size = {460, 150}}, {.text = "IDS_PLAY"})
template <class Kind = engine::Button>
Kind& AddLabelledButton(const engine::ui::Parent& parent, std::string_view name,
                        const engine::ui::Place& place, engine::ui::ButtonLook look) {
  const std::string key = std::exchange(look.text, {});
  Kind& button = engine::ui::AddButton<Kind>(parent, name, place, look);
  engine::ui::Place inside = engine::ui::Filling(std::clamp(place.size.y / 6, 12.f, 24.f));
  inside.size.x = -std::max(48.f, place.size.y * 0.55f);  // keeps the text clear of the button's round ends
  inside.at.y = 6;                                        // and of its thick lower edge
  AddLabel(button, "Text", inside, key, look.style);
  return button;
}

// Golden letters with a round outline and a shadow, for titles.
void MakeHeadline(engine::Text& text);
