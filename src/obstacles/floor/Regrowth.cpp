#include "obstacles/floor/Regrowth.h"

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "obstacles/Recounts.h"
#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/Leaves.h"
#include "play/GameManager.h"

namespace {

Level& Board() { return *GameManager::current->level; }

// Old leaves give way to new ones, and don't count.
void GrowOn(Cell cell, int weakerThan, std::string_view item) {
  Level& level = Board();
  const auto [column, row] = cell;
  const bool old = level.CheckLeavesHitLiveAtLocation(column, row, weakerThan);
  if (old) {
    if (const Ref<Leaves> leaves = level.GetLeavesAtLocation(column, row)) leaves->Object().Destroy();
    level.SetLeavesAtLocationNull(column, row);
  }
  if (old || level.CanLeavesAtLocation(column, row))
    GameManager::current->AddItem({.name = std::string(item), .position = cell});
}

Steps CreateLawn(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  for (int x = column - 1; x <= column + 2; ++x) {
    for (int y = row - 1; y <= row + 2; ++y) GrowOn({x, y}, 2, "BrownLeaves");
  }
  IsLeavesTargetUpdate(false);
}

Steps CreateSnowman(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  for (int x = column - 1; x <= column + 1; ++x) {
    for (int y = row - 1; y <= row + 1; ++y) GrowOn({x, y}, 1, "Snow");
  }
  IsLeavesTargetUpdate(false);
}

Steps CreateBlueBerryJam(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  const auto around = [=](const auto& action) {
    for (int x = column - 1; x <= column + 1; ++x) {
      for (int y = row - 1; y <= row + 1; ++y) action(x, y);
    }
  };
  around([](int x, int y) {
    if (Board().GetBlueBerryJamAtLocationNull(x, y))
      GameManager::current->AddItem({.name = "BlueBerryJam", .position = {x, y}});
  });
  co_await NextFrame();
  around([](int x, int y) {
    if (const Ref<EleBlueBerryJam> jam = Board().GetBlueBerryJamLocation(x, y)) jam->SetShowAnim();
  });
  IsLeavesTargetUpdate(true);
}

}  // namespace

void CreateObstacle(std::string_view obsName, int column, int row, float waitTime) {
  GameManager& game = *GameManager::current;
  if (obsName == "Lawn") game.Start(CreateLawn(column, row, waitTime), "CreateLawn");
  if (obsName == "Snowman") game.Start(CreateSnowman(column, row, waitTime), "CreateSnowman");
  if (obsName == "BlueBerryJam") game.Start(CreateBlueBerryJam(column, row, waitTime), "CreateBlueBerryJam");
}
