#include "core/bus/EventNameConfig.h"
#include "core/text/LocalizationText.h"
#include "engine/device/Sounds.h"
#include "engine/device/WallClock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "events/daily/SevenDays.h"
#include "hud/bar/FruitCounter.h"
#include "map/Traveller.h"
#include "map/entry/BeginBoosterControl.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"
#include "state/ChosenLevel.h"

namespace {

ObjectivesNewControl& Window() { return *SceneObject::FindFirst<ObjectivesNewControl>(); }

void AwaitWindow(Traveller& me) {
  me.Arrive();
  ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 3));
  me.world.Run(0.3);
}

bool Plays(Traveller& me) {
  return me.world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); });
}

TEST(Entry, PlayTakesALifeAndTheArmedBoostersOnce) {
  Traveller me(11);
  me.player.SaveBeginOne(2);
  me.player.SaveBeginTwo(2);
  me.player.SaveBeginThree(2);
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Item8_limit, EnumAll::OutputType::none, 1);
  AwaitWindow(me);
  EXPECT_EQ(Window().LevelNumberText->Shown(), "Level 11");
  EXPECT_TRUE(Window().TargetList[0]->Object().ActiveInScene());
  for (const char* booster : {"Booster1", "Booster1"}) me.Tap(booster, 0.1);  // a double click is one
  for (const char* booster : {"Booster3", "Booster3"}) me.Tap(booster, 0.5);
  me.Tap("PlayBtn", 0.3);
  Window().PlayGameClick();
  const long heard = engine::sounds().Asked();
  me.hand.Back();
  EXPECT_EQ(engine::sounds().Asked(), heard) << "it doesn't close any more";
  engine::wallClock().Fix(engine::wallClock().Utc().AddMinutes(2));
  ASSERT_TRUE(Plays(me));
  EXPECT_EQ(LevelFactory::CurrentLevel, 11);
  EXPECT_EQ(me.settings.life, 4);
  EXPECT_EQ(me.player.beginEffectOne, 1);
  EXPECT_EQ(me.player.beginEffectTwo, 2) << "free until a moment ago";
  EXPECT_EQ(me.player.beginEffectThree, 2);
}

TEST(Entry, TheThirdStarPromisesCoinsWhereItBringsThem) {
  for (const bool isLast : {false, true}) {
    Traveller me(11);
    if (isLast) me.settings.maxLevel = 11;
    AwaitWindow(me);
    EXPECT_EQ(Window().starToGold[2]->ActiveSelf(), !isLast);
  }
}

TEST(Entry, ItsWindowShowsTheStarsTheStreakAndLivesWithoutEnd) {
  for (const bool has : {false, true}) {
    Traveller me(26);
    me.player.SaveLevelStatistics(25, 9000, has ? 2 : 1, false);
    me.player.SaveWinbuffCoin(has ? 2 : 0);
    if (has) me.player.ItemsUpdate(EnumAll::ITEM_ID::LifeInfinite3, EnumAll::OutputType::none, 30);
    me.Rest();
    me.Tap("25");
    EXPECT_EQ(Window().Stars[1]->ActiveSelf(), has);
    EXPECT_FALSE(Window().PirateKingPic->ActiveSelf());
    EXPECT_EQ(Window().WinBuffPic->Enabled(), has);
    EXPECT_EQ(Window().InfiniteLifeObj->ActiveSelf(), has);
  }
}

TEST(Entry, ASlotIsLockedSoldOutOrFreeForATime) {
  {
    Traveller me(6);
    AwaitWindow(me);
    me.Tap("Booster2");
    EXPECT_EQ(SceneObject::Find("BeginBoosterTips(Clone)")->GetInChildren<engine::Text>()->Shown(),
              "Unlocks at level 7");
    me.Tap("Booster2");
    EXPECT_FALSE(me.Sees("BeginBoosterTips(Clone)"));
  }
  Traveller me(11);
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Item9_limit, EnumAll::OutputType::none, 30);
  AwaitWindow(me);
  me.Tap("Booster3");
  EXPECT_TRUE(Window().Boosters[2]->IsUsed());
  me.Tap("Booster1");
  EXPECT_TRUE(me.Sees("ShopProp(Clone)"));
  me.hand.Back();
  me.world.Run(0.5);
  EXPECT_TRUE(ObjectivesNewControl::IsOpen());
}

TEST(Entry, LevelSevenLendsAllBoostersAndOnlyToItself) {
  Traveller me(7);
  AwaitWindow(me);
  for (const auto& booster : Window().Boosters) EXPECT_TRUE(booster->IsUsed());
  me.Tap("CloseBtn");
  EXPECT_FALSE(me.player.isTenFree);
  me.Tap("7");
  me.Tap("PlayBtn");
  ASSERT_TRUE(Plays(me));
  EXPECT_EQ(me.player.beginEffectTwo, 3);
  GameManager::current->GM_PassLevel();
  ASSERT_TRUE(me.Sees("LevelEndWindow(Clone)", 90));
  EXPECT_FALSE(me.player.isTenFree) << "the next level's window would lend them, too";
}

TEST(Entry, LevelSevenLendsWhatIsThereAndOffersTheRest) {
  Traveller me(9);
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Item8, EnumAll::OutputType::none, 1);
  me.Rest();
  me.Tap("7");
  EXPECT_EQ(me.Front(), "ShopProp(Clone)");
  EXPECT_FALSE(Window().Boosters[0]->IsUsed());
  EXPECT_TRUE(Window().Boosters[1]->IsUsed());
}

TEST(Entry, WithoutALifeTheShopOpensAndAHardLevelIsRemembered) {
  Traveller me(30);
  me.Rest();
  me.player.HardLevelId = LevelFactory::CurrentLevel = 12;
  me.Map().ObjectivesButtonClick(1);
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, -5);
  me.world.Run(0.5);
  me.Tap("PlayBtn");
  EXPECT_EQ(me.Front(), "ShopLife(Clone)");
  me.Tap("GoldBuyBtn");
  EXPECT_EQ(me.Front(), "ShopWin(Clone)") << "coins are lacking, too";
  for (int i = 0; i < 2; ++i) {
    me.hand.Back();
    me.world.Run(0.5);
  }
  EXPECT_EQ(me.player.HardLevelId, 12);
  me.Tap("CloseBtn");
  EXPECT_EQ(me.player.HardLevelId, 0);
  me.Tap("30");
  EXPECT_TRUE(me.Sees("ShopLife(Clone)"));
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
}

TEST(Entry, WhoClicksTwiceOnTheLevelWithoutALifeBuysNone) {
  Traveller me(27);
  me.player.SavePlayerCoin(1000);
  me.Rest();
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, -5);
  const engine::Vec2 node = engine::SceneToPixels().Apply(me.Map().NodeOf(27)->Object().Position()).xy();
  for (const int coins : {1000, 1000, 900}) {
    me.hand.TapPixel(node);
    me.world.Run(0.5);
    EXPECT_EQ(me.player.playerCoin, coins);
  }
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, -5);
  me.hand.Back();
  me.world.Run(0.5);
  me.Tap("LifeAdd", 0.2);
  me.Tap("GoldBuyBtn");
  EXPECT_EQ(me.player.playerCoin, 800) << "who goes there means it";
}

TEST(Entry, AnotherWindowsVideoStartsNothing) {
  Traveller me(11);
  AwaitWindow(me);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_LOOK_VIDEO_BACK);
  me.world.Run(5);
  EXPECT_TRUE(MapScene::instance);
  EXPECT_EQ(me.player.beginChooseFour, 0);
}

TEST(Entry, PlayBesideAVideoWorksInEachOfItsForms) {
  for (const auto [opened, form, shown] : {std::array{11, 1, 1}, {50, 2, 2}, {51, 2, 0}, {11, 7, 0}}) {
    Traveller me(opened);
    me.settings.s5_level_playad = form;
    AwaitWindow(me);
    Window().PlayGameADBtn->SetActive(true);
    Window().StarBtnObj->SetActive(false);
    me.world.Step();
    int index = 0;
    for (const auto& each : Window().PlayGameADBtn->Children())
      EXPECT_EQ(each->ActiveSelf(), index++ == shown);
    me.Tap("SmallPlayBtn", 0.1);
    EXPECT_EQ(me.settings.life, LevelFactory::HasLayout(opened) ? 4 : 5);
  }
}

TEST(Entry, TheLevelThatThePlayerChoseIsNotReplacedByTheNextOne) {
  Traveller me(5);
  me.Arrive();
  me.Tap("4", 2);
  me.Tap("PlayBtn");
  ASSERT_TRUE(Plays(me));
  EXPECT_EQ(LevelFactory::CurrentLevel, 4);
}

TEST(Entry, ARunBeginsAtItsFirstLevelAndTriesALostOneAgain) {
  Traveller me(11);
  me.settings.AutoRunLevel = true;
  me.settings.LevelStart = 4;
  me.Arrive();
  ASSERT_TRUE(Plays(me));
  EXPECT_EQ(LevelFactory::CurrentLevel, 4);
  LevelFactory::CurrentLevel = 5;
  GameManager::current->OpenAgainWinObject();
  me.world.Run(0.5);
  EXPECT_TRUE(me.player.IsLoadingShow);
  EXPECT_EQ(LevelFactory::CurrentLevel, 5);
}

TEST(Entry, AHandShowsANewPlayerWhereToTap) {
  Traveller me(1);
  me.Rest();
  me.world.Run(5);
  EXPECT_TRUE(me.Map().GuideHand->ActiveInScene());
  me.Tap("GuideHand");
  EXPECT_TRUE(Plays(me)) << "the first level needs no window";
}

TEST(Arrival, OneOfferOpensByItselfElseTheNextLevel) {
  const struct {
    int opened;
    const char* window;
    void (*prepare)(Traveller&);
  } kCases[] = {
      {15, "ObjectivesNew", [](Traveller&) { engine::store().Delete(Configure::string_seven_day_date); }},
      {16, "DailyRewardsPopup", [](Traveller&) { engine::store().Delete(Configure::string_seven_day_date); }},
      {12, "ObjectivesNew",
       [](Traveller& me) { me.player.IsAutoRemoveAds = false, me.settings.s5_ab_insert_buyremove = 1; }},
      {12, "AbsTip",
       [](Traveller& me) {
         me.player.IsAutoRemoveAds = false, me.settings.s5_ab_insert_buyremove = 1;
         StartAdverts();  // without any there is nothing to be rid of
       }},
      {29, "ThanksGivingGift",
       [](Traveller& me) { me.player.IsAutoShowedThanksGivingGif = false, me.settings.s5_ab_autoshow = 1; }},
      {31, "GoldenPig", [](Traveller& me) { me.player.goldenPigCoin = 600, me.settings.s5_ab_autoshow = 1; }},
      {9, "NewGift", [](Traveller& me) { me.player.silverCoinCount = 7; }},
      {9, "Gift", [](Traveller& me) { me.settings.returnGiftCanGet = true; }},
  };
  for (const auto& row : kCases) {
    Traveller me(row.opened);
    row.prepare(me);
    me.Arrive();
    me.world.Run(3);
    EXPECT_TRUE(me.Sees(std::string(row.window) + "(Clone)")) << row.window;
    EXPECT_EQ(ObjectivesNewControl::IsOpen(), std::string_view(row.window) == "ObjectivesNew") << row.window;
  }
}

TEST(Arrival, NoOfferOpensBehindALevelTappedWhileTheFigureWalksIn) {
  Traveller me(41);
  me.player.IsAutoShowedThanksGivingGif = false;
  me.settings.s5_ab_autoshow = 1;
  me.player.OpenObjectivesAfterMapSwitch = true;
  me.Arrive();
  me.Tap("41", 5);
  EXPECT_TRUE(ObjectivesNewControl::IsOpen());
  EXPECT_FALSE(me.Sees("ThanksGivingGift(Clone)"));
}

TEST(Arrival, TheDailyRewardMovesOnOnlyWhenItWasTaken) {
  for (const auto& [day, taken, next] : {std::tuple{3, 0, 3}, {3, 1, 4}, {7, 1, 1}}) {
    Traveller me(18);
    engine::store().SetText(Configure::string_seven_day_date, "yesterday");
    engine::store().SetInt(Configure::string_seven_day_num, day);
    engine::store().SetInt(Configure::string_seven_day_isget, taken);
    me.Arrive();
    EXPECT_EQ(SevenDays::Day(), next);
  }
}

TEST(Arrival, TheDailyRewardAndItsMarketComeAfterAllThatIsOwedAndBeforeTheLevel) {
  Traveller me(86);
  engine::store().Delete(Configure::string_seven_day_date);
  for (const char* owed : {"9#50", "9#80"}) OwedRewards::Add(owed, EnumAll::OutputType::pirateGift);
  me.Arrive();
  for (int second = 0; second < 20 && !me.Sees("DailyRewardsPopup(Clone)", 1); ++second) me.hand.Back();
  EXPECT_TRUE(me.Sees("DailyRewardsPopup(Clone)"));
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  for (int window = 0; window < 2; ++window) {
    me.hand.Back();
    me.world.Run(3);
  }
  EXPECT_TRUE(me.Sees("CollectActivity(Clone)"));
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
}

TEST(Arrival, TheDailyRewardThatWasTakenAmongOthersDoesNotComeAgain) {
  Traveller me(18);
  engine::store().Delete(Configure::string_seven_day_date);
  OwedRewards::Add("9#50", EnumAll::OutputType::pirateGift);
  me.Arrive();
  me.world.Run(2);
  me.hand.Back();
  me.world.Run(1.8);
  ASSERT_TRUE(RewardPopups::IsOpen()) << "its coins still land";
  me.Tap("DailySignBtn");
  me.Tap("DailyTakeBtn", 3);
  me.hand.Back();
  EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
  EXPECT_FALSE(me.Sees("DailyRewardsPopup(Clone)", 1));
}

TEST(Arrival, ALevelThatIsTappedAmongRewardsOpensAfterTheLast) {
  Traveller me(18);
  for (const char* owed : {"9#50", "9#80"}) OwedRewards::Add(owed, EnumAll::OutputType::pirateGift);
  me.Arrive();
  me.Map().ObjectivesButtonClick(0);
  for (int reward = 0; reward < 2; ++reward) {
    me.world.Run(4);
    EXPECT_TRUE(RewardPopups::IsOpen());
    EXPECT_FALSE(ObjectivesNewControl::IsOpen());
    me.hand.Back();
  }
  EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
}

TEST(Arrival, WhoTapsOnAndOnToTakeRewardsChoosesNoLevelBehindThem) {
  for (const bool isFast : {false, true}) {  // and doesn't see at once that there are no more
    Traveller me(18);
    for (const char* owed : {"9#50", "9#80", "9#60"}) OwedRewards::Add(owed, EnumAll::OutputType::pirateGift);
    me.Arrive();
    const engine::Vec3 old = me.Map().NodeOf(17)->Object().Position();
    const auto goesOn = [&] {
      return isFast ? !ObjectivesNewControl::IsOpen() : !OwedRewards::All().empty();
    };
    for (int tap = 0; tap < 200 && goesOn(); ++tap) {
      me.hand.TapPixel(engine::SceneToPixels().Apply(old).xy());
      me.world.Run(isFast ? 0.2 : 0.4);
    }
    ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 8) || ObjectivesNewControl::IsOpen());
    EXPECT_EQ(LevelFactory::CurrentLevel, 18);
  }
}

// Each kind of popup, with what flies to the purse and what flies into the bag.
TEST(Arrival, NoTapReachesTheMapBetweenTwoRewards) {
  for (const bool inBox : {false, true}) {
    for (const char* goods : {"9#50", "0#2"}) {
      SCOPED_TRACE(testing::Message() << goods << (inBox ? " in a box" : ""));
      Traveller me(18);
      me.Rest();
      for (int reward = 0; reward < 2; ++reward) {
        if (inBox) {
          RewardPopups::GiveInBox({.itemList = goods, .outPutType = EnumAll::OutputType::dailyTask});
        } else {
          RewardPopups::Give(goods, EnumAll::OutputType::dailyTask);
        }
      }
      me.world.Run(3);
      me.hand.Back();
      while (RewardPopups::AnyWait()) {
        me.world.Step();
        ASSERT_TRUE(PopupManager::Instance()->Covers(engine::screen().Size() * 0.5f));
      }
    }
  }
}

TEST(Arrival, ALevelOfARaceThatWasLeftAmongRewardsDoesNotOpen) {
  Traveller me(95);
  OwedRewards::Add("9#50", EnumAll::OutputType::pirateGift);
  me.Arrive();
  ChooseLevel({.kind = LevelKind::Pirate, .number = 82, .name = "1-1"});
  me.Map().ObjectivesButtonClick(1);
  ChooseLevel({});
  ASSERT_TRUE(me.Sees("NewGift(Clone)", 5));
  me.world.Run(2);
  me.hand.Back();
  EXPECT_FALSE(me.Sees("ObjectivesDifficulty(Clone)", 5));
}

TEST(Arrival, TheNextLevelsWindowComesByItselfOnceAVisit) {
  constexpr int kHard = 60, kBossComes = 8;
  struct Case {
    int level, streak;
    bool won;
  };
  for (const auto& [level, streak, won] :
       {Case{55, 0, false}, {kHard, 0, false}, {55, 0, true}, {55, kBossComes, true}}) {
    Traveller me(level);
    me.player.SaveWinbuffCoin(streak);
    if (won) me.Win(level, 3);
    me.Arrive();
    ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 20));
    me.Tap("CloseBtn");
    me.Map().LuckySpinButtonClick();
    me.world.Run(0.5);
    me.hand.Back();
    me.world.Run(2);
    EXPECT_EQ(me.Front(), "") << "level " << level << ", streak " << streak << (won ? ", after a win" : "");
    me.Map().ObjectivesNewButtonClick(false);
    EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  }
}

TEST(Arrival, TheNoticeOfARaceCoversNoWindowThatCameMeanwhile) {
  Traveller me(61);
  me.Rest();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_TIP);
  me.Map().TasksButtonClick();
  EXPECT_FALSE(me.Sees("VolcanoTip(Clone)", 1));
  me.hand.Back();
  EXPECT_TRUE(me.Sees("VolcanoTip(Clone)", 2));
}

TEST(Arrival, WhatALevelDidForTheTasksIsHandedOverOnce) {
  Traveller me(25);
  me.player.AddTasksNumList(9, 1);
  me.Win(25, 1);
  me.Arrive();
  EXPECT_EQ(me.player.TasksNumList[9], 0);
}

}  // namespace
