// The last move of a level is made, and what wins it is still on its way.
#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/ObstacleBuilder.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "obstacles/Crate.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr int kNumber = 9903, kSide = 7;
constexpr int kParrot = 2178;

GameManager& Game() { return *GameManager::current; }

// A few pieces in the lower left corner; three red ones match when the third and the fourth change places.
struct Plan {
  std::vector<std::vector<int>> rows;  // as map codes, the top one first
  std::string objective;
  int count = 1;
  std::vector<DropLocation> drops{};
};
constexpr int b = -3, r = -5, p = -6, y = -7;

struct LastMove {
  explicit LastMove(const Plan& plan) {
    LevelData level;
    level.LevelNumber = kNumber;
    level.MaxMoves = 1;
    level.Columns = level.Rows = kSide;
    level.Map = level.MapTop = level.MapDown = level.MapPath = Grid<int>(kSide, kSide);
    for (int row = 0; row < static_cast<int>(plan.rows.size()); ++row) {
      const std::vector<int>& codes = plan.rows[plan.rows.size() - 1 - row];
      for (int column = 0; column < static_cast<int>(codes.size()); ++column)
        level.Map.Set(column, row, codes[column]);
    }
    level.ObstacleName = {plan.objective, std::to_string(plan.count)};
    level.AllDrop = plan.drops;
    LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [level](int) { return level; }});
    LevelFactory::CurrentLevel = kNumber;
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Game().TakesGestures(); }));
  }
  void Swap() { Game().SwipeJewels(Game().level->GetJewel(2, 0), Game().level->GetJewel(3, 0)); }
  GameModes End() {
    world.RunUntil([] { return Game().GameMode != GameModes::Play; }, 20);
    return Game().GameMode;
  }

  engine::World world{{.seed = 3, .templates = AddRooms}};
};

Ref<Crate> Flower() { return Game().level->GetBlockAtLocation(2, 1)->Get<Crate>(); }

TEST(Arrival, WhatIsOnItsWayStillWins) {
  const struct {
    const char* what;
    Plan plan;
    std::function<void()> prepare;
  } kCases[] = {
      {"a curtain's last token",
       {.rows = {{r, r, b, r, 0, 0, y}}, .objective = "Curtain", .drops = {{5, 0, "Curtain23:r:3"}}},
       {}},
      {"an iron curtain's",
       {.rows = {{r, r, b, r, 0, 0, y}}, .objective = "CurFe", .drops = {{6, 0, "CurFe_1x1:r:3"}}},
       {}},
      {"a flower in full bloom",
       {.rows = {{0, 0, y}, {r, r, b, r}}, .objective = "Flower"},
       [] {
         Game().level->GetJewel(2, 1)->Object().SetActive(false);
         Game().AddItem({.name = "MulticoloredFlower", .position = {2, 1}});
         Flower()->CurHitColor = {"blue", "green", "pink", "yellow"};
         Flower()->HitLives = 1;
       }},
      {"a climbing parrot",
       {.rows = {{0, 0, 0, 0, 0, p}, {0, 0, 0, 0, p, kParrot, p}, {r, r, b, r, 0, y}},
        .objective = "pink",
        .count = 3},
       {}},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.what);
    LastMove last(row.plan);
    if (row.prepare) row.prepare();
    last.Swap();
    EXPECT_EQ(last.End(), GameModes::LevelCleared);
  }
}

}  // namespace
