#include "app/Rooms.h"
#include "play/Pilot.h"
#include "support/Board.h"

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

}  // namespace
