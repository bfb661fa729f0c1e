#include <gtest/gtest.h>

#include <set>

#include "core/tables/JsonLoader.h"
#include "engine/device/WallClock.h"
#include "engine/files/PrivateFolder.h"
#include "events/tasks/DailyTasks.h"
#include "events/tasks/DailyTasksPopupControl.h"
#include "events/tasks/TaskManager.h"
#include "map/Traveller.h"
#include "shop/rewards/RewardPopups.h"

namespace {

// Before the notice board, with the first so many tasks finished.
struct Worker : Traveller {
  explicit Worker(int finished) : Traveller(26) {
    Rest();
    for (int i = 0; i < finished; ++i) player.AddTasksNumList(tasks.TaskId[i], tasks.TaskProMax[i]);
    Map().UpdateTask();
    world.Run(4);
    Tap("TasksBtn");
  }

  void Take(std::string_view button) {
    Tap(button, 2.5);
    EXPECT_TRUE(RewardPopups::IsOpen()) << button;
    hand.Back();
    EXPECT_TRUE(world.RunUntil([] { return !RewardPopups::IsOpen(); }, 8));
    world.Run(0.5);
  }

  TaskManager& tasks = *TaskManager::Instance();
};

}  // namespace

TEST(Tasks, ThreeClaimsOpenTheChestOnce) {
  Worker w(3);
  EXPECT_EQ(std::set(w.tasks.TaskId.begin(), w.tasks.TaskId.end()).size(), 5u);
  w.Map().UpdateTask();
  EXPECT_EQ(w.tasks.TaskPro[0], w.tasks.TaskProMax[0]) << "a count is handed over once";
  EXPECT_EQ(w.Map().TaskRedNumText->text, "3");
  EXPECT_FALSE(w.Sees("GetBtn4"));

  const int coins = w.player.playerCoin;
  for (const char* button : {"GetBtn1", "GetBtn2", "GetBtn3", "ChestBtn"}) w.Take(button);
  EXPECT_EQ(w.player.playerCoin, coins + 10 + 15 + 100);
  EXPECT_FALSE(w.Sees("GetBtn1") || w.Map().TasksRed2->ActiveSelf());
  w.Tap("ChestBtn");
  EXPECT_FALSE(RewardPopups::IsOpen());

  w.tasks.TaskPro[3] = w.tasks.TaskProMax[3] + 7;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK_PRO);
  w.world.Run(1);
  w.Take("GetBtn4");
  const auto count = [](const char* bar) {
    return SceneObject::Find(bar)->Child("Count")->Get<engine::Text>()->text;
  };
  EXPECT_EQ(count("Claims"), "3/3");
}

TEST(Tasks, TheirNoticesAreGoneBeforeAWindowFollowsTheWin) {
  Traveller t(26);
  t.Rest();
  for (int task = 1; task <= 21; ++task) t.player.AddTasksNumList(task, 1);
  t.Win(26, 1);
  t.player.winbuffAdd = true;
  t.Arrive();
  ASSERT_TRUE(t.Sees("DailyTask3(Clone)", 8));
  ASSERT_TRUE(t.world.RunUntil([] { return !PopupManager::Instance()->NothingIsShowing(); }));
  t.world.Run(0.5);
  EXPECT_FALSE(t.Sees("DailyTask3(Clone)"));
}

TEST(Tasks, ProgressThatTheMapHasShownIsOnTheDisk) {
  const engine::PrivateFolder folder;
  Traveller t(26, folder.Path());
  t.Rest();
  t.player.AddTasksNumList(TaskManager::Instance()->TaskId[0], 1);
  t.Map().UpdateTask();
  t.world.Step();
  EXPECT_EQ(engine::Store(folder / "store").GetInt("task_pro_0"), 1);
}

TEST(Tasks, ANoticeTellsOfAllThatCameSinceTheLast) {
  Traveller t(26);
  t.Rest();
  for (const int count : {30, 12}) {  // of a level, and of what was bought after it
    t.player.AddTasksNumList(TaskManager::Instance()->TaskId[0], count);
    t.player.AddTasksWithQuit();
  }
  t.Map().UpdateTask();
  ASSERT_TRUE(t.Sees("AddText", 2));
  EXPECT_EQ(SceneObject::Find("AddText")->Get<engine::Text>()->text, "+42");
}

TEST(Tasks, YesterdaysCannotBeClaimedAfterMidnight) {
  Worker w(1);
  const int coins = w.player.playerCoin;
  engine::wallClock().SetOffset(engine::TimeSpan::Days(1));
  w.settings.AnotherDayCheck(Configure::Today());
  w.Map().TasksWin->Get<DailyTasksPopupControl>()->DailyList[0]->GetTaskBtn();
  w.world.Run(0.1);
  EXPECT_EQ(w.player.playerCoin, coins);
  EXPECT_EQ(w.tasks.Claimed(), 0);
  EXPECT_FALSE(w.Sees("GetBtn1"));
}

TEST(Tasks, AskForNoGhostTrailBeforeThereIsOne) {
  Worker w(0);
  for (const auto& [opened, trails] : {std::pair{29, false}, {30, true}}) {
    w.player.SaveOpendedLevel(opened);
    bool drawn = false;
    for (int day = 0; day < 200; ++day) {
      w.tasks.ResetData();
      for (const int id : w.tasks.TaskId) drawn |= id == 14 || id == 15;
    }
    EXPECT_EQ(drawn, trails);
  }
}

TEST(Tasks, APoorTableStillFillsWhatItCan) {
  Traveller t(26);
  JsonLoader::instance()->TasksDict = {
      {"1", {"0", "4", "9#1", "4", "9#1", "many", "9#1", "", "", "4", "9#1"}},
      {"13", {"0", "1", "9#1", "0", "", "0", "", "0", "", "0", ""}}};
  TaskManager& tasks = *TaskManager::Instance();
  tasks.ResetData();
  EXPECT_EQ(tasks.TaskId, (std::array{1, 1, 0, 0, 1}));
  EXPECT_EQ(tasks.GetTaskRed(), 0);
}
