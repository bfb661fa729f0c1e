#include <set>

#include "board/PoolManager.h"
#include "obstacles/Crate.h"
#include "spare/ColorCrate.h"
#include "support/Board.h"

namespace {

Ref<Block> At(const Board& board, int column, int row) {
  return board.TheLevel().GetBlockAtLocation(column, row);
}

// Its cells from the top down, as "xx x." and so on.
std::string CellsOfSnake(const Board& board) {
  std::string cells;
  for (int row = 2; row >= 0; --row) {
    for (int column = 0; column < 2; ++column) cells += At(board, column, row) ? 'x' : '.';
    if (row > 0) cells += ' ';
  }
  return cells;
}

TEST(Snake, CountsEachRingAndGivesUpItsCellsFromTheTop) {
  constexpr const char* kCells[] = {".. .. ..", ".. .. x.", ".. .. x.", ".. .. xx", ".. .. xx",
                                    ".. .. xx", ".. x. xx", ".. x. xx", ".. xx xx", ".. xx xx",
                                    ".. xx xx", "xx xx xx", "xx xx xx"};
  for (int rings = 1; rings <= 12; ++rings) {
    SCOPED_TRACE(rings);
    Board board(". .", ". .", ". .");
    board.Ask({"Snake"});
    board.Put({0, 0}, rings == 12 ? 36 : 420 + rings);
    for (int left = rings; left > 0; --left) {
      ASSERT_EQ(CellsOfSnake(board), kCells[left]);
      const Ref<Block> snake = At(board, 0, 0);
      snake->OnHit({});
      snake->OnHit({});  // too soon
      board.world.Run(0.5);
    }
    EXPECT_EQ(CellsOfSnake(board), kCells[0]);
    EXPECT_EQ(board.Counted("Snake"), rings);
  }
}

TEST(Snake, AShortOneLeavesItsNeighboursAlone) {
  Board board(". #", ". .");
  board.Put({1, 1}, "Crate");
  board.Put({0, 0}, "Snake_7");
  EXPECT_TRUE(At(board, 1, 1)->Get<Crate>());
}

TEST(Flower, WantsEachColourOnce) {
  Board board(".");
  board.Ask({"Flower"});
  board.Put({0, 0}, "MulticoloredFlower");
  for (const char* color : {"red", "red", "blue", "white", "pink", "green"})
    At(board, 0, 0)->OnHit({.neighborHit = true, .color2 = color});
  board.world.Run(1);
  EXPECT_EQ(board.Counted("Flower"), 0);
  At(board, 0, 0)->OnHit({.neighborHit = true, .color2 = "yellow"});
  board.world.Run(1);
  EXPECT_EQ(board.Counted("Flower"), 1);
}

TEST(Flower, HasNoPetalOfAColourThatNeverFalls) {
  Board board(".");
  PoolManager::current->ColorsDrop = {"pink", "green"};
  board.Ask({"Flower"});
  board.Put({0, 0}, "MulticoloredFlower");
  for (const char* color : {"green", "pink"}) At(board, 0, 0)->OnHit({.neighborHit = true, .color2 = color});
  board.world.Run(1);
  EXPECT_EQ(board.Counted("Flower"), 1);
}

// A forced hit ends it although four colours are missing, and each of these would do so again.
TEST(Flower, TakesNoMoreHitsWhileItGoes) {
  Board board(".");
  board.Ask({"Flower"});
  board.Put({0, 0}, "MulticoloredFlower");
  const Ref<Crate> flower = At(board, 0, 0)->Get<Crate>();
  for (int hit = 0; hit < 3; ++hit) {
    flower->OnHit({.powerup = Hit::kForced});
    board.world.Run(0.1);
  }
  EXPECT_EQ(flower->CurHitColor.size(), 1u);
  board.world.Run(2);
  EXPECT_EQ(board.Counted("Flower"), 1);
}

TEST(Boulder, FallsApartIntoRocksThatStillHoldAPenguin) {
  Board board(". .", ". .");
  board.Ask({"Penguin", "HardRock"});
  board.Put({0, 0}, "HardBoulder");
  board.Put({0, 0}, "PenguinS_2x2");
  for (int hit = 0; hit < 2; ++hit) board.Hit({1, 1}, {.powerup = Hit::kLine});
  EXPECT_TRUE(board.Is("44 44", "44 44"));
  EXPECT_EQ(board.Counted("Penguin") + board.Counted("HardRock"), 0);
}

TEST(Mystery, IsOneOfThePlainObstacles) {
  Board board(".");
  std::set<int> codes;
  for (int i = 0; i < 200; ++i) {
    board.Put({0, 0}, "Mystery");
    codes.insert(board.TheLevel().Map.Get(0, 0));
    At(board, 0, 0)->Object().DestroyNow();
  }
  EXPECT_EQ(codes, std::set({20, 30, 33, 40, 41, 44, 45, 46, 49}));
}

TEST(ColorCrate, KeepsItsPictureForAColourThatHasNone) {
  Board board(".");
  SceneObject& object = SceneObject::Make("Crate");
  ColorCrate& crate = object.Add<ColorCrate>();
  crate.spriteRenderer = object.Add<engine::Sprite>();
  crate.crateSprites[1] = "obstacles/colour_crate";
  crate.SetColor("red");
  crate.SetColor("orange");
  EXPECT_EQ(object.tag, "orange");
  EXPECT_EQ(crate.spriteRenderer->picture, "obstacles/colour_crate");
}

}  // namespace
