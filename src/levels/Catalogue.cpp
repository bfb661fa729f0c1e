#include "levels/Catalogue.h"

#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "levels/LevelFactory100.h"

void AddLevels() {
  LevelFactory::Add({.first = 1,
                     .last = 100,
                     .GetLevel = LevelFactory100::GetLevel,
                     .HasLayout = LevelFactory100::HasLayout});
}
