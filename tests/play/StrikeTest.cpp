#include <gtest/gtest.h>

#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/boxes/Eye.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/throwers/RubberDuck.h"
#include "play/Strike.h"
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

void HangCurtain(Cell cell, Cell size) {
  ObstacleBuilder("CurFe", cell.Column, cell.Row)
      .WithTarget("r", 99)
      .WithCurtainSize(size.Column, size.Row)
      .Create();
}

// A fruit stands on what no flyer can harm, or is held by it. Beside it there is better to do.
TEST(Strike, SeeksNothingThatWouldNotTakeItsHit) {
  const struct {
    const char* what;
    void (*arrange)(Board& board);
  } cases[] = {
      {"a duck below the water",
       [](Board& board) {
         board.Put({0, 0}, "RubberDuck");
         board.TheLevel().GetBlockAtLocation(0, 0)->Get<RubberDuck>()->CurType = 1;
       }},
      {"an eye below the ground",
       [](Board& board) {
         board.Put({0, 0}, "Eye1");
         board.TheLevel().GetBlockAtLocation(0, 0)->Get<Eye>()->CurType = 1;
       }},
      {"tall grass", [](Board& board) { board.Put({0, 0}, "Grass1"); }},
      {"a windmill that has had its colour",
       [](Board& board) {
         board.Put({0, 0}, "BigWindmill");
         board.Game().OnHit({.column = 0, .row = 0, .powerup = Hit::kLine, .color2 = "red"});
       }},
      {"a flower that has begun to fly",
       [](Board& board) {
         board.Put({0, 0}, "MulticoloredFlower");
         for (int petal = 0; petal < 5; ++petal) {
           board.Game().OnHit({.column = 0, .row = 0, .powerup = Hit::kLine});
           board.world.Run(0.3);
         }
       }},
      {"a piece behind a curtain",
       [](Board& board) {
         board.Put({0, 0}, -5);
         HangCurtain({0, 0}, {1, 1});
       }},
      {"a chained fruit behind a curtain",
       [](Board& board) {
         board.Piece(0, 1)->Object().SetActive(false);
         board.Put({0, 1}, 9);
         HangCurtain({0, 0}, {1, 2});
       }},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.what);
    Board board("r b", ". #");
    board.Piece(0, 1)->IsFruit = true;
    row.arrange(board);
    board.Ask({"blue"});
    board.TheLevel().BananaLeftAll = 1;
    for (int flyer = 0; flyer < 4; ++flyer)
      EXPECT_EQ(StrikePicker(board.TheLevel(), "red").Pick().object, &board.Piece(1, 1)->Object());
  }
}

// What lies below a fruit, or holds it, gives way to every flyer, also where a match couldn't harm it.
TEST(Strike, HelpsAFruitWithABlast) {
  constexpr int kStrongPad = 2132, kFossil = 2177, kIronBox = 3100;
  for (const int code : {kStrongPad, kFossil, kIronBox}) {
    for (const Strike& kind : {Strike{}, Strike{.IsDarts = true}, Strike{.BirdColor = "BirdYellow"}}) {
      SCOPED_TRACE(testing::Message() << code << (kind.IsDarts ? " dart " : " ") << kind.BirdColor);
      Board board("r", ".");
      board.Piece(0, 1)->IsFruit = true;
      board.Put({0, 0}, code);
      board.TheLevel().BananaLeftAll = 1;
      Strike strike = kind;
      strike.flyer = SceneObject::Make("Flyer");
      board.Game().GetRocketRandom2(strike);
      board.world.Run(1.5);
      EXPECT_EQ(board.Piece(0, 0)->GetHitPoints(), 1);
    }
  }
}

TEST(Strike, FreesAPieceFromItsSpider) {
  const struct {
    const char* what;
    int code;
    bool isFruit;
    const char* objective;
  } cases[] = {{"the spider is sought", -5, false, "Spider"},
               {"the fruit that it holds", -5, true, "Spider"},
               {"the lily pad that it holds", 115, false, "lilipad"}};
  for (const auto& row : cases) {
    Board board(". b");
    board.Ask({row.objective, "Spider"});
    board.Put({0, 0}, row.code);
    board.Put({0, 0}, "WanderingSpider");
    board.Piece(0, 0)->IsFruit = row.isFruit;
    board.TheLevel().BananaLeftAll = row.isFruit;
    board.TheLevel().ObstacleLev = {1, 2};
    board.Game().aaa(SceneObject::Make("Flyer"), false, false);
    board.world.Run(1.5);
    EXPECT_EQ(board.Counted("Spider"), 1) << row.what;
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

TEST(Strike, WhenItsTargetHasBrokenInFlight) {
  const struct {
    const char* what;
    Strike strike;
    const char* after;
  } kCases[] = {
      {"a butterfly hits what has fallen there", {}, "g . b"},
      {"a dart for a fruit stops", {.IsBanana = true, .IsDarts = true}, "g y b"},
      {"so does a bird", {.IsBanana = true, .BirdColor = "BirdYellow"}, "g y b"},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.what);
    Board board("# y #", "g . b");
    board.Put({1, 0}, "Crate");
    Strike strike = row.strike;
    strike.flyer = SceneObject::Make("Flyer");
    strike.target = board.TheLevel().GetBlockAtLocation(1, 0)->Object();
    board.Game().IsRocketGunHit = !strike.BirdColor.empty();
    board.Game().ShowShootingEffect3(strike);
    board.Game().OnHit({.column = 1, .row = 0, .powerup = Hit::kLine});
    board.world.Run(3);
    EXPECT_TRUE(board.Is("# . #", row.after));
    EXPECT_TRUE(board.Game().NotNeedWait());
  }
}

TEST(Strike, EndsItsMarkAlsoWhenTheTargetHasMovedOn) {
  Board board(". . .", "# # #");
  board.Put({0, 1}, "HardRock3");
  const Ref<Crate> rock = board.TheLevel().GetBlockAtLocation(0, 1)->Get<Crate>();
  board.Game().ShowShootingEffect3({.flyer = SceneObject::Make("Flyer"), .target = rock->Object()});
  EXPECT_TRUE(rock->IsButterflyAttack);
  board.TheLevel().SetBlockLocation({}, 0, 1);
  board.TheLevel().SetBlockLocation(rock, 2, 1);
  board.world.Run(1.5);
  EXPECT_EQ(rock->HitLives, 3);
  EXPECT_FALSE(rock->IsButterflyAttack);
}

TEST(Strike, ReachesAnObstacleBesideTheCurtainThatCoversItsAnchor) {
  Board board(". . . .", ". . . .", ". . . .");
  board.Put({1, 0}, "Lawn");
  for (const int row : {0, 1, 2}) board.TheLevel().MapTop.Set(1, row, 20);
  const Ref<Block> lawn = board.TheLevel().BlockMap.Get(2, 0);
  const int lives = lawn->Get<Crate>()->HitLives;
  board.Game().ShowShootingEffect3({.flyer = SceneObject::Make("Flyer"), .target = lawn->Object()});
  board.world.Run(1.5);
  EXPECT_LT(lawn->Get<Crate>()->HitLives, lives);
}

TEST(Strike, SeeksAPenguinAlsoUnderACover) {
  Board board("b r g", "y g p");
  board.Ask({"Penguin"});
  board.Put({2, 0}, "Leaves");
  board.Put({2, 0}, "Clouds1");
  board.TheLevel().PenguinCoverMap.Set(2, 0, {.column = 2, .row = 0, .isSet = 1});
  const Ref<Block> cloud = board.TheLevel().GetBlockAtLocation(2, 0);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(StrikePicker(board.TheLevel()).Pick().object, &cloud->Object());
}

TEST(Token, FliesToThePictureOfACurtainAtItsPace) {
  for (const auto& [distance, seconds] : {std::pair{3.0f, 0.5}, std::pair{10.0f, 0.7}}) {
    Board board(".");
    Curtain& curtain = SceneObject::Make("Curtain").Add<Curtain>();
    curtain.CurtainPic = curtain.Object().AddChild("Picture").Add<engine::Sprite>();
    curtain.CurtainPic->Object().SetPosition({distance, 0});
    SceneObject& token = SceneObject::Make("Token");
    board.Game().Start(board.Game().CollectItemAnim(token, curtain));
    board.world.Run(seconds - 0.03);
    EXPECT_TRUE(token.ActiveSelf()) << distance;
    board.world.Run(0.1);
    EXPECT_FALSE(token.ActiveSelf()) << distance;
    EXPECT_NEAR(token.Position().x, distance, 0.01);
  }
}

}  // namespace
