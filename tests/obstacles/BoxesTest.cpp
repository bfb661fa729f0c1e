#include "board/PoolManager.h"
#include "engine/draw/Surroundings.h"
#include "engine/motion/Animator.h"
#include "obstacles/boxes/BigWindmillBattery.h"
#include "obstacles/boxes/ButtonBlack.h"
#include "obstacles/boxes/Diglett.h"
#include "obstacles/boxes/EleMacaronBox.h"
#include "obstacles/boxes/EleMine.h"
#include "obstacles/boxes/Eye.h"
#include "obstacles/boxes/QV_FishTank.h"
#include "support/Board.h"

namespace {

Board Empty(Board::Options options = {}) {
  return Board(std::vector<std::string_view>(5, ". . . . ."), options);
}

template <class Kind = Block>
Ref<Kind> At(const Board& board, int column, int row) {
  const Ref<Block> block = board.TheLevel().BlockMap.Get(column, row);
  return block ? block->Get<Kind>() : nullptr;
}

// After its guard has run out.
void Strike(Board& board, const Hit& hit, Board::At cell = {0, 0}) {
  board.world.Run(0.5);
  if (const Ref<Block> block = At(board, cell.column, cell.row)) block->OnHit(hit);
}

void Move(Board& board) {
  board.Game().CheckMoveInfluenceForObstacle();
  board.world.Run(0.5);
}

// A letter is a match of that colour; - a line, @ a red orb, ! something that lands on it.
Hit HitOf(char letter) {
  const std::map<char, Hit> hits = {
      {'r', {.color2 = "red"}},         {'g', {.color2 = "green"}},
      {'b', {.color2 = "blue"}},        {'p', {.color2 = "pink"}},
      {'y', {.color2 = "yellow"}},      {'-', {.powerup = Hit::kLine}},
      {'!', {.powerup = Hit::kForced}}, {'@', {.powerup = Hit::kOrb, .color2 = "red"}}};
  return hits.at(letter);
}

TEST(Boxes, TakeTheHitsThatTheyWant) {
  const struct {
    const char *item, *objective;
    std::string hits, counted;  // so far, after each hit; the last hit breaks it
  } cases[] = {
      {"ColorJar", "ColorJar", "yrr@g-b",
       "0111234"},  // a line takes the pink one, an orb only its own colour
      {"ColorJarRed3", "ColorJar", "ggg@r--", "0001234"},
      {"BigWindMillRP2", "Battery", "ggrrrrr@p---", "001234445678"},
      {"Eye", "Eye", "r@--", "0001"},
      {"Eye2_3", "lockbox", "r!", "13"},
      {"Eye2_2_close", "lockbox", "r-!", "002"},
      {"Coffer2", "GoldBrick", "r-r@rrrrrr", "0000123456"},
      {"MacaronBox1", "Macaron", "rr@------", "000123456"},
      {"DrinksApparatus1", "Drinks", "rrrrrrrrrrrr", "011223344556"},
      {"Mine", "Beryl", "rrrrrrrrrr", "0011122233"},
      {"BB3", "ButtonBlack", "rgb", "001"},
      {"BB24", "ButtonBlack", "!", "1"},
  };
  Board board = Empty();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.item);
    board.Restart();
    board.Ask({each.objective});
    board.Put({0, 0}, each.item);
    std::string counted;
    for (const char letter : each.hits) {
      board.world.Run(0.5);
      const Ref<Block> block = At(board, 0, 0);
      ASSERT_TRUE(block) << counted;
      block->OnHit(HitOf(letter));
      block->OnHit(HitOf(letter));  // of the same blow
      counted += std::to_string(board.Counted(each.objective));
    }
    board.Run();
    EXPECT_EQ(counted, each.counted);
    EXPECT_FALSE(At(board, 0, 0));
  }
}

TEST(Boxes, IgnoreHitsJustAfterTheyHaveCome) {
  Board board = Empty();
  board.Put({0, 0}, "Mine");
  At(board, 0, 0)->OnHit({});
  EXPECT_EQ(At<EleMine>(board, 0, 0)->HitCount, 1);
}

TEST(Mine, ClosesAgainAfterAMoveWithoutAHit) {
  Board board = Empty();
  board.Put({0, 0}, "Mine");
  const Ref<EleMine> mine = At<EleMine>(board, 1, 1);
  Strike(board, {});
  Strike(board, {});
  board.world.Run(0.5);
  for (const int stage : {3, 2, 1, 1}) {
    Move(board);
    EXPECT_EQ(mine->HitCount, stage);
  }
}

TEST(Windmill, SweepsTheBoardWithItsLastBatteryBeforeTheBoardRests) {
  Board board(". . # .", ". . r g");
  board.Put({0, 0}, 844);
  for (int battery = 0; battery < 8; ++battery) Strike(board, HitOf('y'));
  board.Run();
  EXPECT_TRUE(board.Is(". . # .", ". . . ."));
}

TEST(Windmill, ShowsTheBatteriesOfOneHalfUnderAStencil) {
  Board board = Empty();
  board.Put({0, 0}, "BigWindMillA");
  const Ref<BigWindmillBattery> batteries =
      At(board, 0, 0)->Object().GetAllInChildren<BigWindmillBattery>()[0];
  batteries->Set(3);
  EXPECT_FALSE(batteries->Get<engine::ClipArea>());
  for (const int row : {1, 2}) {
    batteries->Set(row);
    const engine::Rect seen = batteries->Get<engine::ClipArea>()->area;
    EXPECT_EQ(seen.Contains({0, 0.5f}), row == 1);
    EXPECT_EQ(seen.Contains({0, -0.5f}), row == 2);
  }
}

TEST(Flyers, MayComeAgainAfterAHitThatCameTooSoon) {
  for (const char* item : {"BlueBerryJamJar", "Lawn", "Coffer"}) {
    Board board = Empty();
    board.Put({0, 0}, item);
    Strike(board, HitOf('-'));
    const Ref<Crate> crate = At<Crate>(board, 0, 0);
    crate->IsButterflyAttack = true;
    crate->OnHit(HitOf('-'));
    EXPECT_FALSE(crate->IsButterflyAttack) << item;
  }
}

// The piece that becomes a special hits what is beside it, too.
TEST(Mole, LosesItsHelmetToAMatchThatMakesASpecialBesideIt) {
  constexpr const char* kMatches[] = {"r r g r .", "r r g r r", "r* r g r .", "r* r g r r"};
  for (const char* match : kMatches) {
    for (const bool gathers : {true, false}) {
      SCOPED_TRACE(std::string(match) + (gathers ? "" : " at once"));
      Board board("b y r p .", match, "# # . # #");
      board.Game().testMode = !gathers;
      board.Ask({"Helmet"});
      board.Put({2, 0}, "Diglett3");  // a red helmet
      board.Swipe({2, 2}, Down);
      EXPECT_EQ(board.Counted("Helmet"), 1);
    }
  }
}

TEST(Mole, WearsAColourThatFalls) {
  Board board("r g r .", "# # # .");
  PoolManager::current->ColorsDrop = {"pink"};
  for (int column = 0; column < 3; ++column) {
    board.Put({column, 0}, "Diglett0");
    EXPECT_EQ(At<Diglett>(board, column, 0)->curColor, "pink");
  }
}

// Nothing falls into its cell, so that mustn't look empty.
TEST(Mole, ShutsItsBurrowWhenTheLastHelmetIsGathered) {
  Board board("r g r r .", "# # # . #");
  board.Ask({"Helmet"}, 1);
  board.Put({2, 0}, "Diglett3");
  Strike(board, {.powerup = Hit::kLine}, {2, 0});
  board.world.Run(1);
  EXPECT_EQ(At<Diglett>(board, 2, 0)->spriteRenderer->picture, "obstacles/mole_burrow");
}

TEST(Macarons, WantAnotherColourAfterEachMoveIfThereIsOne) {
  Board board("r # . . .", "g # . . .", "b # . . .");
  board.Ask({"Macaron"});
  board.TheLevel().Colors = {"red", "green"};
  board.Put({2, 0}, "MacaronBox");
  const Ref<EleMacaronBox> box = At<EleMacaronBox>(board, 2, 0);
  if (box->LastColor != "red") Move(board);
  Strike(board, {}, {2, 0});  // the lid
  Strike(board, {.jewel = board.Piece(0, 1)}, {2, 0});
  Strike(board, {.jewel = board.Piece(0, 2)}, {2, 0});
  EXPECT_EQ(board.Counted("Macaron"), 1);
  Move(board);
  EXPECT_EQ(box->LastColor, "green");
  board.TheLevel().Colors = {"green"};
  Move(board);
  EXPECT_EQ(box->LastColor, "green");
}

TEST(FishTank, ItsFishFlinchAtAnotherColourWhileTheyAreAlive) {
  Board board = Empty();
  board.Put({0, 0}, "FishTank4");
  const Ref<QV_FishTank> tank = At<QV_FishTank>(board, 0, 0);
  tank->SetFishColor("red");
  tank->fishList[0]->BeHit();
  tank->OnHit({.color2 = "green"});
  EXPECT_EQ(tank->HitLives, 4);
  EXPECT_EQ(tank->fishList[0]->ani->State(), "Fish_Die");
  EXPECT_EQ(tank->fishList[1]->ani->State(), "Fish_Hit1");
}

TEST(FishTank, FreesAFishOfTheColourThatHitsItAndChangesOnceAMove) {
  Board board = Empty();
  board.Ask({"FishTank"});
  board.Put({0, 0}, "StarfishBicolor2");
  const Ref<QV_FishTank_Bicolor> tank = At<QV_FishTank_Bicolor>(board, 0, 0);
  for (int move = 0; move < 10; ++move) {
    const std::string before = tank->curColor;
    Move(board);
    ASSERT_NE(tank->curColor, before);
    ASSERT_NE(tank->curColor, tank->curColor2);
  }
  Strike(board, {.color2 = "white"});
  Strike(board, {.color2 = tank->curColor});
  Strike(board, {.color2 = tank->curColor});
  EXPECT_EQ(board.Counted("FishTank"), 2);
  for (const Ref<QV_Fish>& fish : tank->fishList) EXPECT_EQ(fish->GetColor(), tank->curColor2);

  board.TheLevel().JewelTypes = 1;
  Move(board);
  EXPECT_EQ(tank->curColor, tank->curColor2);
}

TEST(Eye, ComesUpWithTheFourthMoveAfterItsDive) {
  Board board = Empty();
  board.Put({0, 0}, "Eye2_1_close");
  for (const bool isUp : {false, false, false, true}) {
    Move(board);
    EXPECT_EQ(At<Eye>(board, 0, 0)->CurType == 0, isUp);
  }
}

TEST(Buttons, OfAGroupGoTogether) {
  Board board = Empty();
  board.Ask({"ButtonBlack"});
  const std::pair<Board::At, int> buttons[] = {{{0, 0}, 501}, {{1, 0}, 504}, {{0, 1}, 503},
                                               {{1, 1}, 502}, {{2, 2}, 504}, {{2, 0}, 511}};
  for (const auto& [cell, code] : buttons) board.TheLevel().Map.Set(cell.column, cell.row, code);
  for (const auto& [cell, code] : buttons) board.Put(cell, code);
  EXPECT_EQ(ButtonBlack::CountThreads(board.TheLevel()), 2);
  Strike(board, {});
  board.world.Run(0.1);
  EXPECT_EQ(board.Counted("ButtonBlack"), 3);  // not across the corner
  board.Run();
  EXPECT_EQ(board.Counted("ButtonBlack"), 5);
  EXPECT_EQ(ButtonBlack::CountThreads(board.TheLevel()), 1);
  EXPECT_TRUE(At(board, 2, 0));
}

TEST(BombMachine, PullsItsBeltInAndBlowsUpWithAllItsCells) {
  Board board(". . . . .", "r . . . g");
  board.Ask({"BombBox"});
  Level& level = board.TheLevel();
  for (const Cell cell : {Cell{0, 1}, {2, 1}, {3, 1}}) level.Map.Set(cell.Column, cell.Row, 981);
  board.Put({1, 1}, 980);
  Strike(board, HitOf('r'), {3, 1});
  Strike(board, HitOf('-'), {2, 1});
  board.Run();
  EXPECT_FALSE(At(board, 3, 1));
  EXPECT_TRUE(At(board, 2, 1));
  Strike(board, HitOf('-'), {2, 1});
  board.Run();
  EXPECT_TRUE(board.Is(". . . . .", ". . . . g"));
  EXPECT_EQ(board.Counted("BombBox"), 1);
}

TEST(Yielders, CountEveryHitAndRetireTogetherWhenTheObjectiveIsFull) {
  const struct {
    const char *item, *objective;
    bool stays;
  } cases[] = {{"Diglett3", "Helmet", true},
               {"Sunflower", "Sunflower", true},
               {"Thicket", "Thicket", false},
               {"Glowworm", "Glowworm", false}};
  Board board = Empty();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.item);
    board.Restart();
    board.Ask({each.objective}, 3);
    board.Put({0, 0}, each.item);
    board.Put({2, 0}, each.item);
    const Ref<Crate> other = At<Crate>(board, 2, 0);
    Strike(board, HitOf('r'));
    At(board, 0, 0)->OnHit(HitOf('r'));
    if (each.objective == std::string("Helmet")) Strike(board, HitOf('g'));
    board.world.Run(1);
    EXPECT_EQ(board.TheLevel().Left(each.objective), 1);
    EXPECT_TRUE(other->CountsFor(each.objective));
    Strike(board, HitOf('-'));
    board.world.Run(1);
    EXPECT_EQ(static_cast<bool>(other), each.stays);
    EXPECT_EQ(board.TheLevel().IsCellEmpty(2, 0), !each.stays);
    if (other) EXPECT_FALSE(other->CountsFor(each.objective));
  }
}

}  // namespace
