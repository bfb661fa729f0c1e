#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/device/Hand.h"
#include "engine/device/WallClock.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/start/levelBtn.h"
#include "support/Log.h"

namespace {

// One device on which the game is started again and again, as a player does.
struct Starts {
  engine::PrivateFolder folder;

  void HasStored(const std::function<void(engine::Store&)>& write) const {
    engine::World world({.dataFolder = folder.Path().string()});
    write(engine::store());
  }
  void Run(const std::function<void()>& look, engine::DateTime now = {2026, 3, 5, 12, 0, 0},
           double seconds = 3) const {
    engine::World world({.dataFolder = folder.Path().string(), .templates = AddRooms});
    engine::wallClock().Fix(now);
    engine::scenes().Load("Start");
    world.Run(seconds);
    look();
  }
};

void Saved(engine::Store& store, int version, int opened) {
  store.SetInt(Configure::file_version, version);
  store.SetInt(Configure::first_loading, 1);
  store.SetInt(Configure::opened_level, opened);
}

}  // namespace

TEST(Start, LeadsWhereThePlayerLeftOff) {
  constexpr struct {
    int opened, score;
    const char* scene;
    int level, chapter;
  } cases[] = {
      {4, 0, "PlayNew", 4, 1},
      {5, 0, "LevelMap 1", 5, 1},
      {20, 900, "LevelMap 2", 21, 2},
      {60, 0, "LevelMap 3", 60, 3},
      {61, 0, "LevelMap 1", 61, 4},
      {4100, 900, "LevelMap 1", 4100, 205},
      {9000, 0, "LevelMap 1", 4100, 205},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.opened);
    const Starts device;
    device.HasStored([&](engine::Store& store) {
      Saved(store, 4, each.opened);
      store.SetInt("level" + std::to_string(each.opened) + "-score", each.score);
    });
    device.Run([&] {
      EXPECT_EQ(engine::scenes().Name(), each.scene);
      EXPECT_EQ(LevelFactory::CurrentLevel, each.level);
      EXPECT_EQ(GameData::instance()->ChooseMap, each.chapter);
      EXPECT_EQ(engine::store().GetInt(Configure::opened_level), each.level);
    });
    EXPECT_EQ(support::TakeErrors().size(), each.opened == 9000 ? 1u : 0u);
  }
}

TEST(Start, RegistersANewPlayerOnce) {
  const Starts device;
  for (const bool first : {true, false}) {
    device.Run([&] {
      EXPECT_EQ(engine::scenes().Name(), "PlayNew");
      EXPECT_EQ(LevelFactory::CurrentLevel, 1);
      EXPECT_EQ(GameData::instance()->SendFirstLgoinToCloud, first);
      EXPECT_EQ(engine::store().GetInt(Configure::register_version), Configure::cur_version_code);
    });
  }
}

TEST(Start, LeavesTheSaveOfANewerGameAlone) {
  const Starts device;
  device.HasStored([](engine::Store& store) {
    Saved(store, 5, 40);
    store.SetInt("level39-score", 700);
    store.SetInt("level39-stars", 2);
  });
  engine::WriteFile(device.folder / "settings.json", R"({"links": {"social": "https://page.example"}})");
  device.Run([] {
    const auto notice = [] {
      const Ref<SceneObject> window = SceneObject::Find("ErrorShow(Clone)");
      if (!window) return std::string();
      std::string texts;
      for (const auto& text : window->GetAllInChildren<engine::Text>()) texts += text->text + "|";
      return texts;
    };
    const std::string asked = "Please update the game to the latest version!";
    EXPECT_NE(notice().find(asked), std::string::npos);
    engine::Hand hand;
    for (int i = 0; i < 2; ++i) {
      hand.Back();
      engine::world().Run(0.5);
      EXPECT_EQ(static_cast<bool>(SceneObject::Find("Out(Clone)")), i == 0);
    }
    EXPECT_TRUE(hand.Tap("OkBtn"));
    engine::world().Run(0.5);
    EXPECT_EQ(notice(), "");
    EXPECT_TRUE(hand.Tap("PageBtn"));
    EXPECT_EQ(engine::links().Opened(), std::vector<std::string>{"https://page.example"});
    EXPECT_TRUE(hand.Tap("PlayBtn"));
    levelBtn::current->OnClickLeve2();
    engine::world().Run(3);
    EXPECT_NE(notice().find(asked), std::string::npos);
    EXPECT_EQ(engine::scenes().Name(), "Start");
    hand.Back();
    engine::world().Run(0.5);
    EXPECT_TRUE(hand.Tap("QuitBtn"));
    engine::world().Run(0.5);
    EXPECT_TRUE(engine::world().Quitting());
  });
  device.HasStored([](engine::Store& store) {
    EXPECT_EQ(store.GetInt(Configure::file_version), 5);
    EXPECT_EQ(store.GetInt(Configure::opened_level), 40);
    EXPECT_EQ(store.GetInt("level39-score"), 700);
    EXPECT_EQ(store.GetInt("level39-stars"), 2);
  });
}

TEST(Start, AppliesRemoteValuesBeforeTheFirstLevel) {
  const Starts device;
  std::filesystem::create_directories(device.folder / "services");
  std::ofstream(device.folder / "services/remote.json") << R"({"s5_ab_maxlife": 7, "Level_Move": {"1": 25}})";
  const auto isNewAndFull = [] {
    EXPECT_EQ(Configure::instance()->LevelMoveDict[1], 25);
    EXPECT_EQ(Configure::instance()->life, 7);
  };
  device.Run(isNewAndFull, {2026, 3, 5}, 1.5);
  std::filesystem::remove(device.folder / "services/remote.json");
  device.Run([] {
    EXPECT_EQ(Configure::instance()->GetMaxLife(), 7);
    EXPECT_TRUE(Configure::instance()->LevelMoveDict.empty());
  });
}

TEST(Start, BeginsTheCountersOfTheDayOnce) {
  const Starts device;
  const auto watch = [] {
    Configure::instance()->curShopVideo = 2;
    engine::store().SetInt(Configure::string_shop_video_times, 2);
  };
  device.Run(watch, {2026, 3, 5});
  device.Run(
      [&] {
        EXPECT_EQ(Configure::instance()->curShopVideo, 0);
        watch();
      },
      {2026, 3, 6});
  device.Run([] { EXPECT_EQ(Configure::instance()->curShopVideo, 2); }, {2026, 3, 6, 23});
}

// An unreadable third number must not end the start: services and the new day come after it.
TEST(Start, ReadsAnyVersion) {
  const std::pair<const char*, int> cases[] = {{"2.1", 0}, {"2.1.3b", 0}, {"2.1.7", 7}};
  for (const auto& [version, debug] : cases) {
    const Starts device;
    std::ofstream(device.folder / "settings.json") << R"({"version": ")" << version << "\"}";
    device.Run([debug] {
      EXPECT_EQ(Configure::instance()->versionDebug, debug);
      EXPECT_EQ(Configure::instance()->AnotherDay, "35");
    });
  }
}
