#pragma once

#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/Screen.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/UserInterface.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// A player who has come so far, with one star on every level behind them. No offer opens by itself.
struct Traveller {
  explicit Traveller(int opened, const std::string& folder = {}, void (*rooms)(engine::Templates&) = AddRooms)
      : world({.dataFolder = folder, .templates = rooms}) {
    world.Step();
    if (opened > 0) player.SaveOpendedLevel(opened);
    player.SaveFirstLoading(1);
    player.ChooseMap = MapScene::ChapterOf(player.openedLevel);
    player.IsAutoShowedThanksGivingGif = player.IsAutoRemoveAds = true;
    LevelFactory::CurrentLevel = player.openedLevel;
    settings.s5_ab_autoshow = 0;
    settings.ads_init = true;  // no adverts, unless a test takes this back
    engine::store().SetText(Configure::string_seven_day_date, Configure::Today());
    engine::store().SetInt(Configure::is_pingfen_ok, 1);
  }

  void Arrive() {
    engine::scenes().Load(player.GetLevelMapName(player.ChooseMap));
    world.Run(0.1);
  }

  // And has closed the window of the next level.
  void Rest() {
    Arrive();
    ASSERT_TRUE(world.RunUntil(ObjectivesNewControl::IsOpen, 5));
    world.Run(0.3);
    hand.Back();
    world.Run(0.5);
  }

  // What the result window leaves behind.
  void Win(int level, int stars) {
    const bool first = level == player.openedLevel && level < settings.maxLevel;
    player.UpdateStarAllNumber();
    const int more = stars - player.GetLevelStar(level);
    player.SaveLevelStatistics(level, 20000, stars, first);
    player.StarAllNumber += player.PassLevelAddStarNum = player.PassLevelAddStarNum2 = more;
    player.EarnPlayerCoin(player.LevelEndGetGold = player.LevelPassGoldNum = stars == 3 ? 50 : 0);
    LevelFactory::CurrentLevel = settings.level = settings.curPassLevel = level;
    if (first) player.SaveOpendedLevel(settings.level = level + 1);
    if (first) LevelGifts::Give(level + 1);
    engine::store().SetInt(Configure::string_cur_pass_level, level);
    engine::store().SetInt(Configure::string_cur_pass_move_person, first);
    engine::store().Flush();
  }

  void Tap(std::string_view name, double thenWait = 0.5) {
    EXPECT_TRUE(hand.Tap(name)) << name;
    world.Run(thenWait);
  }

  bool Sees(std::string_view name, double within = 0) {
    return world.RunUntil([name] { return SceneObject::Find(name) != nullptr; }, within) ||
           SceneObject::Find(name);
  }

  // The window that a finger would meet in the middle of the screen.
  static std::string Front() {
    const Ref<SceneObject> element = engine::userInterface().ElementAt(engine::screen().Size() * 0.5f);
    const Ref<Popup> window = element ? element->GetInParents<Popup>() : nullptr;
    return window ? window->Object().Name() : "";
  }

  static MapScene& Map() { return *MapScene::instance; }
  static bool StandsOn(int level) {
    return Map().Person->ActiveInScene() &&
           Map().Person->LocalPosition() ==
               Map().NodeOf(level)->Object().LocalPosition() + MapScene::kAvatarLift;
  }

  engine::World world;
  engine::Hand hand;
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
};
