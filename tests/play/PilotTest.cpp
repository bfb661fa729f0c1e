#include <string>
#include <tuple>

#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/scene/Scenes.h"
#include "play/Pilot.h"
#include "support/Board.h"
#include "support/WindowSize.h"

namespace {

Pilot::Result Play(int level, std::uint64_t seed) {
  engine::World world({.seed = seed, .templates = AddRooms});
  return Pilot(world).Play(level);
}

// Crates, gems, and fruit from droppers.
TEST(Pilot, PlaysLevelsToTheirEndAndAlwaysTheSameWay) {
  for (const int level : {1, 4, 12, 17}) {
    for (std::uint64_t seed = 1; seed <= 3; ++seed) {
      const Pilot::Result result = Play(level, seed);
      EXPECT_TRUE(result.end == Pilot::End::Won || result.end == Pilot::End::Lost)
          << "level " << level << ", seed " << seed << ": " << result.trouble;
      EXPECT_EQ(result.end == Pilot::End::Won, result.objectives == 0);
      if (seed == 1) EXPECT_EQ(result.frames, Play(level, seed).frames);
    }
  }
}

// The camera, the bars and all flights between them are elsewhere in a wide window, and everything takes as
// long.
TEST(Pilot, PlaysTheSameInAnyWindow) {
  for (const int level : {5, 17, 104, 900}) {
    const Pilot::Result upright = Play(level, 1);
    engine::World world({.seed = 1, .templates = AddRooms});
    ResizeWindow(2560, 1080);
    const Pilot::Result wide = Pilot(world).Play(level);
    EXPECT_EQ(std::tuple(upright.moves, upright.score, upright.frames),
              std::tuple(wide.moves, wide.score, wide.frames));
  }
}

// Groups of tortoises leave by an event.
TEST(Pilot, PlaysTheSameAfterAnotherLevel) {
  const Pilot::Result first = Play(65, 12);
  engine::World world({.seed = 12, .templates = AddRooms});
  engine::scenes().Load("PlayNew");
  world.Run(6);
  engine::random() = engine::RandomStreams(12);
  const Pilot::Result next = Pilot(world).Play(65);
  EXPECT_EQ(std::pair(first.score, first.frames), std::pair(next.score, next.frames));
}

// Behind a gap stand four buttons on one thread, or a tortoise that keeps its group waiting.
TEST(Pilot, NoticesTheLastGroupInACorner) {
  for (const auto& [goal, kind, step, size] :
       {std::tuple("ButtonBlack", 501, 10, 4), {"Tortoise", 613, 0, 1}}) {
    LevelData record;
    record.LevelNumber = 1;
    record.Columns = record.Rows = 8;
    record.MaxMoves = 40;
    record.ObstacleName = {goal, std::to_string(6 + size)};
    record.Map = record.MapTop = record.MapDown = record.MapPath = Grid<int>(8, 8);
    for (int column = 2; column < 8; ++column) {
      for (int row = 1; row < 8; ++row) record.Map.Set(column, row, 1);
      record.Map.Set(column, 0, kind + step * column);
    }
    for (int row = 0; row < size; ++row) record.Map.Set(0, row, kind);

    engine::World world({.seed = 1, .templates = AddRooms});
    LevelFactory::Add({.first = 1, .last = 1, .GetLevel = [&](int) { return record; }});
    const Pilot::Result result = Pilot(world).PlayToDecision(1);
    EXPECT_GT(result.lingering, 5) << goal << ": " << result.trouble;
  }
}

}  // namespace
