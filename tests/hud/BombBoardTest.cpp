#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/Hand.h"
#include "engine/scene/Scenes.h"
#include "factory/PlacePiece.h"
#include "obstacles/riders/Bomb.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "state/save/GameData.h"

namespace {

TEST(BombBoard, ClearsTheBombForItsPriceOrEndsTheLevel) {
  constexpr int kBomb = 5;
  const struct {
    const char* button;
    int coins, coinsLeft;
    GameModes mode;
  } kCases[] = {{"BuyBtn", 200, 120, GameModes::Play},
                {"BuyBtn", 79, 79, GameModes::Paused},  // the shop opens
                {"WatchVideoAd", 200, 200, GameModes::Play},
                {"GiveUpBtn", 200, 200, GameModes::MissionFailed}};
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.button);
    engine::World world{{.seed = 3, .templates = AddRooms}};
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
    StartVideos();
    GameData::instance()->playerCoin = row.coins;
    GameManager& game = *GameManager::current;
    Jewel& plain = *game.level->GetRandomNonePowerUpJewelWithoutChain();
    const int column = plain.column, line = plain.row;
    RemovePiece(plain);
    game.CreateItem(kBomb, column, line, true, true);
    const Ref<Jewel> bomb = PoolManager::current->GetJewelAtCoordination(column, line);
    bomb->BombPref->count_down = Bomb::kExploded;

    OpenWindow(Configure::LoadingBomb());
    world.Run(0.5);
    engine::Hand hand;
    EXPECT_TRUE(hand.Tap(row.button));
    if (row.mode != GameModes::Paused) hand.Tap(row.button);  // a double click pays once
    world.RunUntil([&] { return game.GameMode != GameModes::Paused; }, 20);
    EXPECT_EQ(game.GameMode, row.mode);
    EXPECT_EQ(GameData::instance()->playerCoin, row.coinsLeft);
    world.Run(1);
    if (row.mode != GameModes::MissionFailed)
      EXPECT_EQ(bomb->Object().ActiveSelf(), row.mode == GameModes::Paused);
  }
}

}  // namespace
