#include <gtest/gtest.h>

#include "obstacles/Crate.h"
#include "obstacles/crates/Boulder.h"
#include "support/Board.h"

namespace {

// A large box in the lower left corner, with that end.
Ref<Block> PutBoulder(Board& board, Boulder*& boulder) {
  board.Put({0, 0}, "GemBox");
  const Ref<Block> box = board.TheLevel().BlockMap.Get(0, 0);
  boulder = &box->Object().Add<Boulder>();
  return box;
}

TEST(Boulder, FreesItsCellsAndLeavesAReplacement) {
  Board board(". . r", ". . r");
  Boulder* boulder = nullptr;
  const Ref<Block> box = PutBoulder(board, boulder);
  boulder->Replacement = "Crate";
  boulder->BoulderDestroy(0, 0);
  board.world.Step();
  EXPECT_FALSE(box);
  for (const auto& [column, row] : {std::pair(0, 0), {1, 0}, {0, 1}, {1, 1}}) {
    const Ref<Block> crate = board.TheLevel().BlockMap.Get(column, row);
    EXPECT_TRUE(crate && crate->Get<Crate>()->CountsFor("Crate"));
  }
}

TEST(Boulder, AWaveRollsFromRingToRingBeforeItGoes) {
  for (const bool machine : {false, true}) {
    Board board(". . . . . .", ". . . . . .");
    board.Ask({"Crate"});
    Boulder* boulder = nullptr;
    const Ref<Block> box = PutBoulder(board, boulder);
    for (const int column : {2, 3, 5}) board.Put({column, 0}, "Crate");
    boulder->IsBigWindwill = !machine;
    boulder->isBombMachine = machine;
    boulder->BoulderDestroy(0, 0);
    const auto crates = [&] { return 3 - board.Counted("Crate"); };
    board.world.Run(1.9);
    EXPECT_EQ(crates(), 3);
    EXPECT_TRUE(box);
    board.world.Run(machine ? 0.25 : 0.15);
    EXPECT_EQ(crates(), 2);
    board.world.Run(3);
    EXPECT_EQ(crates(), machine ? 2 : 0);  // a machine reaches two cells far
    EXPECT_FALSE(box);
    EXPECT_FALSE(board.TheLevel().BlockMap.Get(1, 1));
  }
}

}  // namespace
