#include <gtest/gtest.h>

#include "board/PoolManager.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "play/StrikePicker.h"
#include "support/Board.h"

namespace {

// Writes down on which cells it is called.
class Recorder : public Block {
 public:
  static inline std::string heard;

  void OnMove(MoveStep& step) override {
    heard += std::to_string(step.column) + std::to_string(step.row) + " ";
  }

 protected:
  void TakeHit(const Hit&) override { heard += "hit" + std::to_string(column) + std::to_string(row) + " "; }
};

void Record(Board& board, std::initializer_list<Board::At> cells) {
  Recorder::heard.clear();
  for (const auto [column, row] : cells) {
    Recorder& recorder = SceneObject::Make("Recorder").Add<Recorder>();
    recorder.column = column;
    recorder.row = row;
    board.TheLevel().SetBlockLocation(recorder, column, row);
  }
}

TEST(MoveStep, ReachesObstaclesRowByRow) {
  Board board(". . .", ". . .", ". . .");
  Record(board, {{2, 0}, {0, 2}, {1, 0}, {1, 1}});
  board.Game().CheckMoveInfluenceForObstacle();
  EXPECT_EQ(Recorder::heard, "10 20 11 02 ");
}

TEST(Wave, ReachesObstaclesRingByRing) {
  Board board(". . . . . . .", ". . . . . . .", ". . . . . . .");
  Record(board, {{5, 0}, {2, 2}, {3, 0}, {2, 0}});
  board.Game().BigWindwillHit(0, 0);
  board.world.Run(1);
  EXPECT_EQ(Recorder::heard, "hit20 hit30 hit22 hit50 ");
}

struct Case {
  const char* what;
  void (*arrange)(Board& board);
  Board::At expected;
};

TEST(Strike, SeeksWhatTheObjectivesNeed) {
  const Case cases[] = {
      {"a colour that is asked for",
       [](Board& board) {
         board.TheLevel().ObstacleName1 = "pink";
         board.TheLevel().ObstacleNum = 3;
       },
       {2, 0}},
      {"a special piece when nothing is asked for",
       [](Board& board) { board.TheLevel().ObstacleNum = 0; },
       {1, 1}},
      {"what lies under a fruit's way",
       [](Board& board) {
         board.TheLevel().BananaLeftAll = 1;
         board.Piece(0, 1)->IsFruit = true;
       },
       {0, 0}},
      {"never what another flyer seeks",
       [](Board& board) {
         board.Piece(1, 1)->IsButterflyAttack = board.Piece(0, 0)->IsButterflyAttack = true;
       },
       {-1, -1}},
  };
  for (const Case& row : cases) {
    Board board("b r| g", "y g p");
    row.arrange(board);
    const StrikePicker::Target target = StrikePicker(board.TheLevel()).Pick();
    ASSERT_TRUE(target.object) << row.what;
    const Ref<Jewel> piece = target.object->Get<Jewel>();
    if (row.expected.column < 0) {
      EXPECT_FALSE(piece->IsButterflyAttack) << row.what;
    } else {
      EXPECT_EQ(piece, board.Piece(row.expected.column, row.expected.row)) << row.what;
    }
  }
}

TEST(Strike, AFlyerHitsItsTargetAndTheBoardGoesOn) {
  Board board("b r g", "y g p");
  board.TheLevel().ObstacleName1 = "pink";
  board.TheLevel().ObstacleNum = 1;
  SceneObject& flyer = SceneObject::Make("Flyer");
  board.Game().aaa(flyer, false, true);
  EXPECT_TRUE(board.Piece(2, 0)->IsButterflyAttack);
  board.Run();
  EXPECT_TRUE(board.Is("b . .", "y r ."));  // a dart takes along what stands beside its target
}

}  // namespace
