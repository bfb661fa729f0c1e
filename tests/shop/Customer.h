#pragma once

#include <gmock/gmock.h>

#include "app/Rooms.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/outside/LocalServices.h"
#include "engine/ui/Build.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

inline const engine::DateTime kEvening(2030, 3, 10, 23, 50);

inline bool IsOpen(const std::string& window) {
  return static_cast<bool>(SceneObject::Find(window + "(Clone)"));
}

inline Configure& SettingsAt(engine::DateTime now) {
  engine::wallClock().Fix(now);
  return *Configure::instance();
}

// A player before empty canvases.
struct Customer {
  explicit Customer(const std::string& folder = {}, engine::DateTime now = kEvening)
      : world({.dataFolder = folder, .templates = AddRooms}), settings(SettingsAt(now)) {
    engine::ui::AddCanvas("Canvas");
    AddWindowCanvases();
    world.Step();
  }

  void Open(std::string_view window, std::string_view canvas = "Canvas") {
    OpenWindow(window, canvas);
    world.Run(0.5);
  }
  void Tap(std::string_view button, double thenWait = 0.6) {
    EXPECT_TRUE(engine::Hand().Tap(button)) << button;
    world.Run(thenWait);
  }
  // Whichever popups are up, or come.
  void TakeRewards() {
    for (int i = 0; i < 20 && RewardPopups::IsBusy(); ++i) {
      engine::Hand().Back();
      world.Run(1);
    }
    EXPECT_FALSE(RewardPopups::IsBusy());
  }

  // All that can be held, in the manner of a reward: unlimited lives as minutes, cards of the album as "17".
  std::string Holdings() const {
    const auto minutes = [](float seconds) { return static_cast<int>(std::ceil(seconds / 60)); };
    int cards = player.puzzleIntegral / 5;
    for (const auto& [name, set] : player.puzzleCollectDict)
      cards += static_cast<int>(std::ranges::count(set.puz, 1));
    const std::pair<int, int> all[] = {
        {0, player.singleBreaker},
        {1, player.rowBreaker},
        {2, player.columnBreaker},
        {3, player.rainbowBreaker},
        {4, player.fiveMoves},
        {5, player.ovenBreaker},
        {6, player.beginEffectOne},
        {7, player.beginEffectTwo},
        {8, player.beginEffectThree},
        {9, player.playerCoin},
        {10, settings.life - settings.maxLife},
        {13, minutes(settings.timerInfinite)},
        {14, minutes(engine::store().GetFloat(Configure::stringBeginOneInfinite))},
        {15, minutes(engine::store().GetFloat(Configure::stringBeginTwoInfinite))},
        {16, minutes(engine::store().GetFloat(Configure::stringBeginThreeInfinite))},
        {17, cards},
        {18, player.universalCard},
        {28, player.festivalCollect},
        {29, settings.lifeAct - 3}};
    Goods goods;
    for (const auto& [item, count] : all) {
      if (count != 0) goods.push_back(Good::Of(item, count));
    }
    return Rewards::Write(goods) + (player.seasonIds.empty() ? "" : " " + player.seasonIds);
  }

  engine::World world;
  Configure& settings;
  GameData& player = *GameData::instance();
  engine::LocalPurchases& store = engine::services().local->purchases;
};
