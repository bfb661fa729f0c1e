#pragma once

#include "engine/base/Listeners.h"
#include "engine/scene/WorldValue.h"

// Tells everything that shows a text when the player has chosen another language.
struct LocalizationManager {
  static inline const engine::WorldValue<engine::Listeners<>> OnLocalize;
};
