#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"

class LocalizationText;

// What the volcano, the snail's tower and the pirate's bay share: each is a place that fills the screen.

// The title and the cross, above all that was added before. The cross and the back key call `close`.
LocalizationText& AddRaceTitle(SceneObject& window, std::string_view key, std::function<void()> close);

// A number in a well with a picture at its left. The well is the number's parent.
engine::Text& AddCounter(const engine::ui::Parent& parent, std::string_view name,
                         const engine::ui::Place& place, std::string picture);
engine::Button& AddHelpButton(SceneObject& window);

engine::Tween CountUp(const Look<engine::Text>& text, int from, int to, double seconds);
