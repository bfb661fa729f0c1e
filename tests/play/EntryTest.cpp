#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

TEST(Entry, BoostersStandBeforeTheFirstSwap) {
  engine::World world({.seed = 3, .templates = AddRooms});
  GameData& player = *GameData::instance();
  LevelFactory::CurrentLevel = 7;
  player.SaveBeginOne(2);
  player.beginChooseOne = player.beginChooseTwo = 1;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->isEntering; }));
  ASSERT_TRUE(world.RunUntil([] { return !GameManager::current->isEntering; })) << world.Dump();

  const GameManager& game = *GameManager::current;
  EXPECT_EQ(game.GameMode, GameModes::Play);
  for (const Cell cell : {Cell{0, 3}, {7, 3}, {3, 0}}) {
    const Ref<Jewel> jewel = game.level->GetJewel(cell.Column, cell.Row);
    ASSERT_TRUE(jewel);
    EXPECT_EQ(jewel->PowerUp, Jewel::kLine);
    EXPECT_EQ(jewel->Horizontal, cell.Column != 7);
  }
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), game.level->MaxMoves + 3);
  EXPECT_EQ(player.GetBeginChooseOne(), 1);
}

}  // namespace
