#include <string>
#include <vector>

#include "board/PoolManager.h"
#include "factory/PlacePiece.h"
#include "pieces/effects/JewelForwardShakeControl.h"
#include "play/Pilot.h"
#include "support/Board.h"

namespace {

constexpr int kSide = 9, kMiddle = 4;

// A full board on which no match stands, with two specials side by side in the middle.
std::vector<std::string> FullBoard(const char* left, const char* right) {
  std::vector<std::string> rows(kSide);
  for (int row = 0; row < kSide; ++row) {
    for (int column = 0; column < kSide; ++column) {
      std::string word(1, "rgbpy"[(column + 2 * row) % 5]);
      if (row == kMiddle && column == kMiddle) word = left;
      if (row == kMiddle && column == kMiddle + 1) word = right;
      rows[row] += word + ' ';
    }
  }
  return rows;
}

int CountPieces() {
  int pieces = 0;
  for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels())
    pieces += jewel && jewel->IsActive && !jewel->IsDestroyed;
  return pieces;
}

}  // namespace

TEST(Pair, HoldsTheBoardWhileItShakes) {
  Board board("r- g|");
  board.Game().SwipeJewels(board.Piece(0, 0), board.Piece(1, 0));
  board.world.Run(0.3);
  board.Game().CheckProcessMatch();  // as an obstacle does that has just ended its show
  board.world.Run(0.05);
  ASSERT_TRUE(board.Piece(0, 0));
  EXPECT_FALSE(board.Game().IsLanded);
}

TEST(Pair, StaysInSightUntilItsBlast) {
  for (const auto& [left, right] : {std::pair("r-", "g-"), {"r*", "g*"}}) {
    const std::vector<std::string> rows = FullBoard(left, right);
    Board board(std::vector<std::string_view>(rows.begin(), rows.end()), {});
    board.Game().SwipeJewels(board.Piece(kMiddle + 1, kMiddle), board.Piece(kMiddle, kMiddle));
    const auto isSeen = [] { return bool(SceneObject::FindFirst<JewelForwardShakeControl>()); };
    ASSERT_TRUE(board.world.RunUntil(isSeen, 1));
    ASSERT_TRUE(board.world.RunUntil([&] { return !isSeen(); }, 2));
    EXPECT_FALSE(PoolManager::current->JewelLockIds.empty()) << left;
  }
}

TEST(Pair, ClearsFromTheMiddle) {
  struct Case {
    const char *left, *right;
    int cells;
  };
  for (const Case pair : {Case{"r-", "g-", 17},
                          {"r|", "g-", 17},
                          {"r*", "g*", 49},
                          {"r*", "g-", 45},
                          {"r|", "g*", 45},
                          {"@", "@", 81}}) {
    const std::vector<std::string> rows = FullBoard(pair.left, pair.right);
    Board board(std::vector<std::string_view>(rows.begin(), rows.end()), {});
    board.Game().SwipeJewels(board.Piece(kMiddle + 1, kMiddle), board.Piece(kMiddle, kMiddle));
    const auto& blasts = PoolManager::current->JewelLockIds;
    EXPECT_TRUE(board.world.RunUntil([&] { return !blasts.empty(); }, 5));
    EXPECT_TRUE(board.world.RunUntil([&] { return blasts.empty(); }, 10));  // nothing has fallen yet
    EXPECT_EQ(kSide * kSide - CountPieces(), pair.cells) << pair.left << " and " << pair.right;
    board.Run();
  }
}

TEST(Pair, KeepsItsMiddleWhenItReachesAnOrb) {
  std::vector<std::string> rows = FullBoard("r*", "r-");
  rows[kMiddle][0] = '@';
  Board board(std::vector<std::string_view>(rows.begin(), rows.end()), {});
  const Ref<Jewel> below = board.Piece(kMiddle, 0), aside = board.Piece(0, 0);
  board.Game().SwipeJewels(board.Piece(kMiddle + 1, kMiddle), board.Piece(kMiddle, kMiddle));
  EXPECT_TRUE(board.world.RunUntil([&] { return below->IsDestroyed || aside->IsDestroyed; }, 5));
  EXPECT_FALSE(aside->IsDestroyed);
}

TEST(Pair, SendsNoRocketBesideTheBoard) {
  Board board("r- g*");
  board.Game().SwipeJewels(board.Piece(1, 0), board.Piece(0, 0));
  board.Run();
  const auto& beams = board.Game().BarEffectTempList;
  EXPECT_EQ(beams.size(), 4u) << "two rows and two columns";
  for (const Look<SceneObject>& beam : beams) EXPECT_GE(std::min(beam->Position().x, beam->Position().y), 0);
}

TEST(Pair, StaysOnItsCellsWhenJamComesOverIt) {
  for (const char* pair : {"r- g|", "r* g*", "@ g"}) {
    Board board(pair);
    board.Game().SwipeJewels(board.Piece(0, 0), board.Piece(1, 0));
    board.world.Run(0.05);
    for (const int column : {0, 1}) board.Put({column, 0}, "BlueBerryJam");
    board.Run();
    EXPECT_EQ(Pilot::FindFault(board.Game()), "") << pair;
    for (const int column : {0, 1}) {
      const Jewel& piece = *board.Piece(column, 0);
      EXPECT_EQ(piece.IsLineOrBomb(), piece.Gold->ActiveSelf() || piece.HorizontalSilver->ActiveSelf() ||
                                          piece.VerticalSilver->ActiveSelf())
          << pair;
    }
  }
}

TEST(Pair, KeepsTheOneWhenTheOtherIsTaken) {
  for (const char* pair : {"r- g|", "r* g*"}) {
    Board board(pair);
    const Ref<Jewel> dragged = board.Piece(0, 0), other = board.Piece(1, 0);
    board.Game().SwipeJewels(dragged, other);
    ASSERT_TRUE(board.world.RunUntil([&] { return dragged->column == 1 && !dragged->IsSwipe; }, 1));
    RemovePiece(*dragged);  // as a blaze does
    board.Run();
    EXPECT_EQ(Pilot::FindFault(board.Game()), "") << pair;
    EXPECT_TRUE(other->Gold->ActiveSelf() || other->HorizontalSilver->ActiveSelf() ||
                other->VerticalSilver->ActiveSelf())
        << pair;
  }
}
