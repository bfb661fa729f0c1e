#include "board/ObstacleBuilder.h"
#include "engine/scene/Clock.h"
#include "support/Board.h"

TEST(Swap, SlidesBackWithoutAMatch) {
  Board board("r g r", "b g b");
  const Ref<Jewel> dragged = board.Piece(0, 0), other = board.Piece(0, 1);
  const double begun = engine::clock().Now();
  board.Swipe({0, 0}, Up);
  EXPECT_LT(engine::clock().Now() - begun, 0.5);
  EXPECT_TRUE(board.Is("r g r", "b g b"));
  EXPECT_EQ(dragged->Object().Position(), engine::Vec3(0, 0));
  EXPECT_EQ(other->Object().Position(), engine::Vec3(0, 1));
}

// A jewel that goes in the middle of its swap frees the other one.
TEST(Swap, LetsGoWhenOneIsLost) {
  for (const bool isDragged : {true, false}) {
    Board board("r g r", "b g b");
    const Ref<Jewel> dragged = board.Piece(0, 0), other = board.Piece(1, 0);
    board.Game().SwipeJewels(dragged, other);
    board.world.Run(0.1);
    (isDragged ? dragged : other)->Object().SetActive(false);
    board.Run();
    const Ref<Jewel> left = isDragged ? other : dragged;
    EXPECT_TRUE(left->AllowMove && !left->IsSwipe);
    EXPECT_EQ(left->Object().Position(), engine::Vec3(static_cast<float>(left->column), 0));
  }
}

TEST(Swap, WaitsForAnOrbThatCannotBeHitYet) {
  Board board("@ g r g");
  board.Piece(0, 0)->SetHitCoolDown();
  board.Swipe({0, 0}, Right);
  EXPECT_TRUE(board.Is(". . r ."));
}

// It would make a line each time.
TEST(Swap, LeavesAloneWhatIsHeld) {
  for (const char* holder : {"Chain", "Clouds1", "BlueBerryJam"}) {
    Board board("r g r r");
    board.Game().AddItem({.name = holder, .position = {0, 0}, .id = 10});
    board.world.Run(0.5);
    board.Swipe({0, 0}, Right);
    EXPECT_TRUE(board.Is("r g r r")) << holder;
  }
}

TEST(Swap, IntoAFreeCellDoesNotCrossARope) {
  Board board({.change = [](LevelData& level) { level.VerticalRopes = {{.column = 0, .row = 0}}; }},
              "r . r r");
  board.Game().SwipeJewelsPos(board.Piece(0, 0), {.column = 1, .row = 0});
  board.Run();
  EXPECT_TRUE(board.Is("r . r r"));
}
