#include <gmock/gmock.h>

#include "engine/base/Text.h"
#include "engine/files/PrivateFolder.h"
#include "engine/ui/Build.h"
#include "hud/result/LevelEndWindow.h"
#include "map/Traveller.h"
#include "map/hard/HardLevel.h"
#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/hard/HardLevelControl.h"
#include "map/hard/HardLevelLists.h"
#include "play/GameManager.h"
#include "shop/rewards/Rewards.h"
#include "support/Log.h"

namespace {

HardLevel& First(Traveller& me) { return *me.player.HardLevelDict.at(1); }

void OpenChapter(Traveller& me) {
  me.Rest();
  me.Map().CenterOn(*me.Map().HardLevelBtn);
  me.Tap("HardLevelBtn");
}

// From the window before it, back to the map.
void WinLevel(Traveller& me) {
  ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 15));
  me.world.Run(0.5);
  me.Tap("PlayBtn");
  ASSERT_TRUE(me.world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }, 30));
  GameManager::current->GM_PassLevel();
  for (int second = 0; second < 120 && !MapScene::instance; ++second) {
    if (const auto result = SceneObject::FindFirst<LevelEndWindow>()) result->LevelEndWindowClickMap("");
    me.world.Run(1);
  }
  ASSERT_TRUE(MapScene::instance);
}

TEST(HardChapter, IsPlayedFromOfferToChestAcrossARestart) {
  const engine::PrivateFolder folder;
  {
    Traveller me(29, folder.Path().string());
    OpenChapter(me);
    EXPECT_TRUE(me.Sees("HardLevelKey") && !me.Sees("HardLevelWin"));
    me.Win(29, 2);
    me.Arrive();
    EXPECT_TRUE(me.Sees("Ghost3", 20));
  }
  {
    Traveller me(0, folder.Path().string());
    OpenChapter(me);
    me.Tap("HardLevel2");
    EXPECT_FALSE(ObjectivesNewControl::IsOpen());
    me.Tap("HardLevel1");
    WinLevel(me);
    ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 15)) << "the road leads on by itself";
    EXPECT_EQ(me.player.HardLevelName, "1-2");
  }
  int hammers = 0;
  {
    Traveller me(0, folder.Path().string());
    OpenChapter(me);
    me.Tap("HardLevel2");
    WinLevel(me);
    hammers = me.player.singleBreaker;
    WinLevel(me);
    EXPECT_TRUE(me.Sees("Gift(Clone)", 15));
  }
  Traveller me(0, folder.Path().string());
  me.Rest();
  EXPECT_EQ(me.player.singleBreaker, hammers + 2);
  EXPECT_EQ(First(me).isGet, 1);
  EXPECT_EQ(me.player.openedLevel, 30);
  EXPECT_EQ(me.Map().GetTargetLevelForMainMapUI(), 30);
}

TEST(HardChapter, AppearsWithTheWinThatOpensItsLevelAndStaysAfterTheNext) {
  for (const int won : {28, 29, 30}) {
    SCOPED_TRACE(won);
    Traveller me(won);
    ASSERT_EQ(First(me).openlevel, 30);
    me.Win(won, 2);
    me.Arrive();
    EXPECT_EQ(me.player.IsOpenHardLevel, won == 29);
    EXPECT_EQ(me.Sees("Ghost3"), won == 30);
    me.world.Run(15);
    EXPECT_EQ(me.Sees("Ghost3"), won >= 29);
    EXPECT_EQ(me.Sees("HardLevelKey"), won == 28);
    const float onScreen =
        me.Map().HardLevelBtn->LocalPosition().y + me.Map().scrollContent->LocalPosition().y;
    if (won == 29) EXPECT_LT(onScreen, me.Map().canvasHeight - 400) << "it appears where the player looks";
  }
}

TEST(HardChapter, WaitsToAppearUntilTheTasksAreClosed) {
  Traveller me(29);
  me.Win(29, 2);
  me.Arrive();
  ASSERT_TRUE(me.world.RunUntil([&] { return !me.StandsOn(29); }, 15));
  me.Tap("TasksBtn", 5);
  EXPECT_FALSE(me.Sees("Ghost3"));
  me.hand.Back();
  EXPECT_TRUE(me.Sees("Ghost3", 5));
}

TEST(HardChapter, AChestThatIsStillDueGivesItsRewardOnce) {
  Traveller me(35);
  First(me).star = {1, 1, 1};
  OpenChapter(me);
  const int hammers = me.player.singleBreaker;
  me.Tap("GiftBox");
  SceneObject::Find("Gift(Clone)")->Get<Popup>()->Close();
  me.world.Run(1);
  me.Tap("GiftBox");
  EXPECT_EQ(me.player.singleBreaker, hammers + 2);
  const auto& [closed, opened] = SceneObject::FindFirst<HardLevelControl>()->GiftBox;
  EXPECT_TRUE(opened->Object().ActiveSelf() && !closed->Object().ActiveSelf());
  EXPECT_TRUE(me.Sees("ItemWin"));
  me.hand.Back();
  me.world.Run(0.5);
  EXPECT_FALSE(me.Sees("HardLevelWin"));
}

TEST(HardChapter, WhoPlaysOnBeforeTheChestOpensSeesItsCoins) {
  Traveller me(32);
  First(me).star = {3, 3, 0};
  OpenChapter(me);
  me.Tap("HardLevel3");
  WinLevel(me);
  EXPECT_GE(Incoming::Of(EnumAll::ITEM_ID::Gold), 100);
  me.world.RunUntil([] { return !GameData::instance()->IsLoadingShow; });
  me.Tap("HardLevel1");
  me.Tap("PlayBtn");
  ASSERT_TRUE(me.world.RunUntil([] { return GameManager::current != nullptr; }));
  EXPECT_EQ(Incoming::Of(EnumAll::ITEM_ID::Gold), 0) << "the purse lacks them";
}

TEST(HardChapter, ADamagedResultCostsOneLineAndNoOtherResult) {
  Traveller me(55);
  for (const std::string bad : {"9999#1:1:1#0", "-1#1:0:0#0", "1#1:1:1:1#0", "1#9:0:0#0", "1#2", "a#b#c"}) {
    me.player.hardLevelData = bad + "&2#3:2:0#0";
    me.player.UpdateHardLevelData("", true);
    EXPECT_EQ(support::TakeErrors().size(), 1u) << bad;
    EXPECT_EQ(First(me).Stars(), 0);
    EXPECT_EQ(me.player.HardLevelDict.at(2)->Stars(), 5);
  }
}

TEST(HardChapter, TheListsLeadToLandsAndChests) {
  Traveller me(80);
  me.player.HardLevelDict.at(2)->star = {3, 2, 0};
  me.Rest();
  me.Tap("HardLevelListBtn");
  Ref<HardLevelMoreBoxBtnControl> third;
  for (const auto& cell : me.Map().HardLevelMoreWin->GetAllInChildren<HardLevelMoreBoxBtnControl>()) {
    EXPECT_EQ(cell->isLocked, cell->index > 3);
    if (cell->index == 2) third = cell;
  }
  EXPECT_EQ(third->StarText->text, "25/69");
  third->Object().SetName("Third");
  me.Tap("Third", 12);
  EXPECT_EQ(me.player.ChooseMap, 3);

  for (const char* button : {"HardLevelListBtn", "ChestsBtn", "Chest4(Clone)"}) me.Tap(button);
  EXPECT_FALSE(me.Sees("HardLevelWin"));
  me.Tap("Chest1(Clone)");
  EXPECT_TRUE(me.Sees("HardLevelWin") && !me.Sees("HardLevelMore(Clone)") &&
              !me.Sees("HardLevelMoreBox(Clone)"));
}

// A level beyond the player would become the next one of the road.
TEST(HardChapter, EachLandHasOneWhoseLevelsLieBehindThePlayer) {
  Traveller me(1);
  ASSERT_EQ(me.player.GetHardLevelShowId().size(), 204u);
  for (const int id : me.player.hardLevelShowId) {
    const HardLevel& chapter = *me.player.HardLevelDict.at(id);
    EXPECT_TRUE(chapter.openlevel > 20 * id + 1 && chapter.openlevel <= 20 * id + 20) << id;
    for (const std::string& level : engine::Split(chapter.levellist, ':'))
      EXPECT_LT(engine::ToInt(level), chapter.openlevel);
  }
}

}  // namespace
