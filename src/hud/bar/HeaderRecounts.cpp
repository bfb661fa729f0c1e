// Objectives of which the board grows more: they are counted there, not by what was cleared.
#include "board/ObstacleBuilder.h"
#include "board/ObstacleTypeManager.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/ObjectiveSlot.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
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

}  // namespace

void Header::CreateObstacle(std::string_view obsName, int column, int row, float waitTime) {
  if (obsName == "Lawn") Start(CreateLawn(column, row, waitTime), "CreateLawn");
  if (obsName == "Snowman") Start(CreateSnowman(column, row, waitTime), "CreateSnowman");
  if (obsName == "BlueBerryJam") Start(CreateBlueBerryJam(column, row, waitTime), "CreateBlueBerryJam");
}

Steps Header::CreateLawn(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  for (int x = column - 1; x <= column + 2; ++x) {
    for (int y = row - 1; y <= row + 2; ++y) GrowOn({x, y}, 2, "BrownLeaves");
  }
  IsLeavesTargetUpdate(false);
}

Steps Header::CreateSnowman(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  for (int x = column - 1; x <= column + 1; ++x) {
    for (int y = row - 1; y <= row + 1; ++y) GrowOn({x, y}, 1, "Snow");
  }
  IsLeavesTargetUpdate(false);
}

Steps Header::CreateBlueBerryJam(int column, int row, float waitTime) {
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

// What is left is what stands on the board; the player sees what is on its way, too.
template <class Matches>
void Header::Recount(int standing, const Matches& matches) {
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    if (!matches(Board().*slot.name)) continue;
    Board().*slot.left = standing;
    if (const Ref<FruitCounter>& counter = this->*slot.counter)
      counter->SetCount(standing + counter->onTheWay);
    return;
  }
}

void Header::IsLeavesTargetUpdate(bool isTopMap) {
  Recount(isTopMap ? Board().GetTopMapContains() : Board().GetMapContainsLeaves(),
          &ObstacleTypeManager::IsIceObstacle);
}

void Header::IsFireTargetUpdate() {
  int fires = 0;
  for (int row = 0; row < Board().Rows; ++row) {
    for (int column = 0; column < Board().Columns; ++column) {
      const Ref<Block> block = Board().GetBlockAtLocation(column, row);
      const Ref<ObstacleCollect> counts = block ? block->Get<ObstacleCollect>() : nullptr;
      fires += counts && counts->ObstacleName == "Fire" && block->Get<Crate>();
    }
  }
  Recount(fires, [](const std::string& name) { return name == "Fire"; });
}

void Header::UpdateTragetNum(std::string_view TragetName) {
  if (TragetName == "ColorCrate")
    Recount(Board().GetMapColorCrateNum(), [](const std::string& name) { return name == "ColorCrate"; });
}

void Header::UpdateLeavesSpreadNumber() {
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (!counter || counter->ObstacleName != "LeavesSpread") continue;
    return counter->OnDrop3(Board().LeavesSpreadNum, Board().*slot.all);
  }
}
