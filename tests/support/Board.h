#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "board/Level.h"
#include "core/Actions.h"
#include "engine/World.h"
#include "obstacles/Block.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

// The directions of a swap.
using enum Actions;

enum class Special { None, Line, Bomb, Orb, Laser, BigBomb };

// A small board for a test, drawn as text. Real pieces, pools and the real controller play on it:
//
//   Board board("r r g r",
//               "b g r b");
//   board.Swipe({.column = 2, .row = 0}, Up);  // row 0 is the bottom
//   EXPECT_TRUE(board.Is(".  .  r- .",
//                        "b  g  g  b"));
//
// r g b p y are jewels; `r-` `r|` `r*` a lying line, a standing line, a bomb; @ an orb; . a free cell that
// is empty; # no cell; ~ a hole. The drawing knows nothing else: `Put` places it, by its name or code.
//
// The text stands at the lower left of a larger board without cells. So nothing new falls in, and the outcome
// is exact, unless the test asks for refill.
class Board {
 public:
  struct At {
    int column, row;
  };
  struct Options {
    bool refill = false;  // new pieces enter at the top
    std::uint64_t seed = 1;
    bool savesPower = false;
    void (*change)(LevelData& level) = nullptr;  // what else the level is like
  };

  template <class... Rows>
  explicit Board(std::string_view top, Rows... rows)
      : Board(std::vector<std::string_view>{top, rows...}, Options{}) {}
  template <class... Rows>
  Board(Options options, std::string_view top, Rows... rows)
      : Board(std::vector<std::string_view>{top, rows...}, options) {}
  Board(const std::vector<std::string_view>& rows, const Options& options);
  ~Board();

  // --- What happens ---
  void Restart();                          // the level begins anew
  void Swipe(At from, Actions direction);  // and waits until the board rests
  void Hit(At cell, CellHit hit = {});     // the same
  void Run();  // until the board rests; if it never does, the test fails and names what still moves
  void Put(At cell, std::string_view name);  // an obstacle
  void Put(At cell, int code);               // or whatever the item factory makes of a code
  void Ask(const std::vector<std::string>& objectives, int count = 999);  // in place of those it has

  // --- How it is now ---
  int Counted(std::string_view objective) const;  // since the level asks for it
  std::string Text() const;
  Ref<Jewel> Piece(int column, int row) const;
  Special SpecialAt(int column, int row) const;
  bool Rests() const;

  // Compares, and prints both boards if they differ.
  template <class... Rows>
  testing::AssertionResult Is(std::string_view top, Rows... rows) const {
    return IsBoard(std::vector<std::string_view>{top, rows...});
  }
  testing::AssertionResult IsBoard(const std::vector<std::string_view>& rows) const;

  // --- For the eye ---
  void Save(const std::string& file) const;  // as a picture
  void Show(double seconds);                 // in a window, while it plays on

  GameManager& Game() const { return *GameManager::current; }
  Level& TheLevel() const { return *Game().level; }

  engine::World world;

 private:
  std::vector<std::vector<std::string>> _words;  // as it was drawn
  int _columns = 0;
  int _rows = 0;
};
