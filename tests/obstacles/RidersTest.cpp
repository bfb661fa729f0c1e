#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "obstacles/Crate.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Pumpkin.h"
#include "state/save/GameData.h"
#include "support/Board.h"

namespace {

constexpr int kDirt = 16, kSnowman = 1018, kCoin = 1019, kPumpkin = 1021, kFossil = 2177, kParrot = 2178;
constexpr int kRedButterfly = 2055, kRedDart = 2155, kRedBomb = 2065, kWhiteBomb = 2068;

void Settle(Board& board, double seconds = 0.5) {
  board.world.Run(seconds);
  board.Run();
}

void Strike(Board& board, Board::At cell, bool isBlast) {
  board.Piece(cell.column, cell.row)->OnHit({.is_effect_hit = isBlast});
  Settle(board);
}

void Move(Board& board) {
  board.Game().CheckMoveInfluenceForObstacle();
  Settle(board, 1);
}

std::string SeenOf(const Jewel& piece) {
  std::string seen;
  for (const Ref<engine::Sprite>& sprite : piece.Object().GetAllInChildren<engine::Sprite>())
    seen += sprite->Enabled() && sprite->Object().ActiveInScene() ? sprite->picture : "";
  return seen;
}

TEST(Shells, ShowEachLayerAndCountOnceUnderTheirOwnName) {
  const struct {
    int code, hits;
    const char* objective;
    int proofAgainstMatches = 0;  // so many of its layers, from outside
  } shells[] = {{115, 2, "lilipad"},      {116, 1, "lilipad"},      {1015, 3, "lilipad2"},
                {1016, 4, "lilipad2"},    {2133, 3, "lilipad3", 3}, {2124, 3, "GiftBox"},
                {3204, 3, "FeBox", 3},    {kSnowman, 2, "Snowman"}, {kCoin, 1, "SilverCoin"},
                {kPumpkin, 2, "Pumpkin"}, {kFossil, 2, "Fossil", 1}};
  for (const auto& shell : shells) {
    SCOPED_TRACE(shell.code);
    Board board(". g");
    const std::string other = shell.code < 1000 ? "lilipad2" : "lilipad";
    board.Ask({shell.objective, other});
    shell.code == 1016 ? board.Game().CreateCell(1016, 0, 0, "") : board.Put({0, 0}, shell.code);
    for (int hit = 0; hit < shell.hits; ++hit) {
      Settle(board);
      EXPECT_EQ(board.Counted(shell.objective), 0);
      const Ref<Jewel> piece = board.Piece(0, 0);
      const std::string before = SeenOf(*piece);
      EXPECT_NE(before, "");
      Strike(board, {0, 0}, false);
      if (hit < shell.proofAgainstMatches) {
        EXPECT_EQ(SeenOf(*piece), before);
        Strike(board, {0, 0}, true);
      }
      EXPECT_TRUE(!piece || SeenOf(*piece) != before);
    }
    EXPECT_EQ(std::abs(board.Counted(shell.objective)), 1);
    EXPECT_EQ(board.Counted(other), 0);
    EXPECT_EQ(GameData::instance()->silverCoinCount, shell.code == kCoin);
  }
}

TEST(Shells, EveryBoxLeavesItsContentInItsCell) {
  for (int type = 0; type < 10; ++type) {
    for (const int first : {2100, 3090}) {
      Board board("g", ".");
      board.Put({0, 0}, first + type);
      Strike(board, {0, 0}, true);
      ASSERT_TRUE(board.Piece(0, 0) && board.Piece(0, 1)) << first + type;
      EXPECT_EQ(board.Piece(0, 0)->GiftboxType, -1);
      EXPECT_EQ(board.Piece(0, 0)->pool == Pieces::Butterflys, type == 3);
      EXPECT_EQ(board.Piece(0, 0)->pool == Pieces::lilipads, type == 8);
    }
  }
}

TEST(Shells, OneThatComesAgainIsWhole) {
  for (const int code : {kSnowman, kPumpkin, kFossil, kDirt, 3101}) {
    Board board(". g");
    board.Put({0, 0}, code);
    const Ref<Jewel> piece = board.Piece(0, 0);
    const std::string whole = SeenOf(*piece);
    Strike(board, {0, 0}, true);
    piece->Object().SetActive(false);
    board.Put({0, 0}, code);
    ASSERT_EQ(board.Piece(0, 0), piece);
    EXPECT_EQ(SeenOf(*piece), whole) << code;
  }
}

TEST(SilverCoin, IsntPaidOnceThePlayerHasLeft) {
  Board board(". g");
  board.Put({0, 0}, kCoin);
  board.Game().EndPlay(GameModes::Quit);
  board.Piece(0, 0)->OnHit({.is_effect_hit = true});  // what still falls goes on matching behind the curtain
  board.world.Run(0.5);
  EXPECT_FALSE(board.Piece(0, 0)) << "it is collected all the same";
  EXPECT_EQ(GameData::instance()->silverCoinCount, 0);
}

TEST(Pumpkin, GrowsBackAfterAMoveWithoutAHit) {
  for (const bool isCovered : {false, true}) {
    Board board(". g");
    board.Put({0, 0}, kPumpkin);
    const Ref<Jewel> pumpkin = board.Piece(0, 0);
    Strike(board, {0, 0}, false);
    if (isCovered) board.Put({0, 0}, "Reinforce1");
    Move(board);
    EXPECT_EQ(pumpkin->GetHitPoints(), 1);
    Move(board);
    EXPECT_EQ(pumpkin->GetHitPoints(), 2);
  }
}

TEST(Pumpkin, WithoutClipsLetsTheFrameEnd) {
  Board board(".");
  board.Put({0, 0}, kPumpkin);
  board.Piece(0, 0)->Get<Pumpkin>()->ani->Use({});
  Strike(board, {0, 0}, false);
  board.world.Run(1);
  EXPECT_EQ(board.Piece(0, 0)->GetHitPoints(), 1);
}

TEST(Snowman, LeavesSnowAroundItAndTheCodeOfItsCell) {
  Board board("g b y", ". r g");
  board.Put({0, 0}, kSnowman);
  board.TheLevel().setLevelMapCodeAtLocation(101, 0, 0);
  Strike(board, {0, 0}, false);
  Strike(board, {0, 0}, false);
  Settle(board);
  for (int cell = 0; cell < 6; ++cell) {
    const Ref<Leaves> snow = board.TheLevel().GetLeavesAtLocation(cell % 3, cell / 3);
    EXPECT_EQ(snow && snow->isSnow, cell % 3 < 2) << cell;
  }
  EXPECT_EQ(board.TheLevel().getLevelMapCodeAtLocation(0, 0), 101);
}

TEST(Dirt, JoinsItsNeighboursAndGoesWithTheSecondMatchBesideIt) {
  Board board(". . g");
  board.Put({0, 0}, kDirt);
  board.Put({1, 0}, "Dirt");
  board.Hit({2, 0}, {.neighbors = true});
  EXPECT_EQ(SeenOf(*board.Piece(0, 0)), "regions/dirt_4");
  EXPECT_EQ(SeenOf(*board.Piece(1, 0)), "regions/dirt_2obstacles/dirt_crack");
  board.Hit({2, 0}, {.neighbors = true});
  EXPECT_FALSE(board.Piece(1, 0));
  EXPECT_EQ(SeenOf(*board.Piece(0, 0)), "regions/dirt_0");
}

void ForgetFlyers() {
  engine::Templates fewer;
  for (const std::string& path : engine::templates().Paths()) {
    if (!path.starts_with("Effects/ButterflyFly") && !path.starts_with("Effects/Darts"))
      fewer.Add(path, *engine::templates().Find(path));
  }
  engine::templates() = fewer;
}

TEST(Flyers, StrikeWhatTheLevelNeedsWithOrWithoutATemplate) {
  for (const int code : {kRedButterfly, kRedDart}) {
    for (const bool seen : {true, false}) {
      Board board(". g b y . y");
      if (!seen) ForgetFlyers();
      board.Ask({"Crate"});
      board.Put({0, 0}, code);
      board.Put({4, 0}, "Crate");
      Strike(board, {0, 0}, false);
      Settle(board, 1.5);
      EXPECT_EQ(board.Counted("Crate"), 1);
      EXPECT_TRUE(code == kRedDart ? board.Is(". g b . . .") : board.Is(". g b y . y"));
    }
  }
}

TEST(CountdownBomb, BecomesACrateAsStrongAsItsChain) {
  const struct {
    int code, lives;
  } bombs[] = {{kRedBomb, 1}, {6, 2}, {7, 3}, {kWhiteBomb, 2}};
  for (const auto& [code, lives] : bombs) {
    Board board({.change = [](LevelData& level) { level.BombPhase = 2; }}, ". g .");
    board.Ask({"ColorCrate"}, 1);
    board.Put({0, 0}, code);
    board.Put({2, 0}, kRedBomb);
    Move(board);
    EXPECT_EQ(board.Piece(0, 0)->BombPref->TimeText->text, "1");
    Move(board);
    EXPECT_FALSE(board.Piece(0, 0));
    EXPECT_EQ(board.TheLevel().GetBlockAtLocation(0, 0)->Get<Crate>()->HitLives, lives) << code;
    EXPECT_EQ(board.TheLevel().Left("ColorCrate"), 2);
  }
}

TEST(CountdownBomb, ClearedInTimeItHitsItsNeighboursOnceAndCountsForItsColour) {
  Board board({.change = [](LevelData& level) { level.BombPhase = 1; }}, "y g . . b");
  board.Ask({"red"});
  board.Put({2, 0}, kRedBomb);
  board.Put({3, 0}, "HardRock3");
  board.Piece(2, 0)->OnHit({});
  board.Piece(2, 0)->OnHit({});
  Move(board);
  EXPECT_FALSE(board.Piece(1, 0) || board.Piece(2, 0) || board.TheLevel().GetBlockAtLocation(2, 0));
  EXPECT_EQ(board.TheLevel().GetBlockAtLocation(3, 0)->Get<Crate>()->HitLives, 2);
  EXPECT_EQ(board.Counted("red"), 1);
}

TEST(Parrot, ClimbsUnlessItHasFallenAndLeavesAtTheBottom) {
  Board board("y", "b", ".", ".", "g");
  board.Ask({"Parrot"});
  board.Put({0, 1}, kParrot);
  board.Put({0, 2}, kParrot);
  const Ref<Jewel> lower = board.Piece(0, 1), upper = board.Piece(0, 2);
  Strike(board, {0, 1}, true);
  Move(board);
  EXPECT_EQ(lower->row, 2);
  EXPECT_EQ(upper->row, 3);

  Strike(board, {0, 0}, false);
  Move(board);
  EXPECT_EQ(lower->row, 1);
  Strike(board, {0, 0}, false);
  EXPECT_EQ(board.Counted("Parrot"), 2);
}

TEST(Parrot, StaysBelowAnObstacle) {
  Board board(".", ".", ".", "g");
  board.Put({0, 3}, "Crate");
  board.Put({0, 1}, kParrot);
  board.Put({0, 2}, kParrot);
  Move(board);
  EXPECT_TRUE(board.Piece(0, 1)->IsParrot && board.Piece(0, 2)->IsParrot);
}

}  // namespace
