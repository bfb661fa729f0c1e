#include "board/ObstacleBuilder.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Board.h"

namespace {

constexpr const char* kTop = "r r g r";
constexpr const char* kBottom = "b g r b";

TEST(Hint, IsShownToWhoWaitsAndWantsIt) {
  struct Case {
    int openedLevel;
    bool wanted;
    double waits;
    bool shown;
  };
  for (const Case& c : {Case{1, true, 2.9, false},
                        {1, true, 3.1, true},
                        {2, true, 4.9, false},
                        {2, true, 5.1, true},
                        {2, false, 20, false}}) {
    Board board(kTop, kBottom);
    GameData::instance()->openedLevel = c.openedLevel;
    Configure::instance()->hint_tips = c.wanted;
    board.Game().SetAllowHint(false);  // a move has just ended
    board.world.Step();
    board.Game().SetAllowHint(true);
    board.world.Run(c.waits);
    EXPECT_EQ(board.Game().TempHint.length() > 0, c.shown) << c.waits << " s in level " << c.openedLevel;
    EXPECT_EQ(board.Game().HintHandObj->ActiveInScene(), c.shown);
  }
}

TEST(Hint, IsSoughtAnewWhenItsPiecesAreGone) {
  Board board(kTop, kBottom);
  GameData::instance()->openedLevel = 2;
  Configure::instance()->hint_tips = 1;
  board.Run();
  board.world.Run(5.1);
  ASSERT_GT(board.Game().TempHint.length(), 0);
  const Ref<Jewel> gone = board.Game().TempHint.jewels[0];
  gone->Object().SetActive(false);
  board.world.Run(5.1);
  for (const Ref<Jewel>& jewel : board.Game().TempHint.jewels) EXPECT_NE(jewel, gone);
}

TEST(Hint, IsSoughtAnewWhenABoosterHasChangedItsPieces) {
  Board board("r r g", "b y r");
  Configure::instance()->hint_tips = 1;
  board.world.Run(5.1);
  ASSERT_EQ(board.Game().TempHint.length(), 4);
  board.Game().processBooster(board.Piece(0, 1), "SilverBooster");
  board.world.Run(5.1);
  EXPECT_EQ(board.Game().TempHint.length(), 1);  // a tap on the line, as the swap makes no match any more
}

TEST(Hint, EndsWithAClickOnASpecial) {
  Board board("r r g r", "b g r b-");
  Configure::instance()->hint_tips = 1;
  board.world.Run(5.1);
  ASSERT_TRUE(board.Game().HintHandObj->ActiveInScene());
  board.Game().MakeMove({.jewels = {board.Piece(3, 0)}});
  EXPECT_FALSE(board.Game().HintHandObj->ActiveInScene());
}

TEST(Hint, KnowsThatAChainedPieceMatches) {
  Board board("r r g r");
  board.Game().AddItem({.name = "Chain", .position = {0, 0}, .id = 10});
  ASSERT_TRUE(board.Piece(0, 0)->IsLocked());
  const Match hint = board.TheLevel().GetHintList();
  ASSERT_GT(hint.length(), 0);
  EXPECT_EQ(hint.jewels[0], board.Piece(3, 0));
}

}  // namespace
