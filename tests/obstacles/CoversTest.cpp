#include "board/Covers.h"
#include "board/ObstacleBuilder.h"
#include "obstacles/Crate.h"
#include "obstacles/covers/CloudObstacle.h"
#include "obstacles/covers/Curtain.h"
#include "support/Board.h"

namespace {

int CoverAt(const Board& board, int column, int row) { return board.TheLevel().MapTop.Get(column, row); }

void Hang(const char* name, Cell cell, Cell size, const char* target = "", int count = 0) {
  ObstacleBuilder(name, cell.Column, cell.Row)
      .WithTarget(target, count)
      .WithCurtainSize(size.Column, size.Row)
      .Create();
}

TEST(Curtain, OpensForItsColourAndGivesBackWhatLayBelow) {
  for (const std::string name : {"Curtain23", "CurFe"}) {
    SCOPED_TRACE(name);
    Board board("g r g b y", "r b r y b");
    board.Ask({"Curtain", "CurFe", "red"});
    board.Put({3, 0}, "Clouds2");
    board.Put({4, 0}, "Reinforce2");
    Hang(name.c_str(), {3, 0}, {2, 3}, "r", 3);
    EXPECT_EQ(CoverAt(board, 3, 0), 20);
    EXPECT_EQ(CoverAt(board, 4, 0), 22);
    board.Hit({3, 1}, {.powerup = Hit::kLine});
    EXPECT_TRUE(board.Piece(3, 1));

    board.Swipe({.column = 1, .row = 0}, Up);
    const GameManager& game = board.Game();
    ASSERT_TRUE(board.world.RunUntil([&] { return game.turnHolds == 0 && game.NotNeedWait(); }, 5));
    EXPECT_EQ(board.Counted("red"), 3);
    EXPECT_EQ(board.Counted(name == "CurFe" ? "CurFe" : "Curtain"), 1);
    EXPECT_FALSE(SceneObject::FindFirst<Curtain>());
    EXPECT_EQ(CoverAt(board, 3, 0), cover::kClouds2);
    EXPECT_EQ(CoverAt(board, 4, 0), 2);
    EXPECT_EQ(CoverAt(board, 3, 1), 0);
    EXPECT_EQ(board.TheLevel().GetBlockAtLocation(3, 0)->Get<Crate>()->HitLives, 2);
  }
}

TEST(Curtain, TheFirstOneIsFedFirstAndAReporterStays) {
  Board board(". . .");
  Hang("CurFe", {0, 0}, {1, 99}, "Crate", 1);  // far past the edge
  Hang("CurFe", {1, 0}, {1, 1}, "Crate", 2);
  board.Put({2, 0}, "Crate");
  SceneObject& crate = board.TheLevel().GetBlockAtLocation(2, 0)->Object();
  for (int i = 0; i < 2; ++i) ReportCleared(crate, "Crate");
  board.world.Run(5);
  EXPECT_TRUE(crate.ActiveSelf());
  EXPECT_EQ(CoverAt(board, 0, 0), 0);
  EXPECT_EQ(SceneObject::FindFirst<Curtain>()->ShowNum, 1);
}

TEST(WindowBlind, RollsUpARowForEachBlastButNotForAMatchBesideIt) {
  Board board(". . . . .", "g r g b y", "r b r y b");
  board.Ask({"WindowBlind"});
  Hang("WindowBlind", {3, 0}, {2, 3});
  board.Swipe({.column = 1, .row = 0}, Up);
  for (int free = 0; free < 3; ++free) {
    for (int row = 0; row < 3; ++row) EXPECT_EQ(CoverAt(board, 4, row), row < free ? 0 : cover::kBlind);
    board.Game().OnHit({.column = 3, .row = 2, .powerup = Hit::kLine});
    board.Hit({4, 2}, {.powerup = Hit::kLine});  // in the same moment
  }
  EXPECT_EQ(board.Counted("WindowBlind"), 2 * 3);
  EXPECT_FALSE(SceneObject::FindFirst<Block>());
}

// Three in a row below a cover wait for it, and go once it has gone.
TEST(Covers, KeepTheirPiecesOutOfMatches) {
  const struct {
    const char *item, *objective;
    bool minds;  // a match beside it
  } cases[] = {{"Clouds1", "Clouds", true}, {"BlueBerryJam", "BlueBerryJam", true}, {"Tile", "Tile", false}};
  for (const auto& [item, objective, minds] : cases) {
    SCOPED_TRACE(item);
    Board board("g r g . . .", "r b r y y y");
    board.Ask({objective, "yellow"});
    board.Put({3, 0}, item);
    board.Game().CheckProcessMatch();
    board.world.Run(1);
    EXPECT_EQ(board.Counted("yellow"), 0);
    board.Swipe({.column = 1, .row = 0}, Up);
    EXPECT_EQ(board.Counted(objective), minds);
    if (!minds) board.Hit({3, 0}, {.is_effect_hit = true});
    board.world.Run(2);
    EXPECT_EQ(board.Counted(objective), 1);
    EXPECT_EQ(board.Counted("yellow"), 3);
  }
}

TEST(Clouds, DripOnlyWhileTheyAreDarkestAndLeaveNothingBehind) {
  Board board(".");
  board.Put({0, 0}, "Clouds3");
  board.world.Run(0.1);
  const Ref<CloudObstacle> weather = SceneObject::FindFirst<CloudObstacle>();
  const Ref<SceneObject> drizzle = weather->activeIdleEffect;
  weather->PlayIdleEffect();
  EXPECT_TRUE(drizzle && weather->activeIdleEffect == drizzle);
  board.Hit({0, 0});
  EXPECT_FALSE(drizzle);
  board.Hit({0, 0});
  board.Game().OnHit({.column = 0, .row = 0});
  const Ref<SceneObject> mist = weather->activeBreakEffect;
  EXPECT_TRUE(mist);
  board.world.Run(2.1);
  EXPECT_FALSE(mist);
}

TEST(Clouds, MayGrumbleAsSoonAsTheyHang) {
  Board board(". . . . . . . .");
  for (int column = 0; column < 8; ++column) board.Put({column, 0}, "Clouds2");
  board.world.Run(0.1);
  EXPECT_TRUE(SceneObject::Find("CloudsIdle(Clone)"));
}

TEST(Covers, FromTheMapOfCellsLeaveAnOpenCell) {
  for (const int code : {870, 873, 961}) {
    Board board(".");
    board.TheLevel().Map.Set(0, 0, code);
    board.Put({0, 0}, code);
    EXPECT_GT(CoverAt(board, 0, 0), 0) << code;
    EXPECT_EQ(board.TheLevel().Map.Get(0, 0), 1) << code;
  }
}

TEST(Covers, OfBothMapsAreBuiltSideBySide) {
  Board board({.change =
                   [](LevelData& level) {
                     level.Map.Set(0, 0, 870);
                     level.Map.Set(1, 0, 20);
                     level.MapTop.Set(1, 0, 2);
                   }},
              ". .");
  board.Game().GameHeaderObj = SceneObject::Make("NoBar");
  board.Game().Start(board.Game().Spawn(true, true));
  EXPECT_TRUE(board.TheLevel().BlockMapTop.Get(0, 0));
  EXPECT_TRUE(board.TheLevel().BlockMapTop.Get(1, 0));
  EXPECT_EQ(board.TheLevel().Map.Get(1, 0), 20);
}

TEST(Covers, ShelterTheirPieceFromASecondBlastButATileDoesNot) {
  for (const std::string item : {"Reinforce1", "Clouds1", "BlueBerryJam", "Tile"}) {
    Board board("g");
    const Ref<Jewel> piece = board.Piece(0, 0);
    board.Put({0, 0}, item);
    piece->OnHit({.is_effect_hit = true});
    EXPECT_FALSE(piece->IsDestroyed) << item;
    piece->OnHit({.is_effect_hit = true});
    board.Run();
    EXPECT_EQ(!board.Piece(0, 0), item == "Tile") << item;
  }
}

}  // namespace
