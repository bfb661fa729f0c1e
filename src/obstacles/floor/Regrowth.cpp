#include "obstacles/floor/Regrowth.h"

#include <map>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/Leaves.h"
#include "play/GameManager.h"

namespace {

Level& Board() { return *GameManager::current->level; }

// Each spill that is under way holds its objective open by one, or the level would be won just before it.
struct Spills {
  std::map<std::string, int> coming;
};

// Thinner leaves give way to new ones, and don't count. What counts for another objective stays.
void GrowOn(Cell cell, int weakerThan, const char* item) {
  Level& level = Board();
  const auto [column, row] = cell;
  const Ref<Leaves> old = level.GetLeavesAtLocation(column, row);
  const bool givesWay = level.CheckLeavesHitLiveAtLocation(column, row, weakerThan) &&
                        old->iceColor == Leaves::IceColor::None && !old->isSnow;
  if (!givesWay && !level.CanLeavesAtLocation(column, row)) return;
  if (old) old->Object().Destroy();
  GameManager::current->AddItem(
      {.name = item, .position = cell, .id = level.getLevelMapCodeAtLocation(column, row)});
}

void CreateLawn(Cell cell) { GrowOn(cell, 2, "BrownLeaves"); }
void CreateSnowman(Cell cell) { GrowOn(cell, 1, "Snow"); }

void CreateBlueBerryJam(Cell cell) {
  if (Board().GetBlueBerryJamAtLocationNull(cell.Column, cell.Row))
    GameManager::current->AddItem({.name = "BlueBerryJam", .position = cell});
  if (const Ref<EleBlueBerryJam> jam = Board().GetBlueBerryJamLocation(cell.Column, cell.Row))
    jam->SetShowAnim();
}

struct Source {
  std::string_view name;
  const char* objective;
  int side;  // of what spills it, in cells
  void (*cover)(Cell cell);
};
constexpr Source kSources[] = {{"Lawn", "Leaves", 2, CreateLawn},
                               {"Snowman", "Snow", 1, CreateSnowman},
                               {"BlueBerryJam", "BlueBerryJam", 1, CreateBlueBerryJam}};

int Standing(std::string_view objective) {
  const Level& level = Board();
  if (objective == "BlueBerryJam") return level.GetTopMapContains();
  int layers = 0;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const Ref<Leaves> leaves = level.GetLeavesAtLocation(column, row);
      const Ref<ObstacleCollect> counts = leaves ? leaves->Get<ObstacleCollect>() : nullptr;
      const auto* crate = dynamic_cast<const Crate*>(level.BlockMap.Get(column, row).get());
      layers += (counts && counts->ObstacleName == objective) ||
                (objective == "Leaves" && crate && crate->LeavesLevel > 0);
    }
  }
  return layers;
}

void IsLeavesTargetUpdate(const char* objective) {
  Recount(objective, Standing(objective) + Board().State<Spills>().coming[objective]);
}

Steps Spill(Source source, Cell from, float waitTime) {
  ++Board().State<Spills>().coming[source.objective];
  Board().SetLeft(source.objective, Board().Left(source.objective) + 1);
  GameManager::current->SetIsFly(true, waitTime + 0.1f);
  co_await Seconds(waitTime);
  for (int x = from.Column - 1; x <= from.Column + source.side; ++x) {
    for (int y = from.Row - 1; y <= from.Row + source.side; ++y) source.cover({x, y});
  }
  --Board().State<Spills>().coming[source.objective];
  IsLeavesTargetUpdate(source.objective);
}

}  // namespace

void CreateObstacle(std::string_view obsName, int column, int row, float waitTime) {
  for (const Source& source : kSources) {
    if (source.name == obsName) GameManager::current->Start(Spill(source, {column, row}, waitTime), "Spill");
  }
}
