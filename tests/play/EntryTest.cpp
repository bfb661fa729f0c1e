#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "factory/ItemRegistry.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/entry/JewelForwardUseControl.h"
#include "obstacles/Crate.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

TEST(Entry, BoostersStandBeforeTheFirstSwap) {
  engine::World world({.seed = 3, .templates = AddRooms});
  GameData& player = *GameData::instance();
  LevelFactory::CurrentLevel = 7;
  player.SaveBeginOne(2);
  player.beginIsFree[1] = true;  // its unlimited time has ended on the way here
  player.SaveBeginThree(2);
  player.ItemsUpdate(EnumAll::ITEM_ID::Item9_limit, EnumAll::OutputType::none, 30);
  player.beginChooseOne = player.beginChooseTwo = player.beginChooseThree = 1;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  const GameManager& game = *GameManager::current;
  ASSERT_TRUE(world.RunUntil([&] { return HeaderMoves::current->MoveCount > game.level->MaxMoves; }));
  EXPECT_FALSE(SceneObject::FindFirst<JewelForwardUseControl>()) << "they count before they have arrived";
  ASSERT_TRUE(world.RunUntil([] { return !GameManager::current->isEntering; })) << world.Dump();

  EXPECT_EQ(game.GameMode, GameModes::Play);
  for (const Cell cell : {Cell{0, 3}, {7, 3}, {3, 0}}) {
    const Ref<Jewel> jewel = game.level->GetJewel(cell.Column, cell.Row);
    ASSERT_TRUE(jewel);
    EXPECT_EQ(jewel->PowerUp, Jewel::kLine);
    EXPECT_EQ(jewel->Horizontal, cell.Column != 7);
  }
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), game.level->MaxMoves + 3);
  EXPECT_EQ(player.GetBeginChooseOne(), 1);
  EXPECT_EQ(player.GetBeginChooseThree(), 2) << "unlimited for now";
  EXPECT_EQ(player.beginEffectTwo, 0);
  EXPECT_FALSE(player.beginIsFree[1]) << "one that a video brings next would be kept";
}

// A level of its own, on a full board.
void EnterBoardOf(int (*codeAt)(int column, int row)) {
  LevelFactory::Add({.first = 9904, .last = 9904, .GetLevel = [codeAt](int) {
                       LevelData level;
                       level.MaxMoves = 20;
                       level.Map = level.MapTop = level.MapDown = level.MapPath =
                           Grid<int>(level.Columns, level.Rows);
                       for (int column = 0; column < level.Columns; ++column) {
                         for (int row = 0; row < level.Rows; ++row)
                           level.Map.Set(column, row, codeAt(column, row));
                       }
                       return level;
                     }});
  LevelFactory::CurrentLevel = 9904;
  engine::scenes().Load("PlayNew");
}

void ChooseBoosters() {
  GameData& player = *GameData::instance();
  player.SaveBeginOne(2);
  player.SaveBeginThree(2);
  player.beginChooseOne = player.beginChooseThree = 1;
}

std::vector<Ref<Jewel>> SpecialsOnBoard() {
  std::vector<Ref<Jewel>> specials;
  const Level& level = *GameManager::current->level;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const Ref<Jewel> piece = level.GetJewel(column, row);
      if (piece && piece->PowerUp != Jewel::kPlain) specials.push_back(piece);
    }
  }
  return specials;
}

TEST(Entry, AMatchWithWhichTheBoardBeginsSetsOffNoBooster) {
  engine::World world({.templates = AddRooms});
  ChooseBoosters();
  constexpr int kFirstColor = -3;
  EnterBoardOf([](int column, int) { return kFirstColor - column % 2; });
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  ASSERT_TRUE(world.RunUntil([] { return !GameManager::current->isEntering; })) << world.Dump();
  const std::vector<Ref<Jewel>> specials = SpecialsOnBoard();
  EXPECT_GE(specials.size(), 4u);
  world.Run(2);
  EXPECT_EQ(SpecialsOnBoard(), specials);
  EXPECT_TRUE(GameManager::current->TakesGestures());
}

// As where few cells are open: no two pieces of one color are near each other.
int LonelyPieceAt(int column, int row) {
  constexpr int kFirstColor = -3;
  return kFirstColor - (column + 2 * row) % 5;
}

TEST(Entry, NoBoardBeginsWithoutAMove) {
  constexpr auto losesItsMoveAsPiecesFall = [](int column, int row) {
    constexpr int kEmpty = -1;
    return column == 0 && row < 2 ? kEmpty : LonelyPieceAt(column, column == 1 && row == 4 ? 1 : row);
  };
  for (int (*codeAt)(int, int) : {LonelyPieceAt, +losesItsMoveAsPiecesFall}) {
    engine::World world({.templates = AddRooms});
    EnterBoardOf(codeAt);
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
    const GameManager& game = *GameManager::current;
    EXPECT_FALSE(world.RunUntil([&] { return game.noPossibleMoves->ActiveInScene(); }, 8)) << world.Dump();
    EXPECT_TRUE(game.TakesGestures());
  }
}

// Few cells are open there, and the last resort recolors pieces.
TEST(Entry, ADealBeforehandLeavesNoLineStanding) {
  engine::World world({.seed = 77, .templates = AddRooms});
  GameData::instance()->SaveOpendedLevel(764);
  LevelFactory::CurrentLevel = 764;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  world.Run(0.5);
  EXPECT_EQ(GameManager::current->level->FindBestMatch().length(), 0);
}

// The level itself tells where the lines go that it introduces.
TEST(Entry, NoGiftForARowOfWinsGoesToAPieceThatBecomesALine) {
  engine::World world({.seed = 5, .templates = AddRooms});
  LevelFactory::CurrentLevel = 7;
  GameData::instance()->beginChooseOne = 1;
  GameData::instance()->winbuffCoin = 3;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  const std::size_t own = SpecialsOnBoard().size();
  ASSERT_TRUE(world.RunUntil([] { return !GameManager::current->isEntering; })) << world.Dump();
  EXPECT_EQ(SpecialsOnBoard().size(), own + 6);
}

TEST(Entry, BoostersThatFindNoPieceAreKept) {
  engine::World world({.templates = AddRooms});
  constexpr int kOrb = 4;
  ChooseBoosters();
  EnterBoardOf([](int, int) { return kOrb; });
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  ASSERT_TRUE(world.RunUntil([] { return !GameManager::current->isEntering; })) << world.Dump();
  EXPECT_EQ(GameData::instance()->GetBeginChooseOne(), 2);
  EXPECT_EQ(GameData::instance()->GetBeginChooseThree(), 2);
}

TEST(Entry, ASizedCoverIsAskedForByItsNameAlone) {
  engine::World world({.templates = AddRooms});
  Cell size;
  engine::templates().Add("Test/Blind", [](SceneObject& object) { object.Add<Crate>(); });
  ItemRegistry::instance().Add(
      {.name = "WindowBlindTest",
       .source = "Test/Blind",
       .setUp = [&size](Crate&, const ObstacleConfig& wish) { size = wish.curFePos; }});
  LevelFactory::Add({.first = 9903, .last = 9903, .GetLevel = [](int) {
                       LevelData level;
                       level.Map = Grid<int>(level.Columns, level.Rows, 1);
                       level.MapTop = level.MapDown = level.MapPath = Grid<int>(level.Columns, level.Rows);
                       level.AllDrop = {{.column = 1, .row = 1, .dropName = "WindowBlindTest_2x3:b:10"}};
                       return level;
                     }});
  LevelFactory::CurrentLevel = 9903;
  engine::scenes().Load("PlayNew");
  world.Run(0.1);
  EXPECT_EQ(size, (Cell{2, 3}));
}

}  // namespace
