#pragma once

#include <cstdlib>
#include <filesystem>

#include "core/text/Localization.h"
#include "engine/device/WallClock.h"
#include "engine/draw/Renderer.h"
#include "events/snail/SnailRacingData.h"
#include "events/volcano/VolcanoData.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "play/GameManager.h"
#include "shop/rewards/RewardPopups.h"

// On a day on which all three races are open.
struct Racer : Traveller {
  explicit Racer(int opened = 95) : Traveller(opened) {
    engine::wallClock().Fix({2026, 12, 22, 12});
    SkipDailyGift();
    if (const char* language = std::getenv("RACE_LANGUAGE")) Localization::SwitchLanguage(language);
  }

  // RACE_PICTURES=folder keeps them.
  static void Photograph(std::string_view name) {
    const char* folder = std::getenv("RACE_PICTURES");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    engine::SavePng(engine::Renderer().Draw(), std::string(folder) + "/" + std::string(name) + ".png");
  }

  // From the button that opens the window before a level.
  void Enter(std::string_view button) {
    Tap(button, 1);
    Photograph("before-" + std::string(button));
    Tap(Sees("SmallPlayBtn") ? "SmallPlayBtn" : "PlayBtn");
    AwaitPlay();
  }
  void AwaitPlay() {
    ASSERT_TRUE(
        world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); }, 20));
    world.Run(1);
  }
  void WinLevel() { GameManager::current->GM_PassLevel(); }
  void WinPirateLevel() {
    Rest();
    Tap("PirateKingBtn");
    Enter("PiratePlayBtn");
    WinLevel();
  }
  void GiveUp() {
    hand.Back();
    world.Run(1);
    Tap("QuitBtn", 1);
    Photograph(player.IsDragonLevel() ? "quit-snail" : player.PirateKingId > 0 ? "quit-pirate" : "quit");
    if (!player.IsLoadingShow && Sees("QuitBtn")) Tap("QuitBtn", 1);
  }
  void RunOutOfMoves() {
    GameManager::current->GM_FailLevel();
    ASSERT_TRUE(Sees("LoadingBoard(Clone)", 3));
    world.Run(1);
    for (int tap = 0; tap < 2 && !player.IsLoadingShow && Sees("LoadingBoard(Clone)"); ++tap)
      Tap("GiveUpBtn", 1);
  }
  void BackOnMap() {
    ASSERT_TRUE(world.RunUntil([] { return static_cast<bool>(MapScene::instance); }, 90));
    world.Run(4);
    TakeRewards();
  }
  void TakeRewards() {
    for (int tap = 0; tap < 20 && RewardPopups::IsBusy(); ++tap) {
      world.Run(2);
      if (RewardPopups::IsOpen()) hand.Back();
      world.Run(2);
    }
  }
  // Whatever the map has opened by itself.
  void CloseWindows() {
    world.Run(12);
    for (int tap = 0; tap < 20 && Sees("PopupBackground"); ++tap) {
      Back();
      world.Run(2);
    }
  }
  static void SkipDailyGift() {
    engine::store().SetText(Configure::string_seven_day_date, Configure::Today());
  }
  void Back() {
    hand.Back();
    world.Run(0.6);
  }
  void Wait(double hours) {
    engine::wallClock().Pass(engine::TimeSpan::Hours(hours));
    SkipDailyGift();
    world.Run(1.5);
  }

  VolcanoData& volcano = *VolcanoData::Instance();
  SnailRacingData& snail = settings.GetSnailRacingData();
};
