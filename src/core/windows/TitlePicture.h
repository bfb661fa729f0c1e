#pragma once

#include "engine/base/Math.h"

namespace engine {
class UiRect;
}

// The name of the game among jewels, before the evening sky: the first thing a player sees, and what every
// curtain shows. The area counts in pixels; what is added to the rectangle that this returns is laid out as
// always, 1080 wide.
engine::UiRect& AddTitlePicture(engine::UiRect& area);

// Upright, one by two, and over all of the screen.
engine::Vec2 TitlePictureSize();
