#include "board/Level.h"

Level::Level(const LevelData& data)
    : LevelSettings(data),
      ObstacleLev(data.ObstacleLevel),
      RealColums(data.RealColumns),
      FixColums(data.FixColumns),
      BlockMap(kMostColumns, kMostColumns),
      BlockMapTop(kMostColumns, kMostColumns),
      GhostMap(kMostColumns, kMostColumns),
      LeaveMap(kMostColumns, kMostColumns),
      LeavesSpreadMap(kMostColumns, kMostColumns),
      PenguinMap(kMostColumns, kMostColumns),
      PenguinCoverMap(kMostColumns, kMostColumns),
      TileMap(kMostColumns, kMostColumns),
      BlueBerryJamMap(kMostColumns, kMostColumns),
      ButterflyAttackMap(kMostColumns, kMostColumns) {}

std::array<Level::Objective, 4> Level::Objectives() const {
  return {{{ObstacleName1, ObstacleNum, ObstacleNumMax},
           {ObstacleName2, ObstacleNum2, ObstacleNum2Max},
           {ObstacleName3, ObstacleNum3, ObstacleNum3Max},
           {ObstacleName4, ObstacleNum4, ObstacleNum4Max}}};
}
