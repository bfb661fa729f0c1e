#include "../map/Traveller.h"
#include "Killed.h"
#include "core/tables/JsonLoader.h"
#include "core/text/LocalizationText.h"
#include "core/util/TimeUtil.h"
#include "engine/files/Store.h"
#include "events/daily/DailyRewardsPopupControl.h"
#include "hud/bar/HeaderMoves.h"
#include "map/MapWindows.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "services/PracticePanels.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/videos/FreeGiftControl.h"
#include "shop/videos/FreeGifts.h"
#include "shop/videos/GoldCoinTips.h"
#include "shop/videos/VideoOfferButton.h"

namespace {

using engine::TimeSpan;

void TakeRewards(Traveller& me) {
  for (int second = 0; second < 20 && RewardPopups::IsBusy(); ++second) {
    me.hand.Back();
    me.world.Run(1);
  }
  EXPECT_FALSE(RewardPopups::IsBusy());
}

void RestAtNoon(Traveller& me) {
  engine::wallClock().Fix({2030, 3, 10, 12});
  SevenDays::MarkClaimed();
  me.Rest();
  StartVideos();
}

bool AwaitPlay(engine::World& world) {
  return world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; });
}

// --- The seven days ---

TEST(SevenDays, OneGiftADayInARoundThatMissedDaysDoNotBreak) {
  Customer game;
  for (int visit = 0; visit < 8; ++visit) {
    game.Open(MapWindows::kDailyRewards, "CanvasH");
    const int day = visit % 7 + 1;
    game.Tap("Day" + std::to_string(day % 7 + 1), 0.1);
    ASSERT_TRUE(SevenDays::CanGet()) << "tomorrow's card gives nothing";
    game.Tap(visit % 2 ? "DailyTakeBtn" : "Day" + std::to_string(day), 1.2);
    ASSERT_EQ(OwedRewards::All().size(), 1u);
    EXPECT_EQ(Rewards::Write(OwedRewards::All()[0].goods), SevenDays::RewardOf(day));
    game.TakeRewards();
    engine::wallClock().Pass(TimeSpan::Days(visit == 2 ? 5 : 1));
  }
}

TEST(SevenDays, ATakenDayCountsDownToTheNext) {
  Customer game;
  SevenDays::MarkClaimed();
  game.Open(MapWindows::kDailyRewards, "CanvasH");
  DailyRewardsPopupControl& week = *SceneObject::FindFirst<DailyRewardsPopupControl>();
  game.Tap("Day1");
  EXPECT_THAT(week.NextTimeText->text, testing::StartsWith("00:09:"));
  EXPECT_EQ(week.DailyReawrdList[1]->DayText->Shown(), "Tomorrow");
  EXPECT_FALSE(RewardPopups::IsBusy());
  engine::wallClock().Pass(TimeSpan::Minutes(10));
  game.world.Step();
  game.Tap("DailyTakeBtn");
  game.TakeRewards();
  EXPECT_EQ(game.Holdings(), "0#1");
}

TEST(SevenDays, AVideoDoublesItWhereverTheGameIsKilled) {
  KillAtEveryFrame(
      [](Customer& game) {
        StartVideos();
        game.Open(MapWindows::kDailyRewards, "CanvasH");
        game.Tap("DailyDoubleBtn", 2);
        game.TakeRewards();
        EXPECT_EQ(game.Holdings(), "9#80");
      },
      [](Customer& again) { EXPECT_EQ(again.Holdings(), SevenDays::CanGet() ? "" : "9#80"); });
}

TEST(SevenDays, AVideoThatEndsAfterMidnightLeavesTheNewDayItsGift) {
  Customer game;
  StartVideos();
  Outside().orders.panels = MakePracticePanels();
  game.Open(MapWindows::kDailyRewards, "CanvasH");
  game.Tap("DailyDoubleBtn", 1);
  engine::wallClock().Pass(TimeSpan::Minutes(10));
  ASSERT_TRUE(game.world.RunUntil(RewardPopups::IsBusy, 8));
  EXPECT_FALSE(SceneObject::Find("DailyDoubleBtn")) << "the window closes";
  game.TakeRewards();
  EXPECT_EQ(game.Holdings(), "9#80");
  EXPECT_TRUE(SevenDays::CanGet());
  EXPECT_EQ(SevenDays::Day(), 2);
}

TEST(SevenDays, OnTheMapItComesByItselfAndLeadsToTheNextLevel) {
  Traveller me(18);
  engine::store().Delete(Configure::string_seven_day_date);
  me.Arrive();
  ASSERT_TRUE(me.Sees("DailyTakeBtn", 3));
  me.world.Run(0.5);
  EXPECT_FALSE(me.Sees("CloseBtn"));
  for (int press = 0; press < 3; ++press) me.hand.Back();
  EXPECT_EQ(OwedRewards::All().size(), 1u) << "owed with the mark, long before it is shown";
  me.world.Run(1);
  TakeRewards(me);
  EXPECT_EQ(me.player.playerCoin, 40);
  EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 3));
  EXPECT_NE(me.settings.WaitOpen, "DailyRewardsPopup");

  me.world.Run(0.5);
  me.hand.Back();
  me.world.Run(0.5);
  me.Tap("DailySignBtn");
  EXPECT_FALSE(me.Sees("DailyTakeBtn"));
  me.Tap("CloseBtn");
  EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());
}

// --- The free gift ---

TEST(FreeGift, TheLaterOfTwoRowsWinsAndNoRowGivesAHammer) {
  Customer game;
  JsonLoader::instance()->FreeGiftList = {{2, 30, 60, "9#2"}, {1, 0, 40, "9#1"}, {21, 0, 100, "9#3"}};
  EXPECT_EQ(FreeGifts::RewardFor(29), "9#1");
  EXPECT_EQ(FreeGifts::RewardFor(37), "9#2");
  EXPECT_EQ(FreeGifts::RewardFor(60), "0#1");
}

TEST(FreeGift, OneForAVideoAndTheNextInTenMinutes) {
  Traveller me(22);
  RestAtNoon(me);
  JsonLoader::instance()->FreeGiftList = {{1, 0, 100, "2#3"}};
  for (const int bombs : {3, 6}) {
    me.Tap("FreeGiftBtn");
    const Ref<FreeGiftControl> window = SceneObject::FindFirst<FreeGiftControl>();
    me.Tap("LookVideoBtn", 0);
    ASSERT_TRUE(me.world.RunUntil([&] { return window->Get<Popup>()->IsClosing(); }, 3));
    EXPECT_EQ(window->GiftItem->itemId, 2);
    me.world.Run(1);
    TakeRewards(me);
    me.Tap("FreeGiftBtn");
    me.Tap("LookVideoBtn", 2);
    EXPECT_EQ(me.player.columnBreaker, bombs);
    EXPECT_THAT(SceneObject::FindFirst<VideoOfferButton>()->NextFreeTurnTimerText->text,
                testing::StartsWith("09:"));
    me.Tap("CloseBtn");
    engine::wallClock().Pass(TimeSpan::Minutes(10));
  }
}

TEST(FreeGift, CoinsComeFiveTimesADay) {
  Traveller me(22);
  me.settings.s5_ab_freegift_justgold = 1;
  RestAtNoon(me);
  me.Tap("FreeGiftGoldBtn");
  for (int left = 5; left > 0; --left) {
    EXPECT_EQ(SceneObject::FindFirst<FreeGiftGoldControl>()->proText->text, std::to_string(left) + "/5");
    me.Tap("LookVideoBtn", 2);
    TakeRewards(me);
  }
  me.world.Run(3);
  EXPECT_EQ(me.Map().coinText->text, "100");
  EXPECT_FALSE(me.Sees("FreeGiftGold(Clone)") || me.Sees("FreeGiftGoldBtn"));
}

// --- Coin levels ---

TEST(CoinLevels, TheFirstIsFreeAndTheNextCostsFiveMinutesAndAVideo) {
  Traveller me(27);
  me.settings.s5_ab_goldcoin_level = 1;
  RestAtNoon(me);
  me.Tap("GoldCoinBtn");
  me.Tap("CoinLevelBtn");
  ASSERT_TRUE(AwaitPlay(me.world));
  EXPECT_EQ(LevelFactory::CurrentLevel, 40001);
  HeaderMoves::current->SetMoves(0, 0, false);  // the show would bring more silver
  me.player.silverCoinCount = 37;
  const int coins = me.player.playerCoin;
  GameManager::current->GM_PassLevel();
  ASSERT_TRUE(me.Sees("JumpBtn", 90));
  me.world.Run(1);
  EXPECT_FALSE(SceneObject::Find("Star3Gift")) << "stars bring nothing here";
  EXPECT_EQ(engine::store().GetInt(Configure::string_goldcoin_current_progress), 2);
  EXPECT_EQ(OwedRewards::All().size(), 1u) << "stored with the progress";
  me.Tap("JumpBtn", 1);
  me.Tap("ToMapBtn");
  ASSERT_TRUE(me.Sees("NewGift(Clone)", 10));
  TakeRewards(me);
  EXPECT_EQ(me.player.playerCoin, coins + 37);
  ASSERT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 3));
  me.world.Run(0.5);
  EXPECT_EQ(LevelFactory::CurrentLevel, 27);
  me.hand.Back();
  me.world.Run(0.5);

  me.Tap("GoldCoinBtn");
  me.Tap("CoinLevelBtn");
  for (const auto& [since, shown] : {std::pair{-900.0, "5:00"}, {10.4, "4:49"}, {59.5, "4:00"}}) {
    engine::store().SetText(Configure::string_goldcoin_last_complete_time,
                            TimeUtil::GetGameTime().AddSeconds(-since).Text());
    me.world.Step();
    EXPECT_EQ(SceneObject::FindFirst<VideoOfferButton>()->NextFreeTurnTimerText->text, shown);
  }
  engine::wallClock().Pass(TimeSpan::Minutes(5));
  me.world.Step();
  me.Tap("CoinLevelBtn");
  ASSERT_TRUE(AwaitPlay(me.world));
  EXPECT_EQ(LevelFactory::CurrentLevel, 40002);
}

// --- In a level ---

TEST(LevelHelp, TheLevelWaitsForOneOfThreeAndGoesOn) {
  for (const int choice : {1, 2, 3}) {
    Traveller me(22);
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(AwaitPlay(me.world));
    const int moves = HeaderMoves::current->MoveCount;
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_COMMON_BYVIDEO, "LevelAdGift");
    me.world.Run(1);
    me.hand.Back();
    me.world.Run(2);
    EXPECT_EQ(GameManager::current->GameMode, GameModes::Paused);
    me.Tap("Help" + std::to_string(choice), 0.15);
    if (choice == 2) EXPECT_TRUE(GameManager::current->IsFly);
    me.world.Run(8);
    EXPECT_FALSE(me.Sees("LevelAdProp(Clone)"));
    EXPECT_EQ(GameManager::current->GameMode, GameModes::Play);
    EXPECT_TRUE(GameManager::current->AllowMove);
    EXPECT_EQ(HeaderMoves::current->MoveCount, moves + (choice == 3 ? 3 : 0));
  }
}

}  // namespace
