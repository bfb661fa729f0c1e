#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class HardLevel;

// What the button, the window and the lists of the hard chapters share.
bool IsAvailable(const HardLevel& chapter);  // the player has come so far
std::string ChestOf(const HardLevel& chapter, bool opened);

// The ghost of a chapter's first, second or third level. It floats; "siwang1" or "siwang" lets it go.
Animator& AddGhost(const engine::ui::Parent& parent, std::size_t level, engine::Vec2 at, float size);
SceneObject& AddStarsLeft(const engine::ui::Parent& parent, engine::Vec2 at);  // hidden at first
