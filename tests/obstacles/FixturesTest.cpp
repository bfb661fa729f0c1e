#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/ExplorerHead.h"
#include "obstacles/ground/Rope.h"
#include "support/Board.h"
#include "support/Mode.h"

namespace {

void Link(Board& board, const std::vector<std::pair<Cell, int>>& ends) {
  for (const auto& [cell, code] : ends)
    board.Game().AddItem({.name = "Teleporter", .position = cell, .id = code});
  board.TheLevel().InitLevel();
  board.world.Run(0.1);
  board.Run();
}

TEST(Teleporters, FeedTheirReceiversInOrderAlsoWhenACodeStandsTwice) {
  Board board("g # b # . # . # y", "r # y # . # . # p");
  Link(board, {{{0, 0}, 101}, {{2, 0}, 101}, {{4, 1}, 102}, {{6, 1}, 102}, {{8, 0}, 103}});
  EXPECT_TRUE(board.Is(". # . # g # b # y", ". # . # r # y # p"));
}

TEST(Teleporters, LeaveAChainedPieceAndWaitWhileTheGameIsPaused) {
  Board board(". # . # g # .");
  board.Put({0, 0}, 10);
  AnyMode::Set(GameModes::Paused);
  for (int end = 0; end < 4; ++end)
    board.Game().AddItem({.name = "Teleporter", .position = {2 * end, 0}, .id = 201 + end});
  board.TheLevel().InitLevel();
  board.world.Run(0.5);
  EXPECT_FALSE(board.Piece(6, 0));
  AnyMode::Set(GameModes::Play);
  Link(board, {});
  EXPECT_TRUE(board.Piece(0, 0) && board.Piece(6, 0));
}

TEST(Teleporters, SendNoPieceRoundAndRound) {
  Board board(".", ".", "r");
  Link(board, {{{0, 0}, 101}, {{0, 2}, 102}});
  EXPECT_TRUE(board.Is(".", ".", "r"));
}

TEST(Teleporters, ThatNobodySeesLetPiecesFallWhereNothingStandsBetween) {
  Board board({.change = [](LevelData& level) { level.HideSend = true; }}, "y #", "p #", "r b", "g r", "r b");
  Link(board, {{{0, 4}, 101}, {{0, 0}, 102}});
  const Ref<Jewel> first = board.Piece(0, 3), second = board.Piece(0, 4);
  first->row = 4;  // so the upper one looks below itself before the lower one has left
  second->row = 3;
  first->StopBounce();
  second->StopBounce();
  board.Swipe({1, 1}, Left);
  EXPECT_TRUE(board.Is(". #", ". #", ". b", "p g", "y b"));
}

TEST(Teleporters, ThatNobodySeesSendNoPiecePastAnother) {
  Board board({.change = [](LevelData& level) { level.HideSend = true; }}, "y", "p", "g", "#", ".");
  Link(board, {{{0, 4}, 101}, {{0, 0}, 102}});
  EXPECT_TRUE(board.Is(".", "y", "p", "#", "g"));
}

TEST(Teleporters, ThatNobodySeesLetPiecesFallInSightAcrossAGap) {
  const auto startOfItsWay = [](bool isBlocked) {
    Board board({.change = [](LevelData& level) { level.HideSend = true; }}, "y", "#", "#", "#", ".");
    if (isBlocked) board.Put({0, 2}, "Crate");
    const Ref<Jewel> piece = board.Piece(0, 4);
    for (const auto& [row, code] : {std::pair{4, 101}, {0, 102}})
      board.Game().AddItem({.name = "Teleporter", .position = {0, row}, .id = code});
    board.TheLevel().InitLevel();
    for (int frame = 0; frame < 60 && piece->row > 0; ++frame) board.world.Step();
    EXPECT_EQ(piece->row, 0);
    return piece->Object().Position().y;
  };
  EXPECT_GT(startOfItsWay(false), 3);
  EXPECT_LT(startOfItsWay(true), 1);
}

TEST(Ropes, AreKnottedTogetherAndStopSwapsAndFalls) {
  Board board({.change =
                   [](LevelData& level) {
                     level.HorizontalRopes = {
                         {.column = 0, .row = 0}, {.column = 1, .row = 0}, {.column = 2, .row = 0}};
                   }},
              "r g r", "b r .");
  const std::vector<Ref<Rope>>& ropes = board.Game().ropes;
  ASSERT_EQ(ropes.size(), 3u);
  EXPECT_TRUE(ropes[0]->LeftEnd->ActiveSelf() && ropes[0]->RightKnot->ActiveSelf());
  EXPECT_FALSE(ropes[1]->LeftEnd->ActiveSelf() || ropes[1]->RightEnd->ActiveSelf());
  board.Swipe({1, 0}, Up);
  EXPECT_EQ(ropes[1]->_anim->State(), "Rope_L");
  EXPECT_TRUE(board.Is("r g r", "b r ."));
}

TEST(Crocodiles, SpareAParrotAndMayBeMoreThanTheBoardHasColumns) {
  Board board({.change =
                   [](LevelData& level) {
                     for (int i = 0; i < 8; ++i) level.Chrocodiles.push_back({.column = i % 4, .row = i / 4});
                   }},
              ". . . g", "# # # #");
  board.Put({0, 1}, 2178);
  for (int move = 0; move < 2; ++move) {
    board.Game().OnValidSwipe();
    board.Game().CheckProcessMatch();
    board.world.Run(2);
  }
  EXPECT_TRUE(board.Piece(0, 1));
  EXPECT_FALSE(board.Piece(3, 1));
}

TEST(Crocodiles, OneEatsAfterEachMoveAndAFruitComesAgain) {
  Board board({.change =
                   [](LevelData& level) {
                     level.Chrocodiles = {
                         {.column = 0, .row = 0}, {.column = 2, .row = 0}, {.column = 4, .row = 0}};
                   }},
              ". # g # .");
  board.Ask({"green"});
  board.Put({0, 0}, 8);
  board.Put({4, 0}, "Dirt");
  const int fruits = board.TheLevel().BananaLeft;
  for (const int left : {1, 0, 0}) {
    board.Game().OnValidSwipe();
    board.Game().CheckProcessMatch();
    board.world.Run(1.5);
    board.Run();
    EXPECT_EQ(static_cast<bool>(board.Piece(0, 0)) + static_cast<bool>(board.Piece(2, 0)), left);
  }
  EXPECT_TRUE(board.Piece(4, 0));
  EXPECT_EQ(board.TheLevel().BananaLeft, fruits + 1);
  EXPECT_EQ(board.Counted("green"), 0);
}

TEST(Explorer, TalksForTheTimeOfHisLineWithAnyNumberOfPictures) {
  Board board("r");
  ExplorerHead& head = *engine::Instantiate("UI/Play/ExplorerHead")->Get<ExplorerHead>();
  head.Mumble(0);
  EXPECT_EQ(head.spriteRenderer->picture, "obstacles/explorer_talking");
  board.world.Run(1.3);
  EXPECT_EQ(head.spriteRenderer->picture, "obstacles/explorer");
  head.TalkSprites.clear();
  head.Mumble(2);
  board.world.Run(3);
}

}  // namespace
