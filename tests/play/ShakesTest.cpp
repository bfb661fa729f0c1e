#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "support/Board.h"

namespace {

bool Shakes() {
  engine::world().Run(0.1);
  return engine::Camera::main->Object().shake != engine::Vec2{};
}

TEST(Shakes, ComeOnceInTwoSecondsAndLeaveTheCameraToTheOrb) {
  const Board board("r g", "g r");
  GameManager& game = *GameManager::current;
  engine::world().Run(2.1);
  game.ShakeByTweenEffect(0.3f, 20);
  EXPECT_TRUE(Shakes());
  engine::world().Run(1);
  game.ShakeByTweenEffect(0.3f, 20);
  EXPECT_FALSE(Shakes()) << "too soon";

  game.ShakeByTweenEffect2(0.3f, 20, 0.2f, 0.2f, 0.3f, 20, 0.2f, 0.2f);
  EXPECT_TRUE(Shakes()) << "the orb need not wait";
  engine::world().Run(3);
  game.ShakeByTweenEffect(0.3f, 20);
  EXPECT_FALSE(Shakes()) << "the orb hasn't let go of the camera";
}

}  // namespace
