#pragma once

#include "workshop/check/Survey.h"
#include "workshop/draw/Brief.h"

namespace workshop {

// A guess at how well the pilot will do, in moves gained. It tells boards of one level apart, not levels.
float Outlook(const LevelData& board, const Survey& survey, const Brief& brief);

}  // namespace workshop
