#include <string>
#include <utility>
#include <vector>

#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/riders/Butterfly.h"
#include "obstacles/riders/Fossil.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

// A hit that a cell has felt.
struct Felt {
  int column, row;
  int powerup;
  bool isEffect = false;  // of a blast, not of a match

  bool operator==(const Felt&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Felt& felt) {
  return out << "(" << felt.column << ", " << felt.row << ") by " << felt.powerup
             << (felt.isEffect ? "!" : "");
}

// Lies under a piece and tells who was hit, in order.
class Recorder : public Leaves {
 public:
  std::vector<Felt>* hits = nullptr;
  void OnHit(const Ref<Jewel>&, int powerup, bool isEffect) override {
    hits->push_back({column, row, powerup, isEffect});
  }
};

struct RecordingBoard : Board {
  explicit RecordingBoard(const std::vector<std::string_view>& rows, const Options& options = {})
      : Board(rows, options) {
    for (int column = 0; column < TheLevel().Columns; ++column) {
      for (int row = 0; row < TheLevel().Rows; ++row) {
        if (TheLevel().getLevelMapCodeAtLocation(column, row) != 1) continue;
        Recorder& recorder = SceneObject::Make("Recorder").Add<Recorder>();
        recorder.column = column;
        recorder.row = row;
        recorder.hits = &hits;
        TheLevel().SetLeavesLocation(recorder, column, row);
      }
    }
  }

  std::vector<Felt> hits;
};

// 9 x 9 jewels without a match; the middle one, and the one to its right, are given.
std::vector<std::string> FullBoard(const std::string& middle, const std::string& right = "") {
  std::vector<std::string> rows;
  for (int row = 8; row >= 0; --row) {
    std::string line;
    for (int column = 0; column < 9; ++column) {
      const char color = "rgbpy"[(column + 2 * row) % 5];
      const std::string& special = row != 4 ? "" : column == 4 ? middle : column == 5 ? right : "";
      line += (special.empty() ? std::string(1, color) : special) + " ";
    }
    rows.push_back(line);
  }
  return rows;
}
std::vector<std::string_view> Views(const std::vector<std::string>& rows) {
  return {rows.begin(), rows.end()};
}

}  // namespace

TEST(Blast, ReachesSoManyCellsOfAFullBoard) {
  struct Case {
    const char* what;
    std::string middle, right;  // swapped, if there are two
    std::size_t cells;
  };
  const Case cases[] = {
      {"line", "r-", "", 9},
      {"bomb", "r*", "", 25},
      {"two lines", "r-", "g-", 17},
      {"two bombs", "r*", "g*", 49},
      {"line and bomb", "r-", "g*", 45},
      {"two orbs", "@", "@", 81},
  };
  for (const Case& blast : cases) {
    const std::vector<std::string> rows = FullBoard(blast.middle, blast.right);
    Board board(Views(rows), {});
    if (blast.right.empty()) {
      board.Hit({4, 4});
    } else {
      board.Swipe({4, 4}, Right);
    }
    int left = 0;
    for (int column = 0; column < 9; ++column) {
      for (int row = 0; row < 9; ++row) left += board.Piece(column, row) ? 1 : 0;
    }
    EXPECT_EQ(81 - left, static_cast<int>(blast.cells)) << blast.what << '\n' << board.Text();
  }
}

TEST(Blast, GoesFromCellToCell) {
  struct Case {
    const char* what;
    std::vector<std::string_view> rows;
    Board::At hit;
    std::vector<Felt> felt;
  };
  const Case cases[] = {
      {"a line, outwards, also over gaps",
       {"b . r- g p"},
       {2, 0},
       {{2, 0, 1}, {1, 0, 1}, {3, 0, 0, true}, {0, 0, 0, true}, {4, 0, 0, true}}},
      {"a standing line, downwards first",
       {"b", "r|", "g"},
       {0, 1},
       {{0, 1, 1}, {0, 0, 0, true}, {0, 2, 0, true}}},
      {"a chain",
       {"b r- g|", "p y b"},
       {1, 1},
       {{1, 1, 1}, {0, 1, 0, true}, {2, 1, 1, true}, {2, 0, 0, true}}},
  };
  for (const Case& blast : cases) {
    RecordingBoard board(blast.rows);
    board.Hit(blast.hit);
    EXPECT_EQ(board.hits, blast.felt) << blast.what;
  }
}

TEST(Blast, LineAtTheEdgeReachesTheOtherEnd) {
  Board board("r- g b p g b p");
  board.Hit({0, 0});
  EXPECT_TRUE(board.Is(". . . . . . ."));
}

TEST(Blast, LineEndsAtAHardLilyPad) {
  Board board("b g p r- g b p");
  board.Piece(2, 0)->IsLilipadHard = true;
  board.Hit({3, 0});
  EXPECT_TRUE(board.Is("b g . . . . ."));
}

// Three rows and three columns, without the two cells behind the pad.
TEST(Blast, OfALineAndABombHitsEachCellOnceAndEndsAtAHardLilyPad) {
  const std::vector<std::string> rows = FullBoard("r-", "g*");
  RecordingBoard board(Views(rows));
  board.Piece(2, 4)->IsLilipadHard = true;
  board.Swipe({4, 4}, Right);
  EXPECT_EQ(board.hits.size(), 45u - 2);
}

// A special in the match that makes another one goes off first, and then becomes that one.
TEST(Blast, MayLeaveAnotherSpecialBehind) {
  for (const auto& [powerup, after] : {std::pair{Jewel::kBomb, ". . r* . ."}, {Jewel::kOrb, ". . @ . ."}}) {
    Board board("b g r- g b");
    board.Piece(2, 0)->OnHit({.powerup = powerup, .dontDestory = true});
    board.Run();
    EXPECT_TRUE(board.Is(after));
  }
}

TEST(Orb, StrikesTheColorOfItsPartner) {
  RecordingBoard board({"r g b r", "b @ r g", "r g b p"});
  board.Piece(1, 1)->OnHit({.target = board.Piece(2, 1)});
  board.Run();
  EXPECT_TRUE(board.Is(". . . .", ". g b g", "b g b p"));
}

TEST(Orb, StrikesASecondColorFromTheTenthWinInARowOn) {
  for (const auto& [wins, after] : {std::pair{9, ". g . g ."}, {10, ". . . . ."}}) {
    Board board("r g @ g r");
    Configure::instance()->s5_ab_winbuff_ten = 1;
    GameData::instance()->winbuffCoin = wins;
    board.Piece(2, 0)->OnHit({.target = board.Piece(0, 0)});
    board.Run();
    EXPECT_TRUE(board.Is(after)) << wins;
  }
}

TEST(Orb, TearsTheLeavesBelowItAlsoWhenABlastReachesIt) {
  Board board("r- g @ b");
  for (int column = 0; column < 4; ++column) board.Put({column, 0}, "BrownLeaves");
  board.Hit({0, 0});
  for (int column = 0; column < 4; ++column) {
    const Ref<Leaves> leaves = board.TheLevel().GetLeavesAtLocation(column, 0);
    EXPECT_EQ(leaves ? leaves->HitLives : 0, 1) << column;
  }
}

TEST(Orb, TurnsTheColorIntoLinesAndFiresOneAfterTheOther) {
  Board board("r g b p r", "b @ r| g b", "p g b r p");
  const Ref<Jewel> lines[] = {board.Piece(0, 2), board.Piece(2, 1), board.Piece(3, 0), board.Piece(4, 2)};
  board.Piece(1, 1)->OnHit({.target = lines[1]});
  std::vector<int> fired;
  for (int frame = 0; frame < 400 && fired.size() < std::size(lines); ++frame) {
    board.world.Step();
    const Jewel& next = *lines[fired.size()];
    if (!next.IsDestroyed) continue;
    EXPECT_TRUE(next.PowerUp == Jewel::kLine && !next.Horizontal);
    fired.push_back(frame);
  }
  ASSERT_EQ(fired.size(), std::size(lines));
  const int first = fired[0];
  EXPECT_EQ(fired, (std::vector<int>{first, first + 12, first + 24, first + 36}));
}

// A butterfly can't be a line itself: a fresh piece is, and the orb must fire that one.
TEST(Orb, FiresTheSpecialThatReplacesAButterfly) {
  RecordingBoard board({"g r p", "@ b- g"});
  Jewel& butterfly = *board.Piece(1, 1);
  butterfly.IsButterfly = true;
  butterfly.Object().tag = "blue";
  butterfly.color = "blue";
  board.Piece(0, 0)->OnHit({.target = board.Piece(1, 0)});
  board.Run();
  EXPECT_NE(std::ranges::find(board.hits, Felt{1, 1, 1}), board.hits.end());
}

TEST(Blast, GivesTheBoardBackWhenItFails) {
  class Broken : public Leaves {
   public:
    void OnHit(const Ref<Jewel>&, int, bool) override { throw std::runtime_error("broken leaves"); }
  };
  Board board("b g r- g b");
  board.TheLevel().SetLeavesLocation(SceneObject::Make("Broken").Add<Broken>(), 2, 0);
  board.Hit({2, 0});
  EXPECT_TRUE(board.Is("b g . g b"));
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST(Shell, LosesALayerWithEachHit) {
  struct Case {
    bool isFossil, isEffect;
    int before, after;
  };
  const Case cases[] = {
      {false, false, 4, 3}, {false, false, 3, 2}, {false, false, 2, 1},
      {false, true, 5, 4},  {true, false, 3, 3},  {true, false, 2, 2},
      {true, true, 3, 2},   {true, true, 2, 1},   {true, false, 1, 0},
  };
  for (const Case& hit : cases) {
    Board board("r g b");
    const Ref<Jewel> shell = board.Piece(1, 0);
    shell->IsLilipad = true;
    if (hit.isFossil) shell->FossilPref = shell->Object().Add<Fossil>();
    shell->IsFossil = hit.isFossil;
    shell->LilipadHitPoints = hit.before;
    shell->OnHit({.is_effect_hit = hit.isEffect});
    EXPECT_EQ(shell->LilipadHitPoints, hit.after) << hit.before << (hit.isFossil ? " of a fossil" : "");
    EXPECT_EQ(shell->IsDestroyed, hit.after == 0);
  }
}

TEST(Blast, EndsWithItsLevel) {
  const std::vector<std::string> rows = FullBoard("@", "@");
  Board board(Views(rows), {});
  board.Game().SwipeJewels(board.Piece(4, 4), board.Piece(5, 4));
  board.world.Run(1);
  ASSERT_FALSE(PoolManager::current->JewelLockIds.empty());

  LevelFactory::CurrentLevel = 1;
  engine::scenes().Load("PlayNew");
  board.world.Run(0.1);
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().NotNeedWait(); }));
  board.Run();
  const Ref<Jewel> jewel = board.Piece(2, 5);
  board.Game().SwipeJewels(jewel, board.Piece(3, 5));
  EXPECT_TRUE(jewel->IsSwipe);
}
