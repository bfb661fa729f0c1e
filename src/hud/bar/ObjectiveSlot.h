#pragma once

#include <array>
#include <string>

#include "board/Level.h"
#include "hud/bar/Header.h"

// One of the four objectives: its counters in the bar and in the banner, and what the level knows of it.
struct ObjectiveSlot {
  Look<SceneObject> Header::* widget;
  Ref<FruitCounter> Header::* counter;
  Look<SceneObject> Header::* bannerWidget;
  Ref<FruitCounter> Header::* bannerCounter;
  std::string Level::* name;
  int Level::* left;
  int Level::* all;
};

inline constexpr std::array<ObjectiveSlot, 4> kObjectiveSlots{{
    {&Header::BlocksObj, &Header::blocksCounter, &Header::BlocksObj2, &Header::blocksCounter2,
     &Level::ObstacleName1, &Level::ObstacleNum, &Level::ObstacleNumMax},
    {&Header::Blocks2Obj, &Header::blocks2Counter, &Header::Blocks2Obj2, &Header::blocks2Counter2,
     &Level::ObstacleName2, &Level::ObstacleNum2, &Level::ObstacleNum2Max},
    {&Header::Blocks3Obj, &Header::blocks3Counter, &Header::Blocks3Obj2, &Header::blocks3Counter2,
     &Level::ObstacleName3, &Level::ObstacleNum3, &Level::ObstacleNum3Max},
    {&Header::Blocks4Obj, &Header::blocks4Counter, &Header::Blocks4Obj2, &Header::blocks4Counter2,
     &Level::ObstacleName4, &Level::ObstacleNum4, &Level::ObstacleNum4Max},
}};
