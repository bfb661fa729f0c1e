#include "board/LevelFactory.h"

#include <fmt/format.h>

#include <stdexcept>

#include "board/Level.h"

std::shared_ptr<Level> LevelFactory::GetLevel(int levelNumber) {
  if (levelNumber < 1 || levelNumber > TotalLevels)
    throw std::out_of_range(fmt::format("Level number({}) is out of range", levelNumber));
  auto level = std::make_shared<Level>();
  level->LevelNumber = levelNumber;
  return level;
}
