// A player's year on the shipped tables and remote values. Without SOAK=1 it ends after some weeks.
#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Rooms.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/UiRect.h"
#include "events/schedule/ActivityRow.h"
#include "events/tasks/DailyTasks.h"
#include "events/tasks/DailyTasksPopupControl.h"
#include "events/tasks/TaskManager.h"
#include "map/road/MapScene.h"
#include "services/social/SocialManager.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::DateTime;
using engine::TimeSpan;

namespace {

const DateTime kFirstRace(2026, 12, 14);

// From one start of the game to its end.
class Sitting {
 public:
  Sitting(const engine::PrivateFolder& folder, DateTime utc, int zone)
      : _world({.dataFolder = folder.Path().string(), .templates = AddRooms}) {
    engine::wallClock().Fix(utc, TimeSpan::Hours(zone));
    Player().SaveFirstLoading(1);
    SocialManager::current()->InitializeCloudAndStart();
    EXPECT_TRUE(_world.RunUntil([] { return SocialManager::current()->cloudInitialized; }));
    Arrive();
  }
  ~Sitting() { _world.Step(); }

  static GameData& Player() { return *GameData::instance(); }

  void Win(int levels) {
    for (int i = 0; i < levels; ++i) {
      Player().updateDropItemNum(Player().openedLevel, 1, 0, false);
      Player().SaveOpendedLevel(Player().openedLevel + 1);
    }
    for (int task = 1; task <= 21; ++task) Player().AddTasksNumList(task, 300);
    Arrive();
  }

  // Gives how many the board handed out.
  int ClaimTasks() {
    if (!Player().IsTasksOpen()) return 0;
    MapScene::instance->TasksButtonClick();
    _world.Step();
    int claims = 0;
    for (const Ref<DailyTasks>& note :
         MapScene::instance->TasksWin->Get<DailyTasksPopupControl>()->DailyList) {
      note->GetTaskBtn();
      const Ref<SceneObject> gift = SceneObject::Find("Gift(Clone)");
      claims += gift != nullptr;
      if (gift) gift->Destroy();
      _world.Step();
    }
    return claims;
  }

  void StayPastMidnight() {
    engine::wallClock().Pass(TimeSpan::Seconds(ActivityManager::LeftTimeToNight() + 1));
    EXPECT_TRUE(_world.RunUntil([] { return Configure::instance()->AnotherDay == Configure::Today(); }, 90));
  }

 private:
  void Arrive() {
    Player().ChooseMap = MapScene::ChapterOf(Player().openedLevel);
    engine::scenes().Load(Player().GetLevelMapName(Player().ChooseMap));
    _world.Run(0.1);
  }

  engine::World _world;
};

void ExpectTheDaysEvents() {
  GameData& player = Sitting::Player();
  const DateTime now = engine::wallClock().Local();
  const auto expect = [&](const char* kind, bool isOpen, int level, bool due) {
    EXPECT_EQ(isOpen, due && player.openedLevel >= level) << kind;
  };
  const int sinceFirstRace = static_cast<int>((now - kFirstRace).TotalDays());
  expect("dragon", SceneObject::Find("DragonBtn") != nullptr, 70, sinceFirstRace % 42 < 28);
  expect("geocaching", player.ActivityIsOpen(ActivityRow::Fishing), 45, sinceFirstRace % 7 >= 4);
  expect("volcano", player.ActivityIsOpen(ActivityRow::Volcano), 60, true);
  expect("pirateboss", player.ActivityIsOpen(ActivityRow::Boss), 40, true);
  expect("winbuff", MapScene::instance->WinBuffBtn->ActiveSelf(), 18, true);
}

}  // namespace

TEST(Year, EventsComeAndGoAndNothingIsLostOrTakenTwice) {
  const int days = std::getenv("SOAK") ? 365 : 30;
  engine::PrivateFolder folder;
  DateTime now(2027, 1, 1, 12);
  int zone = 0, coins = -1, starUpDays = 0, sittings = 0;
  for (int day = 0; day < days; ++day) {
    now = now.AddDays(day % 29 == 28 ? -3 : day % 13 == 12 ? 4 : 1);  // a clock set back; days away
    if (day % 10 == 9) zone = zone == 0 ? -8 : 0;
    SCOPED_TRACE(now.Text());
    {
      Sitting morning(folder, now, zone);
      if (coins >= 0) EXPECT_EQ(Sitting::Player().playerCoin, coins);
      morning.Win(4);
      ExpectTheDaysEvents();
      EXPECT_EQ(morning.ClaimTasks(), Sitting::Player().IsTasksOpen() ? 5 : 0);
      coins = Sitting::Player().playerCoin;
      starUpDays += Sitting::Player().IsActivityOpen("starup");
      sittings += Sitting::Player().openedLevel > 64;
    }
    if (day % 4 != 3) continue;
    Sitting evening(folder, now.AddHours(6), zone);
    EXPECT_EQ(evening.ClaimTasks(), 0);
    evening.StayPastMidnight();
    EXPECT_EQ(evening.ClaimTasks(), 0);
    EXPECT_EQ(Sitting::Player().playerCoin, coins);
  }
  EXPECT_GE(starUpDays, sittings / 10);
  EXPECT_LE(starUpDays, sittings / 3);
}

TEST(Year, TheTablesLastForTenYears) {
  for (const DateTime day : {DateTime(2031, 7, 5, 12), DateTime(2036, 12, 27, 12)}) {
    engine::PrivateFolder folder;
    Sitting sitting(folder, day, 0);
    sitting.Win(100);
    ExpectTheDaysEvents();
    EXPECT_TRUE(Sitting::Player().IsActivityOpen("starup"));
  }
}
