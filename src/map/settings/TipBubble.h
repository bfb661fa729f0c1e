#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;

// A few words that pop up, stay long enough to be read, and go. Hidden at first; it catches no finger.
struct TipBubble {
  SceneObject& object;
  LocalizationText& text;
};
TipBubble AddTipBubble(const engine::ui::Parent& parent, std::string_view name,
                       const engine::ui::Place& place, std::string clip);

// From the beginning, also when it is there already.
void PopUp(const Look<SceneObject>& bubble);
