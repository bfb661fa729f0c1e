#pragma once

#include "workshop/check/Stuff.h"

class Catalogue;

namespace workshop {

// Players know what some level's record has shown them up to this one, be it in another colour or strength,
// and what the level itself asks for. Reads all records when it is first asked.
bool IsNews(Catalogue& catalogue, const LevelData& level, Sheet sheet, int code);

}  // namespace workshop
