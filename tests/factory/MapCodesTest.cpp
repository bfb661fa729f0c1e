#include <gtest/gtest.h>

#include <string>

#include "obstacles/Crate.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

// One free cell, on which every code is tried. The map says the code before, as it does when a board is built.
class MapCodes : public testing::Test {
 protected:
  void Create(int code, bool initial = true) {
    level.Map.Set(0, 0, code);
    board.Game().CreateItem(code, 0, 0, initial, true);
  }

  void Clear() {
    level.MapTop.Set(0, 0, 0);
    while (const Ref<Jewel> piece = board.Piece(0, 0)) piece->Object().SetActive(false);
    while (const Ref<Block> block = level.GetBlockAtLocation(0, 0)) block->Object().DestroyNow();
  }

  // The codes with which the cell gets a piece: "-8..-3 1..19".
  std::string CodesOfPieces(bool initial) {
    std::string codes;
    int first = 0, last = -100;
    const auto close = [&] {
      if (last < first) return;
      codes += (codes.empty() ? "" : " ") + std::to_string(first);
      if (last > first) codes += ".." + std::to_string(last);
    };
    for (int code = -30; code < 10100; ++code) {
      Create(code, initial);
      level.MapTop.Set(0, 0, 0);
      const Ref<Jewel> piece = board.Piece(0, 0);
      if (piece && code != last + 1) {
        close();
        first = code;
      }
      if (piece) last = code;
      if (piece && !initial) {
        EXPECT_TRUE(piece->pool == Pieces::jewels && piece->PowerUp == Jewel::kPlain) << code;
        EXPECT_EQ(level.Map.Get(0, 0), code);
      }
      Clear();
    }
    close();
    return codes;
  }

  Board board{"."};
  Level& level = board.TheLevel();
};

TEST_F(MapCodes, PiecesComeWithTheirCodesOnly) {
  const std::string pieces =
      "-19..-13 -8..-3 1..19 115..116 1000..1030 2000..2157 2177..2178 2180 3000..3299 10000..10068";
  EXPECT_EQ(CodesOfPieces(false), pieces);
  EXPECT_EQ(CodesOfPieces(true), pieces);
  support::TakeErrors();  // of pieces that have no template yet
}

}  // namespace
