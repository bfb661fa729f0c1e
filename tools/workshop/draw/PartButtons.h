#pragma once

#include "workshop/draw/Brief.h"

namespace workshop {

// Buttons of one kind hang together, and a few hits would do them all: these get several kinds, in bands.
void PartButtons(LevelData& level, const Brief& brief);

}  // namespace workshop
