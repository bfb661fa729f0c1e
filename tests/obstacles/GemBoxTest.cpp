#include "obstacles/boxes/GemBox.h"
#include "support/Board.h"

namespace {

constexpr Board::At kCells[] = {{1, 1}, {1, 2}, {2, 1}, {2, 2}};

void HitAll(const Ref<GemBox>& box) {
  for (const auto& [column, row] : kCells) box->OnHit({.column = column, .row = row});
}

// One in the same moment, unless a gem on top goes: then the whole box waits.
TEST(GemBox, LosesAGemForEachCellThatIsHit) {
  Board board(". . . .", ". . . .", ". . . .", ". . . .");
  const struct {
    const char* item;
    int afterFirst, afterSecond, blows;
  } cases[] = {{"GemBox", 4, 0, 2}, {"GemBox2", 8, 4, 3}, {"GemBox3", 9, 8, 4}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.item);
    board.Ask({"Gem"});
    board.Put({1, 1}, each.item);
    const Ref<GemBox> box = board.TheLevel().BlockMap.Get(2, 2)->Get<GemBox>();
    EXPECT_EQ(board.TheLevel().Map.Get(1, 1), 54);
    HitAll(box);
    HitAll(box);  // too soon
    EXPECT_EQ(box->HitLives, each.afterFirst);
    for (int blow = 2; blow <= each.blows; ++blow) {
      board.world.Run(0.2);
      HitAll(box);
      if (blow == 2) {
        EXPECT_EQ(box->HitLives, each.afterSecond);
      }
    }
    board.world.Run(3);
    EXPECT_FALSE(box);
    EXPECT_FALSE(SceneObject::Find("Gem"));
    EXPECT_EQ(board.Counted("Gem"), 8);
    for (const auto& [column, row] : kCells) EXPECT_EQ(board.TheLevel().Map.Get(column, row), 1);
  }
}

TEST(GemBox, TheShardsOfAGemOnTopFlyAway) {
  Board board(". . .", ". . .", ". . .");
  board.Put({1, 1}, "GemBox3");
  const Ref<GemBox> box = board.TheLevel().BlockMap.Get(1, 1)->Get<GemBox>();
  box->OnHit({.column = 1, .row = 1});
  EXPECT_TRUE(box->GemFlyEffect->ActiveInScene());
  board.world.Run(1);
  EXPECT_FALSE(box->GemFlyEffect->ActiveInScene());
}

}  // namespace
