#include <gtest/gtest.h>

#include "board/Level.h"
#include "core/tables/JsonLoader.h"
#include "engine/device/WallClock.h"
#include "events/pirate/PirateLadder.h"
#include "events/snail/SnailRacingData.h"
#include "events/volcano/VolcanoData.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "play/GameManager.h"
#include "play/Pilot.h"
#include "shop/rewards/OwedRewards.h"
#include "support/Log.h"

using engine::TimeSpan;

namespace {

// On a day on which all three races are open.
struct Racer : Traveller {
  explicit Racer(int opened = 95) : Traveller(opened) {
    engine::wallClock().Fix({2026, 12, 22, 12});
    SkipDailyGift();
  }

  // From the button that opens the window before a level.
  void Enter(std::string_view button) {
    Tap(button, 1);
    Tap("PlayBtn");
    ASSERT_TRUE(world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }, 20));
    world.Run(1);
  }
  void WinLevel() { GameManager::current->GM_PassLevel(); }
  void GiveUp() {
    hand.Back();
    world.Run(1);
    Tap("QuitBtn", 1);
    if (Sees("QuitBtn")) Tap("QuitBtn", 1);
  }
  void BackOnMap() {
    ASSERT_TRUE(world.RunUntil([] { return static_cast<bool>(MapScene::instance); }, 90));
    world.Run(4);
    for (int tap = 0; tap < 20 && MapWindows::RewardOpen(); ++tap) {  // a card for the album
      hand.Back();
      world.Run(4);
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
    engine::wallClock().Pass(TimeSpan::Hours(hours));
    SkipDailyGift();
    world.Run(1.5);
  }

  VolcanoData& volcano = *VolcanoData::Instance();
  SnailRacingData& snail = settings.GetSnailRacingData();
};

}  // namespace

TEST(Volcano, FromItsButtonToTheShareOfThePot) {
  Racer r;
  r.Rest();
  r.volcano.IsGuide = true;
  r.Tap("VolcanoBtn");
  r.Tap("JoinBtn", 2);
  r.Tap("GoOnBtn", 1);
  for (int step = 0; step < 3; ++step) r.Tap("GuideMask");
  r.Enter("RacePlayBtn");
  r.WinLevel();
  ASSERT_TRUE(r.Sees("VolcanoPanel(Clone)", 90));
  EXPECT_EQ(r.volcano.PassLevel(), 1);
  EXPECT_EQ(r.volcano.ClossPeople / 10, 7);

  r.Arrive();
  r.world.Run(12);
  while (r.Sees("PopupBackground")) r.Back();
  const int coins = r.player.playerCoin;
  for (int win = 2; win <= 9; ++win) r.volcano.SetPassLevel();
  EXPECT_EQ(r.player.playerCoin, coins + 1000 / r.volcano.EndPeople) << "once, whatever is won afterwards";
  r.Tap("VolcanoBtn");
  r.Back();
  r.world.Run(1.5);
  r.Tap("TakeShareBtn", 3);
  r.Back();
  EXPECT_EQ(r.volcano.ActivityState, VolcanoData::Finished);
  r.Wait(13);
  EXPECT_EQ(r.volcano.ActivityState, VolcanoData::Waiting);
  EXPECT_EQ(r.player.playerCoin, r.volcano.endGoldNum);
}

TEST(Volcano, ALossLeadsToTheMapAndHalfAnHourOfWaiting) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  r.Tap("VolcanoBtn");
  r.Enter("RacePlayBtn");
  r.GiveUp();
  ASSERT_TRUE(r.Sees("VolcanoPanel(Clone)", 2));
  r.world.Run(5);
  r.Tap("RaceGoOnBtn");
  r.BackOnMap();
  EXPECT_EQ(r.volcano.ActivityState, VolcanoData::CoolingDown);
  r.Wait(0.51);
  EXPECT_EQ(r.volcano.ActivityState, VolcanoData::Waiting);
  r.volcano.Join();
  EXPECT_FALSE(r.volcano.LevelLost);
}

TEST(Volcano, ARaceThatTimesOutOrCannotBeReadOffersTheNext) {
  Racer r;
  r.Rest();
  for (const bool isDamaged : {false, true}) {
    r.volcano.Join();
    if (isDamaged) engine::store().SetText("RESIDUETIME_VOLCANO", "soon");
    r.Wait(isDamaged ? 0 : 24.1);
    ASSERT_TRUE(r.Sees("TimeOut", 1));
    r.Tap("OkBtn", 1);
    EXPECT_TRUE(r.Sees("JoinBtn"));
    EXPECT_EQ(support::TakeErrors().size(), isDamaged ? 1u : 0u);
    r.Back();
  }
}

TEST(Volcano, ARestartAfterTheLastWinPaysNothingMore) {
  Racer r;
  r.settings.volcanoDataAsset.volcanoes.clear();
  r.volcano.Join();
  for (int win = 0; win < VolcanoData::kStages; ++win) r.volcano.SetPassLevel();
  const int coins = r.player.playerCoin;
  engine::store().SetInt("PASSLEVEL_VOLCANO", 8);
  VolcanoData again;
  again.Init();
  again.SetPassLevel();
  EXPECT_EQ(again.ActivityState, VolcanoData::Finished);
  EXPECT_EQ(again.PassLevel(), 7);
  EXPECT_EQ(again.Share(), 100);
  EXPECT_EQ(r.player.playerCoin, coins);
}

TEST(Snail, ALevelIsAStepOrABalloonAndAFloorOpensItsChest) {
  Racer r;
  r.snail.Add_curFloorProgress(2);
  r.Rest();
  r.Tap("DragonBtn", 3);
  const int lives = r.settings.life;
  r.Enter("SnailPlayBtn");
  r.GiveUp();
  r.BackOnMap();
  EXPECT_EQ(r.snail.BalloonCount, 2);
  EXPECT_EQ(r.settings.lifeAct, 2);
  r.Back();
  r.world.Run(1);
  EXPECT_FALSE(r.Map().SaveGoldenDragonWin) << "the back key closes a tower that opened with the map";

  r.Tap("DragonBtn", 3);
  r.Enter("SnailPlayBtn");
  r.WinLevel();
  r.BackOnMap();
  EXPECT_EQ(r.snail.curFloorIndex, 2);
  EXPECT_EQ(r.snail.BalloonCount, 3);
  EXPECT_EQ(r.settings.lifeAct, 2);
  EXPECT_EQ(r.settings.life, lives);
  EXPECT_EQ(LevelFactory::CurrentLevel, 95);
  EXPECT_EQ(r.player.openedLevel, 95);

  r.Tap("Chest1");
  EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_GET_SNAILRACINT_AWARD, {1});
  EXPECT_EQ(OwedRewards::All().size(), 1u);
}

TEST(Snail, TheLastBalloonCostsTheFloorButNeverTheTop) {
  Racer r;
  const auto loseAll = [&r] {
    for (int i = 0; i < 3; ++i) r.snail.Add_BalloonCount(-1);
    return SnailRacingData().curFloorProgress;
  };
  for (int win = 0; win < 5; ++win) r.snail.Add_curFloorProgress(1);
  EXPECT_EQ(loseAll(), r.snail.Get_FloorInfo(2)->minCount);
  while (!r.snail.IsTop()) r.snail.Add_curFloorProgress(1);
  EXPECT_EQ(loseAll(), r.snail.Get_FloorInfo(11)->maxCount);

  r.snail.TakeSnapshot();
  r.Rest();
  r.Tap("DragonBtn", 2);
  EXPECT_FALSE(r.Sees("SnailPlayBtn"));
  r.Tap("Chest11");
  EXPECT_TRUE(r.snail.IsGet(11));
  r.snail.ClearData();
  EXPECT_FALSE(SnailRacingData().IsGet(11));
}

TEST(Snail, WithoutALifeItsShopSellsOne) {
  Racer r;
  r.Rest();
  r.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -3);
  r.player.SavePlayerCoin(450);
  r.Tap("DragonBtn");
  r.Tap("SnailPlayBtn");
  for (int tap = 0; tap < 4; ++tap) r.hand.Tap("BuyLifeBtn"), r.world.Run(0.6);
  EXPECT_EQ(r.settings.lifeAct, 3);
  EXPECT_EQ(r.player.playerCoin, 150);
}

TEST(Pirate, ThreeWinsMakeARungALossTakesItsStepsAndARankPaysOnce) {
  Racer r;
  r.Rest();
  const int lives = r.settings.life;
  r.Tap("PirateKingBtn");
  for (const bool wins : {true, false, true, true, true}) {
    r.Enter("PiratePlayBtn");
    wins ? r.WinLevel() : r.GiveUp();
    r.BackOnMap();
    if (!wins) EXPECT_EQ(r.player.piratekingPro, 0);
  }
  EXPECT_EQ(r.player.piratekingLevel, 2);
  EXPECT_EQ(r.player.piratekingNum, 10 + 10 + 15 + 25);
  EXPECT_EQ(r.settings.life, lives - 1);
  EXPECT_EQ(r.player.openedLevel, 95);

  r.Tap("AwardsBtn", 2);
  r.Tap("ClaimRank1");
  EXPECT_EQ(OwedRewards::All().size(), 1u);
  EXPECT_FALSE(PirateRank::All().front().IsDue());
}

TEST(Pirate, HisBayOpensWithoutTablesAndLeavesNothingBehind) {
  Racer r;
  r.Rest();
  JsonLoader::instance()->PiratekingLevelDict.clear();
  JsonLoader::instance()->PiratekingAwardDict.clear();
  r.Tap("PirateKingBtn");
  r.Tap("AwardsBtn", 1);
  r.Back();
  r.Back();
  EXPECT_EQ(r.player.PirateKingId, 0);
}

TEST(Silver, AChestThatIsPassedLeadsToItsLevelAndBack) {
  Racer r(45);
  r.player.ChooseMap = MapScene::ChapterOf(40);
  r.Arrive();
  r.world.Run(3);
  r.Map().CenterOn(r.Map().NodeOf(40)->Object());
  r.world.Run(1);
  r.Tap("SilverBtn");
  r.Tap("CloseBtn");
  EXPECT_EQ(r.player.SilverCoinId, 0);

  r.Map().CenterOn(r.Map().NodeOf(40)->Object());
  r.world.Run(1);
  r.Enter("SilverBtn");
  EXPECT_EQ(GameManager::current->level->LevelNumber, 126);
  r.WinLevel();
  r.BackOnMap();
  EXPECT_EQ(r.player.SilverCoinId, 0);
  EXPECT_EQ(r.player.openedLevel, 45);
}

TEST(Snail, ThePilotKnowsTheEndOfALevelWithoutAResult) {
  Racer r;
  const int level = r.snail.Get_FloorInfo(1)->Levels.front();
  r.player.Set_LevelInfo(3, level, 25001, "1", "", 0);
  const Pilot::End end = Pilot(r.world).Play(level).end;
  EXPECT_EQ(end, r.snail.curFloorProgress == 1 ? Pilot::End::Won : Pilot::End::Lost);
}
