#pragma once

#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "services/social/SocialManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// From one start of the game to its end, on the tables and the remote values that a player gets.
struct Sitting {
  struct Start {
    engine::DateTime utc;
    int zone = 0;          // in hours
    int opened = 0;        // 0: as the save has it
    std::string assets{};  // instead of the game's own
  };

  Sitting(const engine::PrivateFolder& folder, const Start& start)
      : world({.seed = static_cast<std::uint64_t>(start.utc.UnixMilliseconds()),
               .dataFolder = folder.Path().string(),
               .assets = start.assets,
               .templates = AddRooms}) {
    engine::wallClock().Fix(start.utc, engine::TimeSpan::Hours(start.zone));
    Settings().ads_init = true;  // no adverts, unless a test starts them
    Player().SaveFirstLoading(1);
    if (start.opened > 0) Player().SaveOpendedLevel(start.opened);
    SocialManager::current()->InitializeCloudAndStart();
    EXPECT_TRUE(world.RunUntil([] { return SocialManager::current()->cloudInitialized; }));
  }
  ~Sitting() { world.Step(); }

  static GameData& Player() { return *GameData::instance(); }
  static Configure& Settings() { return *Configure::instance(); }
  static MapScene& Map() { return *MapScene::instance; }
  static bool Sees(std::string_view name) { return SceneObject::Find(name) != nullptr; }

  void Arrive() {
    Pass::Clear();
    LevelFactory::CurrentLevel = Player().openedLevel;
    Player().ChooseMap = MapScene::ChapterOf(Player().openedLevel);
    engine::scenes().Load(Player().GetLevelMapName(Player().ChooseMap));
    world.Run(0.1);
  }

  engine::World world;
};
