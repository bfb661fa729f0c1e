#include "board/PoolManager.h"
#include "obstacles/throwers/DuckItems.h"
#include "obstacles/throwers/Ejection.h"
#include "obstacles/throwers/Feather.h"
#include "obstacles/throwers/GrassBall.h"
#include "obstacles/throwers/RubberDuck.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

constexpr int kFruit = 8, kDoll = 963, kLilipad = 115;

// Those that are shown, wherever they stand.
std::vector<Ref<Jewel>> Shown(Pieces pool) {
  std::vector<Ref<Jewel>> pieces = PoolManager::current->GetPieces(pool);
  std::erase_if(pieces, [](const Ref<Jewel>& piece) { return !piece || !piece->IsActive; });
  return pieces;
}

int CountOf(Pieces pool) { return static_cast<int>(Shown(pool).size()); }

void Throw(Board& board, std::vector<int> codes) {
  std::vector<Ref<DuckItems>> items;
  for (const int code : codes) items.push_back(DuckItems::Make(code, board.Game().Object()));
  Eject(items, Targets::Spread);
}

void Strike(Board& board, Board::At cell, int times, double pause = 0.5) {
  for (int hit = 0; hit < times; ++hit) {
    board.world.Run(pause);
    const Ref<Block> block = board.TheLevel().BlockMap.Get(cell.column, cell.row);
    ASSERT_TRUE(block) << "at hit " << hit;
    block->OnHit({});
  }
}

void Move(Board& board) {
  board.Game().CheckMoveInfluenceForObstacle();
  board.world.Run(0.1);
  board.Run();
}

TEST(Ejection, GivesEachItemACellOfItsOwnAndHoldsTheBoardUntilTheLastIsDown) {
  Board board("r # g # b # .");
  Throw(board, {kDoll, kDoll, kDoll, kDoll});
  board.Game().CheckProcessMatch();
  board.world.Run(0.6);
  EXPECT_FALSE(board.Game().IsLanded);
  board.world.Run(0.5);
  EXPECT_TRUE(board.Rests());
  EXPECT_EQ(CountOf(Pieces::jewels), 0);
  for (const int column : {0, 2, 4, 6}) EXPECT_EQ(board.Piece(column, 0)->pool, Pieces::SilverDolls);
  EXPECT_EQ(board.TheLevel().Map.Get(6, 0), 1);
}

TEST(Ejection, WithoutAPlaceWaitsAndLetsTheGameGoOn) {
  Board board("# @ .");
  board.Put({2, 0}, "Crate");
  Throw(board, {kDoll});
  board.world.Run(12);
  EXPECT_TRUE(board.Rests());
  EXPECT_EQ(board.TheLevel().Map.Get(0, 0), 0);
  board.Hit({2, 0}, {.powerup = Hit::kLine});
  board.world.Run(1.5);
  EXPECT_EQ(board.Piece(2, 0)->pool, Pieces::SilverDolls);
}

TEST(Ejection, BreaksAShellOnItsCellAndLeavesAFruitAlone) {
  for (const int code : {kLilipad, kFruit}) {
    Board board("r # .", "# # #");
    Throw(board, {kDoll});
    board.Piece(0, 1)->DestroySelf();
    board.Game().CreateCell(code, 0, 1, "");
    board.Run();
    EXPECT_EQ(CountOf(Pieces::lilipads), 0);
    EXPECT_EQ(CountOf(Pieces::fruits), code == kFruit);
    EXPECT_EQ(board.Piece(code == kFruit ? 2 : 0, 1)->pool, Pieces::SilverDolls);
  }
}

TEST(Ejection, SparesJewelsOfTheColourThatItThrows) {
  Board board("r # r # g # r");
  Throw(board, {-5});
  board.Run();
  EXPECT_TRUE(board.Is("r # r # r # r"));
}

TEST(Ejection, LetsGoWhenTheLevelIsLeft) {
  Board board("r # .");
  Throw(board, {kDoll, kDoll});
  board.world.Run(0.3);
  board.Restart();
  board.Run();
  EXPECT_TRUE(board.Is("r # ."));
}

TEST(LotteryMachine, ThrowsItsPrizesWithTheFifthHit) {
  Board board({.change = [](LevelData& level) { level.Lottery = "4,oops:99999:3:3"; }}, ". . # # #",
              ". . r g b");
  board.Put({0, 0}, 867);
  EXPECT_EQ(support::TakeErrors().size(), 2u);
  Strike(board, {1, 1}, 5);
  board.Run();
  std::vector<Special> prizes;
  for (const int column : {2, 3, 4}) prizes.push_back(board.SpecialAt(column, 0));
  EXPECT_EQ(prizes, (std::vector{Special::Orb, Special::Bomb, Special::Bomb}));
  EXPECT_EQ(board.TheLevel().Map.Get(0, 0), 1);
}

TEST(LotteryMachine, OfFruitsThrowsThemToTheTop) {
  Board board("# # # r g b", ". . # g b r", ". . # b r g");
  board.Put({0, 0}, 868);
  Strike(board, {0, 0}, 5);
  board.Run();
  for (const int column : {3, 4, 5}) EXPECT_TRUE(board.Piece(column, 2)->IsFruit);
}

TEST(Trophy, TurnsFourJewelsWithEveryThirdHit) {
  Board board(". g # b # r # y # p");
  board.Put({0, 0}, "TrophyRed");
  Strike(board, {0, 0}, 2);
  board.Run();
  EXPECT_EQ(board.Piece(1, 0)->color, "green");
  Strike(board, {0, 0}, 2, 0.25);  // the second comes during the volley
  board.Run();
  for (const int column : {1, 3, 5, 7, 9}) EXPECT_EQ(board.Piece(column, 0)->color, "red");
  Strike(board, {0, 0}, 3);  // nothing is left to aim at
  board.Run();
}

TEST(Trophy, WaitsForTheNextMoveAfterAFewVolleys) {
  Board board(". # g");
  board.Put({0, 0}, "TrophyDarts");
  Strike(board, {0, 0}, 30);
  board.Run();
  const Ref<Block> trophy = board.TheLevel().BlockMap.Get(0, 0);
  EXPECT_FALSE(trophy->WouldTake({}));
  Move(board);
  EXPECT_TRUE(trophy->WouldTake({}));
}

TEST(Trophy, OfThePufferfishAlsoHitsWhatStandsBesideIt) {
  Board board("r . . # b");
  board.Put({1, 0}, "TrophyPufferfish");
  board.Put({2, 0}, "Crate");
  board.TheLevel().Map.Set(1, 0, 408);
  Strike(board, {1, 0}, 3);
  board.Run();
  EXPECT_FALSE(board.TheLevel().BlockMap.Get(2, 0));
  EXPECT_TRUE(board.Piece(4, 0)->IsRandom);
  EXPECT_EQ(board.Piece(4, 0)->Object().tag, "blue");
}

TEST(DollShelf, BreaksOnceAndItsDollsCountUnderTheirOwnNames) {
  Board board(". . . # r g b", ". . . # g b r", ". . . # b r g");
  board.Ask({"SilverDoll", "GoldenDoll", "lilipad"});
  board.Put({0, 0}, 965);
  board.world.Run(0.2);
  Strike(board, {2, 2}, 9, 0.3);
  board.world.RunUntil([&] { return !board.TheLevel().BlockMap.Get(0, 0); }, 1);
  board.Put({0, 0}, "Crate");
  board.Run();
  EXPECT_TRUE(board.TheLevel().BlockMap.Get(0, 0));
  for (const Pieces pool : {Pieces::SilverDolls, Pieces::GoldenDolls}) {
    for (const Ref<Jewel>& doll : Shown(pool)) doll->OnHit({});
  }
  board.Run();
  EXPECT_EQ(board.Counted("SilverDoll"), 8);
  EXPECT_EQ(board.Counted("GoldenDoll"), 1);
  EXPECT_EQ(board.Counted("lilipad"), 0);
}

TEST(IceLocker, ThrowsFourColasOfTwoHitsEach) {
  Board board(". . # # # # # #", ". . r g b y # .");
  board.Ask({"ColdCola"});
  board.Put({0, 0}, 968);
  board.Put({7, 0}, 969);
  Strike(board, {0, 0}, 4);
  board.Run();
  EXPECT_EQ(CountOf(Pieces::ColdColas), 5);
  for (const int counted : {0, 5}) {
    for (const Ref<Jewel>& cola : Shown(Pieces::ColdColas)) cola->OnHit({});
    board.Run();
    EXPECT_EQ(board.Counted("ColdCola"), counted);
  }
}

TEST(GrassBall, SowsWhatIsLeftOfTheStockAndWithers) {
  Board board({.change = [](LevelData& level) { level.GrassBallTotalNum = 5; }}, ". . r g b y r g");
  board.Put({0, 0}, "GrassBall");
  board.Put({1, 0}, "GrassBall");
  const Ref<GrassBall> other = board.TheLevel().BlockMap.Get(1, 0)->Get<GrassBall>();
  for (const int sown : {3, 5, 5}) {
    Strike(board, {0, 0}, 4);
    board.Run();
    board.world.Run(0.1);
    int leaves = 0;
    for (int column = 2; column < 8; ++column)
      leaves += static_cast<bool>(board.TheLevel().GetLeavesAtLocation(column, 0));
    EXPECT_EQ(leaves, sown);
    EXPECT_EQ(other->isEnd, sown == 5);
  }
  for (int column = 2; column < 8; ++column) EXPECT_EQ(board.TheLevel().Map.Get(column, 0), 1);
}

TEST(GrassBall, StaysFreshWhenAThrowThatFoundNoCellGivesItsLeavesBack) {
  for (double between = 0; between < 1.2; between += 0.1) {
    Board board({.change = [](LevelData& level) { level.GrassBallTotalNum = 6; }}, ". . r g b");
    for (const int column : {0, 1}) {
      board.Put({column, 0}, "GrassBall");
      Strike(board, {column, 0}, 3);
    }
    Strike(board, {0, 0}, 1);
    Strike(board, {1, 0}, 1, between);
    board.Run();
    board.world.Run(0.5);
    EXPECT_EQ(board.Game().GrassBallTotalNumLeft(), 3) << between;
    for (const int column : {0, 1})
      EXPECT_FALSE(board.TheLevel().BlockMap.Get(column, 0)->Get<GrassBall>()->isEnd) << between;
  }
}

TEST(GrassBall, GetsALeafBackWhoseCellWasTakenOnTheWay) {
  Board board({.change = [](LevelData& level) { level.GrassBallTotalNum = 6; }}, ". r g b");
  board.Put({0, 0}, "GrassBall");
  Strike(board, {0, 0}, 4);
  board.world.Run(0.4);  // three leaves are in the air
  board.Put({2, 0}, "Leaves");
  board.Run();
  EXPECT_EQ(board.Game().GrassBallTotalNumLeft(), 4);
}

TEST(Pillow, BurstsOnceAndCountsTheFeathersThatFindNoJewel) {
  Board board(". . # # #", ". . r # g");
  board.Ask({"Feather", "FeatherPillow"});
  board.Put({0, 0}, 2179);
  Strike(board, {0, 0}, 4, 0.32);
  board.Run();
  EXPECT_EQ(board.Counted("FeatherPillow"), 1);
  EXPECT_EQ(board.Counted("Feather"), 2);
  EXPECT_EQ(board.Piece(2, 0)->FeatherPref->featherColor, "red");
  EXPECT_EQ(CountOf(Pieces::Feathers), 2);
}

TEST(Feather, HopsAfterAMoveAndLeavesItsJewelWithTheSecondHit) {
  Board board(". g . b");
  board.Ask({"Feather", "lilipad"});
  board.Game().CreateCell(2180, 0, 0, "red");
  board.Game().CreateCell(2180, 2, 0, "yellow");
  board.Game().CheckProcessMatch();
  board.Run();
  const Ref<Jewel> first = board.Piece(0, 0), second = board.Piece(2, 0);
  Move(board);
  ASSERT_EQ(board.Piece(1, 0), first);
  ASSERT_EQ(board.Piece(3, 0), second);
  for (int hit = 0; hit < 2; ++hit) {
    first->OnHit({});
    second->OnHit({});
    board.Run();
  }
  EXPECT_TRUE(board.Is("r g y b"));
  EXPECT_EQ(CountOf(Pieces::jewels), 4);
  EXPECT_EQ(board.Counted("Feather"), 2);
  EXPECT_EQ(board.Counted("lilipad"), 0);
}

TEST(Ducks, KeepToTheLevelsCapAndComeUpForAsLongAsSomeAreWanted) {
  Board board({.change = [](LevelData& level) { level.DuckMaxNum = 2, level.DuckType = "3"; }},
              ". . . . # r");
  board.Ask({"RubberDuck"}, 6);
  std::vector<Ref<RubberDuck>> ducks;
  for (int column = 0; column < 4; ++column) {
    board.Put({column, 0}, 601);
    ducks.push_back(board.TheLevel().BlockMap.Get(column, 0)->Get<RubberDuck>());
  }
  for (int move = 0; move < 60 && board.TheLevel().Left("RubberDuck") > 0; ++move) {
    Move(board);
    const int before = board.Counted("RubberDuck");
    const auto up = std::ranges::count_if(ducks, [](const Ref<RubberDuck>& duck) { return duck->CanHit(); });
    ASSERT_LE(up, 2);
    for (int hit = 0; hit < 8; ++hit) ducks[hit % 4]->OnHit({});
    ASSERT_EQ(board.Counted("RubberDuck"), before + up);
    board.Run();
  }
  EXPECT_EQ(board.Counted("RubberDuck"), 6);
  EXPECT_EQ(board.SpecialAt(5, 0), Special::Bomb);
}

}  // namespace
