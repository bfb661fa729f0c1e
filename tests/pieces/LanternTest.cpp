// The lanterns of a festival, which jewels carry.
#include "board/PoolManager.h"
#include "factory/PlacePiece.h"
#include "hud/bar/HeaderMoves.h"
#include "obstacles/fire/Flames.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/throwers/Ejection.h"
#include "state/config/Configure.h"
#include "support/Board.h"

namespace {

void BeginFestival() {
  Configure& settings = *Configure::instance();
  settings.IsDropCollectLevel = true;
  CollectActivityData& rules = settings.DropCollectInfo;
  rules.Interval = 1;
  rules.LevelMax = rules.ScreenMax = rules.DayMax = 9;
}

int Fallen() { return Configure::instance()->CurLevelDrop; }
int Collected() { return Configure::instance()->CurLevelCollect; }
int OnTheBoard() { return PoolManager::current->GetActiveCollectCount(); }

// One that goes with its piece may fall again.
TEST(Lantern, IsCollectedOrOnTheBoard) {
  const struct {
    const char* how;
    void (*leave)(Board& board);
    int collected = 0;
  } cases[] = {
      {"something lands on it", [](Board&) { Vacate({0, 0}); }},
      {"a ghost makes it a butterfly", [](Board& board) { RemovePiece(*board.Piece(0, 0)); }},
      {"it catches fire", [](Board& board) { Ignite(*board.Piece(0, 0), Flame::Fire); }},
      {"a crocodile eats it",
       [](Board& board) {
         Chrocodile& crocodile = SceneObject::Make("Crocodile").Add<Chrocodile>();
         crocodile.OnMove();
         board.world.Run(2);
       }},
      {"it is swapped with a bomb", [](Board& board) { board.Swipe({.column = 0, .row = 0}, Right); }, 1},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.how);
    Board board("y b p g", "r- g* b p");
    SceneObject::Make("Moves").Add<HeaderMoves>();
    BeginFestival();
    MayBringCollectItem(*board.Piece(0, 0));
    Configure::instance()->IsDropCollectLevel = false;
    ASSERT_EQ(OnTheBoard(), 1);
    ASSERT_EQ(Fallen(), 1);
    row.leave(board);
    EXPECT_EQ(Fallen(), Collected() + OnTheBoard());
    EXPECT_EQ(Collected(), row.collected);
  }
}

TEST(Lantern, DoesNotCountInADealThatIsTakenBack) {
  Board board("# # b", "b g b");  // most deals have no move
  BeginFestival();
  board.Game().ForceReSpawn();
  ASSERT_TRUE(board.world.RunUntil([&] { return board.Game().AllowMove; }));
  EXPECT_GT(OnTheBoard(), 0);
  EXPECT_EQ(Fallen(), OnTheBoard());
}

}  // namespace
