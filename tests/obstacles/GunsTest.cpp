#include "board/ObstacleBuilder.h"
#include "engine/scene/Scenes.h"
#include "obstacles/Crate.h"
#include "obstacles/guns/Launcher.h"
#include "obstacles/guns/RocketGun.h"
#include "support/Board.h"

namespace {

using Picture = std::vector<std::string>;

// Seven cells by seven of rocks with three lives, around one that is free.
struct Range : Board {
  explicit Range(Options options = {}) : Board(std::vector<std::string_view>(7, ". . . . . . ."), options) {
    for (int i = 0; i < 49; ++i) {
      if (i != 24) Put({i % 7, i / 7}, "HardRock3");
    }
  }

  // How many lives each has lost.
  Picture Damage() const {
    Picture rows(7, ".......");
    for (int i = 0; i < 49; ++i) {
      const Ref<Block> rock = TheLevel().GetBlockAtLocation(i % 7, i / 7);
      const int lost = i == 24 ? 0 : rock ? 3 - rock->Get<Crate>()->HitLives : 3;
      if (lost > 0) rows[6 - i / 7][i % 7] = static_cast<char>('0' + lost);
    }
    return rows;
  }
};

Ref<RocketGun> PutGun(Board& board, Cell cell, const char* name, int wants = 1, int direction = 1) {
  board.Game().AddItem({.name = name, .position = cell, .target = {{"red", wants}}, .direction = direction});
  return board.TheLevel().rocketguns.back();
}

void Feed(Board& board, int pieces = 1) {
  for (int i = 0; i < pieces; ++i) ReportCleared(board.Game().Object(), "red");
}

void Knock(Board& board, Board::At cell, int times) {
  for (int i = 0; i < times; ++i) {
    board.Hit(cell);
    board.world.Run(0.6);
  }
}

const Picture kCross = {"...1...", "...1...", "...1...", "111.111", "...1...", "...1...", "...1..."};

TEST(Guns, EachStrikesItsPatternCountsAndHandsTheLevelBack) {
  const struct {
    const char *name, *objective;
    Picture damage;
  } cases[] = {
      {"RG_R", "RG", {".......", ".......", ".......", "333....", ".......", ".......", "......."}},
      {"Bird_W", "Birds", {"...3...", "...3...", "...3...", "333.333", "...3...", "...3...", "...3..."}},
      {"Bird_G", "Birds", kCross},
      {"Bird_R", "Birds", {".......", "..111..", ".11111.", ".11.11.", ".11111.", "..111..", "......."}},
      {"Bird_B", "Birds", {}},
      {"Bird_Y", "Birds", {}},
      {"Bird_P", "Birds", Picture(7, ".......")}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    Range range;
    range.Ask({each.objective});
    const Ref<RocketGun> gun = PutGun(range, {3, 3}, each.name, 2, 3);
    Feed(range);
    range.world.Run(1);
    EXPECT_FALSE(range.Game().IsRocketGunHit);
    Feed(range, 2);
    EXPECT_TRUE(range.Game().IsRocketGunHit);
    range.world.Run(6);
    if (!each.damage.empty()) EXPECT_EQ(range.Damage(), each.damage);
    EXPECT_FALSE(gun);
    EXPECT_EQ(range.TheLevel().getLevelMapCodeAtLocation(3, 3), 1);
    EXPECT_EQ(range.Counted(each.objective), 1);
    EXPECT_TRUE(range.Game().NotNeedWait());
  }
}

TEST(Guns, ReachTheTopOfABoardThatIsTallerThanItIsWide) {
  for (const std::string name : {"RG_R", "Bird_W", "Bird_G", "Bird_B", "Fort2"}) {
    SCOPED_TRACE(name);
    Board board({.change = [](LevelData& level) { level.Columns = 2; }}, ".", ".", ".", ".", ".", ".", ".");
    board.Put({0, 6}, "HardRock1");
    if (name == "Fort2") {
      board.Put({0, 0}, name);
      Knock(board, {0, 0}, 3);
    } else {
      PutGun(board, {0, 0}, name.c_str());
      Feed(board);
    }
    board.world.Run(6);
    EXPECT_FALSE(board.TheLevel().GetBlockAtLocation(0, 6));
  }
}

TEST(Guns, APinkBirdTakesItsOwnAndOneOtherColour) {
  Board board(". p g b y p g");
  PutGun(board, {0, 0}, "Bird_P")->PerNum = 2;
  board.TheLevel().rocketguns[0]->lightningColor = "green";
  Feed(board);
  board.world.Run(4);
  EXPECT_TRUE(board.Is(". . . b y . ."));
}

TEST(Guns, APinkBirdTakesMoreThanAHundredPieces) {
  std::vector<std::string_view> rows;
  for (int row = 0; row < 10; ++row)
    rows.emplace_back(row % 2 == 0 ? "p g p g p g p g p g p" : "g p g p g p g p g p g");
  rows.back() = ". p g p g p g p g p g";
  Board board(rows, {});
  board.Ask({"pink", "green"});
  const Ref<RocketGun> bird = PutGun(board, {0, 0}, "Bird_P");
  bird->PerNum = 2;
  bird->lightningColor = "green";
  Feed(board);
  board.world.Run(15);
  EXPECT_EQ(board.Counted("pink") + board.Counted("green"), 109);
}

TEST(Guns, BlueBirdsWaitForEachOtherButNotForGunsAndStrikeOnce) {
  for (const bool together : {false, true}) {
    Board board(". . . .");
    const Ref<RocketGun> first = PutGun(board, {0, 0}, "Bird_B");
    PutGun(board, {1, 0}, "Bird_B");
    PutGun(board, {2, 0}, "RG_B", 9);
    board.Put({3, 0}, "HardRock3");
    Feed(board);
    if (!together) board.world.Run(5);
    EXPECT_TRUE(first);
    EXPECT_TRUE(together || board.Game().NotNeedWait());
    Feed(board);
    board.world.Run(6);
    EXPECT_FALSE(first);
    EXPECT_EQ(board.TheLevel().GetBlockAtLocation(3, 0)->Get<Crate>()->HitLives, 2);
  }
}

TEST(Guns, TheTurnWaitsForTheLastShotAndNotForAGunThatIsGone) {
  Board board(". . . . . . .");
  PutGun(board, {0, 0}, "RG_R", 1, 3);
  const Ref<RocketGun> slow = PutGun(board, {1, 0}, "RG_R", 1, 4);
  Feed(board, 2);
  board.world.Run(1.2);
  EXPECT_TRUE(board.Game().IsRocketGunHit);
  slow->Object().Destroy();
  board.Run();
  EXPECT_TRUE(board.Game().NotNeedWait());
}

TEST(Launchers, TheThirdHitShoots) {
  const struct {
    const char* name;
    Picture damage;
  } cases[] = {
      {"ArrowTowerUp", {".......", "...1...", "..111..", ".11.11.", ".......", ".......", "......."}},
      {"ArrowTowerLeft", {".......", "...1...", "..11...", ".11....", "..11...", "...1...", "......."}},
      {"Fort1", {".......", ".......", ".......", "111.111", ".......", ".......", "......."}},
      {"Fort2", {"...1...", "...1...", "...1...", ".......", "...1...", "...1...", "...1..."}},
      {"Fort3", kCross},
      {"Fort4", {".......", ".11111.", ".11111.", ".11.11.", ".11111.", ".11111.", "......."}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    Range range;
    range.Put({3, 3}, each.name);
    Knock(range, {3, 3}, 2);
    EXPECT_EQ(range.Damage(), Picture(7, "......."));
    range.Hit({3, 3});  // the board doesn't rest before the shot is over
    EXPECT_EQ(range.Damage(), each.damage);
  }
}

TEST(Launchers, BreakWithTheHitAfterTheirLastShot) {
  for (const auto& [name, hits] : {std::pair{"ArrowTowerDown", 4}, {"Fort3", 6}}) {
    Board board({.change = [](LevelData& level) { level.ArrowHitMax = level.FortHitMax = 2; }}, ".");
    board.Put({0, 0}, name);
    Knock(board, {0, 0}, hits);
    EXPECT_TRUE(board.TheLevel().GetBlockAtLocation(0, 0)) << name;
    Knock(board, {0, 0}, 1);
    EXPECT_EQ(board.TheLevel().getLevelMapCodeAtLocation(0, 0), 1) << name;
  }
}

TEST(Launchers, TwoTowersThatReachEachOtherComeToRest) {
  Board board(". .");
  for (const int column : {0, 1}) {
    board.Put({column, 0}, "ArrowTowerUp");
    Knock(board, {column, 0}, 2);
  }
  Knock(board, {0, 0}, 1);
  for (const int column : {0, 1})
    EXPECT_EQ(board.TheLevel().GetBlockAtLocation(column, 0)->Get<Launcher>()->CurHitTimes, 3);
  Knock(board, {0, 0}, 1);
  EXPECT_EQ(board.TheLevel().GetBlockAtLocation(0, 0)->Get<Launcher>()->CurHitTimes, 6);
}

}  // namespace

TEST(Guns, BirdHasItsCellForItself) {
  const auto addBird = [](LevelData& level) {
    level.SuperCell = {{.column = 1, .row = 1, .targetName = "red", .targetNum = 9, .show = 1}};
  };
  Board board({.refill = true, .change = addBird}, ". . .", ". . .", ". . .");
  engine::scenes().Load("PlayNew");
  board.world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); });
  EXPECT_TRUE(board.Piece(0, 1));
  EXPECT_FALSE(board.Piece(1, 1)) << "a jewel inside the bird matches unseen";
}
