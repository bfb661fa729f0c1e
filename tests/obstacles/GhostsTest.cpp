#include "obstacles/fire/Fire.h"
#include "obstacles/ghosts/PurpleGhost.h"
#include "support/Board.h"
#include "support/Moves.h"

namespace {

Ref<Ghost> Haunt(Board& board, Board::At cell, const char* name) {
  board.Put(cell, name);
  return board.TheLevel().GetGhostAtLocation(cell.column, cell.row);
}

TEST(Ghosts, GoAfterTheHitsThatHarmThem) {
  const struct {
    const char *name, *objective;
    std::vector<int> powers;  // of `Hit::By`; the last one is its end
  } cases[] = {{"HairBall", "HairBall", {0}},
               {"HairBall2", "HairBall", {3, 0}},
               {"WanderingSpider", "Spider", {0, 3, 10, 1}},
               {"WanderingSpiderHard", "Spider", {2, 1}},
               {"BlackGhostSytheBlaze", "BlackGhost", {0, 3, 4, 5, 1, 2, 1}},
               {"BlackGhost", "BlackGhost", {10}},
               {"PurpleGhost", "PurpleGhost", {0, 10, 1, 1, 2}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    Board board("r");
    board.Ask({each.objective});
    const Ref<Ghost> ghost = Haunt(board, {0, 0}, each.name);
    for (const int power : each.powers) {
      ASSERT_TRUE(board.TheLevel().IsCellLocked(0, 0));
      ghost->OnHit(power);
      ghost->IsButterflyAttack = true;
      ghost->OnHit(power);                     // too soon
      EXPECT_FALSE(ghost->IsButterflyAttack);  // the next flyer may pick it
      board.world.Run(0.5);
    }
    EXPECT_FALSE(ghost);
    EXPECT_FALSE(board.TheLevel().IsCellLocked(0, 0));
    EXPECT_EQ(board.Counted(each.objective), 1);
  }
}

// As when the match below it sets off a line.
TEST(Ghosts, AHarmlessHitIsNoShelterFromTheNext) {
  for (const char* name : {"WanderingSpider", "BlackGhostSytheBlaze", "PurpleGhost"}) {
    Board board("r");
    const Ref<Ghost> ghost = Haunt(board, {0, 0}, name);
    const int points = ghost->HitPoints;
    ghost->OnHit(Hit::kMatch);
    ghost->OnHit(Hit::kLine);
    EXPECT_TRUE(ghost->isDestroyed || ghost->HitPoints < points) << name;
  }
}

TEST(Ghosts, AHairBallTurnsBackOnlyAtADeadEnd) {
  Board board("r g b");
  const Ref<Ghost> ball = Haunt(board, {0, 0}, "HairBall");
  for (const int column : {1, 2, 1, 0}) {
    PassMoves(board, 1);
    EXPECT_EQ(board.TheLevel().GetGhostAtLocation(column, 0), ball);
    EXPECT_EQ(ball->Object().Position().x, column);
  }
}

TEST(Ghosts, ThePieceThatOneLeavesFallsAtOnce) {
  Board board(".", ".", ".");
  Haunt(board, {0, 1}, "HairBall");
  board.Put({0, 1}, -5);
  board.Put({0, 2}, -4);
  board.Run();
  ASSERT_TRUE(board.Is("g", "r", "."));
  BeginMove(board);
  board.world.Run(0.4);
  EXPECT_TRUE(board.Is("g", ".", "r"));
}

TEST(Ghosts, ASpiderWalksOverItsWebsAndLeavesHalfOfThePiecesFree) {
  Board board("r g b r g b");
  const Ref<Ghost> spider = Haunt(board, {0, 0}, "WanderingSpider");
  PassMoves(board, 10);
  EXPECT_EQ(spider->column, 0);
  for (int column = 0; column < 6; ++column)
    EXPECT_EQ(board.TheLevel().getLevelMapCodeAtLocation(column, 0) == 15, column < 3) << column;
}

TEST(Ghosts, ABlackOneDriftsOffItsRowAndColumn) {
  Board board("r g*", "b y");
  const Ref<Ghost> ghost = Haunt(board, {0, 0}, "BlackGhost");
  PassMoves(board, 30);  // from there it has no way: column 0 is the edge
  EXPECT_EQ(board.TheLevel().GetGhostAtLocation(1, 1), ghost);
  EXPECT_FALSE(board.TheLevel().IsCellLocked(0, 0));
  EXPECT_EQ(board.SpecialAt(1, 1), Special::Bomb);
}

TEST(Ghosts, ABlackOneMaySettleOnTheLastPieceThatFalls) {
  Board board("r p", "g r", "b y");
  const Ref<Ghost> ghost = Haunt(board, {0, 2}, "BlackGhost");
  while (ghost->column == 0) {
    BeginMove(board);
    board.world.Run(0.1);
  }
  const Ref<Jewel> piece = board.Piece(1, ghost->row);
  while (piece->IsActive) {
    piece->Object().SetPosition({1, 5});
    piece->IsLanded = false;
    board.Game().OnJewelMove();
    board.world.Step();
  }
  board.world.Run(1);
  EXPECT_TRUE(board.Piece(1, ghost->row)->IsButterfly);
  EXPECT_TRUE(board.Rests());
}

TEST(Ghosts, APurpleOneThrowsFireUnlessItIsHit) {
  Board board("r .", "b y");
  board.Put({1, 1}, 8);
  board.Ask({"Fire"}, 0);
  const int fruits = board.TheLevel().BananaLeft;
  const Ref<PurpleGhost> ghost = Haunt(board, {0, 0}, "PurpleGhostInferno")->Get<PurpleGhost>();
  ghost->MaxNum = 1;  // it stays
  const auto provoke = [&] {
    while (!ghost->isThrowingFlame) {
      BeginMove(board);
      board.world.Run(0.5);
    }
  };
  provoke();
  ghost->OnHit(Hit::kLine);
  board.world.Run(3);
  EXPECT_EQ(ghost->HitPoints, 2);
  EXPECT_TRUE(board.Piece(1, 1));

  provoke();
  board.world.Run(3);
  ASSERT_FALSE(board.Piece(1, 1));
  EXPECT_EQ(board.TheLevel().GetBlockAtLocation(1, 1)->Get<Fire>()->flame, Flame::Inferno);
  EXPECT_EQ(board.TheLevel().BananaLeft, fruits + 1);
  EXPECT_EQ(board.TheLevel().Left("Fire"), 1);
}

}  // namespace
