#pragma once

#include "workshop/draw/Brief.h"
#include "workshop/draw/Taste.h"

namespace workshop {

// All that speaks against a board at first sight, as one number: how it looks, and how it is likely to play.
float Demerits(const LevelData& board, const Brief& brief, const Taste& taste, float ease);

}  // namespace workshop
