#include "levels/LevelFactory100.h"

#include "board/LevelData.h"

// An open board of eight by eight, in five colours.
LevelData LevelFactory100::GetLevel(int levelNumber) {
  LevelData level;
  level.LevelNumber = levelNumber;
  level.Columns = level.Rows = 8;
  level.FixColumns = 0;
  level.Map = Grid<int>(8, 8, 1);
  level.MapTop = level.MapDown = level.MapPath = Grid<int>(8, 8);
  return level;
}
