#include "core/tables/SnailRacingFloorInfo.h"

#include <stdexcept>

#include "engine/base/Text.h"

SnailRacingFloorInfo::SnailRacingFloorInfo(const Row& row, int levelsBelow)
    : floorIndex(row[0].Int()), minCount(levelsBelow), Award(row[2].Text()) {
  for (const std::string& part : engine::Split(row[1].Text(), ':')) {
    const int level = engine::ToInt(part);
    if (level < 1) throw std::runtime_error("\"LevelList\" names no level: " + part);
    Levels.push_back(level);
  }
  maxCount = minCount + static_cast<int>(Levels.size());
}
