#include "Racer.h"
#include "board/Level.h"
#include "core/tables/JsonLoader.h"
#include "core/tables/SnailRacingFloorInfo.h"
#include "core/windows/PopupOpener.h"
#include "engine/base/Text.h"
#include "engine/draw/Visual.h"
#include "engine/files/Store.h"
#include "engine/ui/Text.h"
#include "events/pirate/PirateLadder.h"
#include "events/snail/SnailControl.h"
#include "events/snail/SnailFloorControl.h"
#include "events/volcano/VolcanHeads.h"
#include "events/volcano/VolcanoBack.h"
#include "events/volcano/VolcanoPanel.h"
#include "hud/windows/AtStake.h"
#include "hud/windows/SeasonTipsControl.h"
#include "play/Pilot.h"
#include "services/Adverts.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "support/Log.h"

using engine::TimeSpan;

namespace {

int CoinsIn(std::string_view reward) {
  int coins = 0;
  for (const Good& good : Rewards::Read(reward)) coins += good.IsCoins() ? good.count : 0;
  return coins;
}

int BalloonsSeen() {
  const auto isFull = [](const Look<SceneObject>& balloon) { return balloon->LocalScale().x > 0.9f; };
  return static_cast<int>(std::ranges::count_if(SceneObject::FindFirst<SnailControl>()->balloons, isFull));
}

void GoToSilverChest(Racer& r) {
  r.player.ChooseMap = MapScene::ChapterOf(40);
  r.Arrive();
  r.CloseWindows();
  r.Map().CenterOn(r.Map().NodeOf(40)->Object());
  r.world.Run(1);
}

// Wins a level of the race, with a full piggy bank.
bool JumpsInVolcano(Racer& r) {
  r.player.SaveGoldenPigCoin(600);
  r.volcano.Join();
  engine::scenes().Load("PlayNew");
  r.AwaitPlay();
  r.WinLevel();
  return r.Sees("VolcanoPanel(Clone)", 90);
}

// Closes a window when the clips of the frame are over.
class LateCloser : public Component {
 public:
  Ref<SceneObject> window;

 protected:
  void LateUpdate() override {
    if (const Ref<SceneObject> closing = std::exchange(window, nullptr)) closing->Destroy();
  }
};

// Also behind a reward, which has no panel. A second score or button would look out there.
TEST(Races, BehindAWindowOnlyTheirSceneryIsSeen) {
  const auto isSeen = [](std::string_view name) {
    engine::DrawScope scope;
    for (const SceneObject* each = SceneObject::Find(name).get(); each; each = each->Parent()) {
      for (const Ref<engine::Surrounding>& surrounding : each->GetAll<engine::Surrounding>())
        surrounding->Enter(scope);
    }
    return (!scope.clip || scope.clip->width > 0) && scope.tint.a > 0;
  };
  for (const auto& [window, score, scenery] : {std::tuple{Configure::PirateKing(), "Rank", "Ship"},
                                               {Configure::SnailRacingPopup(), "SnailLives", "Tower"},
                                               {Configure::SnailRacingPopup(), "SnailPlayBtn", "Tower"},
                                               {Configure::VolcanoPanel(), "Standing", "Backdrop"},
                                               {Configure::ShopWin(), "ShopCloseBtn", "Top"}}) {
    SCOPED_TRACE(window);
    Racer r;
    r.Rest();
    OpenWindow(window);
    r.world.Run(0.5);
    EXPECT_TRUE(isSeen(score));
    OpenWindow(Configure::PirateKingHelp());
    r.world.Run(0.5);
    EXPECT_FALSE(isSeen(score));
    EXPECT_TRUE(isSeen(scenery));
    RewardPopups::OpenNewGift();
    r.world.Run(0.5);
    EXPECT_FALSE(isSeen(score));
    EXPECT_TRUE(isSeen(scenery));
  }
}

}  // namespace

TEST(Volcano, FromItsButtonToTheShareOfThePot) {
  Racer r(82);
  r.Rest();
  r.volcano.IsGuide = true;
  r.Tap("VolcanoBtn");
  r.Photograph("volcano-offer");
  r.Tap("JoinBtn", 2);
  r.Photograph("volcano-entry");
  r.Tap("GoOnBtn", 1);
  for (int step = 0; step < 3; ++step) {
    r.Photograph("volcano-guide" + std::to_string(step));
    r.Tap("GuideMask");
  }
  int coins = 0;
  for (int stage = 1; stage <= VolcanoData::kStages; ++stage) {
    r.Enter("RacePlayBtn");
    r.Photograph("volcano-level");
    coins = r.player.playerCoin;
    r.WinLevel();
    ASSERT_TRUE(r.Sees("VolcanoPanel(Clone)", 90));
    ASSERT_EQ(r.volcano.PassLevel(), stage);
    if (stage == 1) EXPECT_EQ(r.volcano.ClossPeople / 10, 7);
    r.world.Run(6);
    if (stage == VolcanoData::kStages) break;
    r.Photograph("volcano-jumped");
    r.Tap("RaceGoOnBtn", 4);
    r.Photograph("volcano-result");
    EXPECT_FALSE(SceneObject::FindFirst<VolcanoBack>()->islands->ActiveSelf()) << "the dragon stands there";
    r.hand.Back();
    r.BackOnMap();
    r.CloseWindows();
    r.Tap("VolcanoBtn", 1);
  }
  coins += r.player.LevelEndGetGold + 1000 / r.volcano.EndPeople;
  r.Photograph("volcano-share");
  r.Tap("TakeShareBtn", 3);
  r.Photograph("volcano-arrived");
  r.volcano.SetPassLevel();
  EXPECT_EQ(r.player.playerCoin, coins) << "once, whatever is won afterwards";
  r.Tap("RaceGoOnBtn", 4);
  EXPECT_EQ(r.volcano.ActivityState, VolcanoData::Finished);
  r.hand.Back();
  r.BackOnMap();
  r.CloseWindows();
  r.Wait(13);
  r.Tap("VolcanoBtn");
  EXPECT_TRUE(r.Sees("JoinBtn"));
}

TEST(Volcano, TheBackKeyLeavesItsPanelAfterAWinAlsoWithAFullPiggyBank) {
  Racer r(82);
  ASSERT_TRUE(JumpsInVolcano(r));
  r.world.Run(6);
  r.hand.Back();
  r.world.Run(1);
  EXPECT_FALSE(r.Sees("VolcanoPanel(Clone)"));
}

TEST(Volcano, WhoStaysBehindStandsOnTheIslandBeforeItFalls) {
  Racer r(82);
  ASSERT_TRUE(JumpsInVolcano(r));
  const VolcanoPanel& panel = *SceneObject::Find("VolcanoPanel(Clone)")->Get<VolcanoPanel>();
  r.world.Run(2.2);
  const float island = panel.FloatingIsland.front()->Object().LocalPosition().y;
  for (const Ref<VolcanHeads>& head : panel.headsClass) {
    if (head->Object().ActiveSelf()) EXPECT_LT(head->Object().LocalPosition().y - island, 110);
  }
}

TEST(Volcano, MayBeEnteredWhileTheMapCelebratesAWin) {
  Racer r(82);
  r.Rest();
  r.volcano.Join();
  r.Win(82, 2);
  r.Arrive();
  r.Tap("VolcanoBtn", 1);
  r.Tap("RacePlayBtn", 1);
  EXPECT_TRUE(ObjectivesNewControl::IsOpen());
  EXPECT_EQ(LevelFactory::CurrentLevel, 83);
}

TEST(Volcano, ADoubleClickOnPlayKeepsTheLanternsThatTheLevelPromises) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  r.Tap("VolcanoBtn", 1);
  r.Tap("RacePlayBtn", 0.1);
  r.Tap("RacePlayBtn", 1);  // it answers when the level's window has just opened
  ASSERT_TRUE(ObjectivesNewControl::IsOpen());
  EXPECT_TRUE(r.settings.IsDropCollectLevel);
}

TEST(Volcano, ALossLeadsToTheMapAndHalfAnHourOfWaiting) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  r.volcano.SetPassLevel();
  r.volcano.SetPassLevel();
  r.volcano.IsPass = false;
  r.volcano.nowPlassLevel = 2;
  const int racers = r.volcano.ClossPeople;
  r.Tap("VolcanoBtn");
  r.Enter("RacePlayBtn");
  r.hand.Back();
  r.world.Run(1);
  EXPECT_EQ(SceneObject::FindFirst<AtStake>()->VolcanText->text, "2/7");
  r.Back();
  r.GiveUp();
  ASSERT_TRUE(r.Sees("VolcanoPanel(Clone)", 2));
  r.world.Run(5);
  const VolcanoPanel& panel = *SceneObject::FindFirst<VolcanoPanel>();
  EXPECT_EQ(panel.LevelNum->text, "2");
  EXPECT_LT(engine::ToInt(panel.EndPeopleText->text, 100), racers) << "the fallen are still counted";
  r.Photograph("volcano-fallen");
  r.Tap("RaceGoOnBtn");
  r.BackOnMap();
  r.CloseWindows();
  r.Tap("VolcanoBtn");
  r.Photograph("volcano-wait");
  EXPECT_FALSE(r.Sees("JoinBtn"));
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
    if (!isDamaged) r.Tap("VolcanoBtn", 3);  // whoever looks at the islands meanwhile hears of it, too
    r.Wait(isDamaged ? 0 : 24.1);
    ASSERT_TRUE(r.Sees("TimeOut", 1));
    r.Photograph("volcano-late");
    r.Tap("OkBtn", 1);
    EXPECT_TRUE(r.Sees("JoinBtn"));
    EXPECT_EQ(support::TakeErrors().size(), isDamaged ? 1u : 0u);
    r.Back();
  }
}

TEST(Volcano, ATimeThatRunsOutBehindTheCurtainIsToldOnTheNextMap) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  r.Map().MapDeliveryBtn(true);
  engine::wallClock().Pass(engine::TimeSpan::Hours(24.1));
  r.SkipDailyGift();
  EXPECT_FALSE(r.Sees("TimeOut", 1.2));
  EXPECT_TRUE(r.Sees("TimeOut", 20));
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

TEST(Volcano, ALastLevelThatEndsAfterTheDayShowsTheShareThatItPays) {
  Racer r(82);
  r.volcano.Join();
  for (int stage = 1; stage < VolcanoData::kStages; ++stage) r.volcano.SetPassLevel();
  engine::scenes().Load("PlayNew");
  r.AwaitPlay();
  r.Wait(25);
  r.WinLevel();
  EXPECT_TRUE(r.Sees("TakeShareBtn", 90));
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

  r.TakeRewards();
  r.Tap("Chest2");
  EXPECT_FALSE(SceneObject::FindFirst<SeasonTipsControl>()->PanelObj->cells.empty()) << "what it will hold";
}

TEST(Snail, ATowerMayCloseAsAChestIsUnlocked) {
  Racer r;
  const SnailRacingFloorInfo& top = JsonLoader::instance()->DragonLevelDict.rbegin()->second;
  LateCloser& closer = SceneObject::Make("Closer").Add<LateCloser>();
  for (int early = 0; early < 5; ++early) {
    SceneObject& tower = SceneObject::Make("Tower");
    SnailFloorControl& floor = AddSnailFloor(tower, top, 0, 500, true);
    r.world.Run(0.1);
    floor.UpdteFloorIndexText(top.maxCount, true);
    r.world.Run(floor.chestAnimation->Length() - early / 60.0);
    closer.window = tower;
    r.world.Run(0.2);
  }
}

TEST(Snail, ClimbsToTheDragonFallingOnceAndTheNextRaceBeginsOnTheGround) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  r.Tap("DragonBtn", 1);
  r.Photograph("snail-ground");
  r.Tap("Chest1");
  r.Photograph("snail-bubble");
  r.Tap("HelpBtn");
  if (!r.Sees("OkBtn")) r.Tap("HelpBtn");
  r.Photograph("snail-help");
  r.Tap("OkBtn");
  const auto play = [&r](bool wins) {
    r.Enter("SnailPlayBtn");
    EXPECT_FALSE(SceneObject::FindFirst<VolcanoBack>());
    wins ? r.WinLevel() : r.RunOutOfMoves();
    r.BackOnMap();
    EXPECT_EQ(BalloonsSeen(), r.snail.BalloonCount);
  };
  play(true);
  for (int loss = 0; loss < 3; ++loss) play(false);
  EXPECT_EQ(r.snail.curFloorProgress + r.settings.lifeAct, 0);
  EXPECT_TRUE(r.volcano.IsRacing()) << "its levels are none of the volcano's";
  r.Wait(0.5);

  for (const auto& [id, floor] : JsonLoader::instance()->DragonLevelDict) {
    while (r.snail.curFloorIndex == id && !HasFailure()) play(true);
    r.Photograph(r.snail.IsTop() ? "snail-top" : "snail-floor");
    const int coins = r.player.playerCoin;
    r.Tap(r.snail.IsTop() ? "Dragon" : id == 1 ? "Claim" : "Chest" + std::to_string(id));
    r.TakeRewards();
    ASSERT_TRUE(r.snail.IsGet(id));
    EXPECT_EQ(r.player.playerCoin, coins + CoinsIn(floor.Award));
  }
  r.Photograph("snail-free");
  EXPECT_FALSE(r.Sees("SnailPlayBtn") || r.Sees("SnailLives")) << "no level is left, nor a use for lives";
  EXPECT_EQ(r.player.openedLevel, 95);

  r.volcano.Clear();
  r.Back();
  r.Wait(24 * 21);
  EXPECT_FALSE(r.Sees("DragonBtn"));
  r.Wait(24 * 14);
  r.Arrive();
  EXPECT_TRUE(r.Sees("DragonBtn", 1));
  EXPECT_FALSE(r.snail.curFloorProgress > 0 || r.snail.IsGet(1));
}

TEST(Snail, AChestThatNobodyTookComesOnceWhenTheRaceIsOver) {
  using Maps = std::vector<std::pair<int, int>>;  // weeks after the last one, and coins by then
  for (const Maps& maps : {Maps{{0, 0}, {3, 50}, {2, 50}}, Maps{{5, 50}}}) {
    Racer r;
    r.Rest();
    r.snail.Add_curFloorProgress(r.snail.Get_FloorInfo(1)->maxCount);
    r.Tap("DragonBtn", 5);
    r.Back();
    const int coins = r.player.playerCoin;
    for (const auto& [weeks, paid] : maps) {
      r.Wait(24 * 7 * weeks);
      r.Arrive();
      r.world.Run(2);
      r.TakeRewards();
      EXPECT_EQ(r.player.playerCoin - coins, paid) << "after " << weeks << " weeks";
    }
  }
}

TEST(Snail, AnotherRaceFindsNoTowerOfTheLastOne) {
  Racer r;
  r.Rest();
  r.snail.Add_curFloorProgress(r.snail.Get_FloorInfo(1)->maxCount);
  r.snail.Add_BalloonCount(-1);
  const auto button = [] {
    return SceneObject::Find("DragonBtn")->Child("Face/Icon")->Get<engine::Image>()->sprite;
  };
  r.Rest();
  EXPECT_EQ(button(), "ui/balloons_2");
  r.Tap("DragonBtn", 5);
  EXPECT_TRUE(r.Sees("Claim"));
  r.Wait(24 * 7 * 5);
  EXPECT_FALSE(r.Sees("Claim")) << "it would do nothing";
  EXPECT_EQ(button(), "ui/balloons_3");
  r.Tap("DragonBtn", 3);
  EXPECT_TRUE(r.Sees("SnailPlayBtn"));
}

TEST(Snail, WhoWantsToQuitIsToldOfTheBalloon) {
  Racer r;
  r.Rest();
  r.Tap("DragonBtn", 3);
  r.Enter("SnailPlayBtn");
  r.Back();
  r.Tap("QuitBtn", 1);
  EXPECT_EQ(SceneObject::Find("AtStake")->Child("Info")->Get<engine::Text>()->text,
            Localization::Get("IDS_SNAIL_RACING_TITLE_WIN_7"));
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
}

TEST(Snail, WithoutALifeItsShopSellsOne) {
  Racer r;
  r.Rest();
  r.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -3);
  r.player.SavePlayerCoin(450);
  r.Tap("DragonBtn");
  r.Tap("SnailPlayBtn");
  r.Photograph("snail-lives");
  r.hand.Tap("VideoLifeBtn");
  r.world.Run(0.6);
  EXPECT_EQ(r.settings.lifeAct, 0) << "there is no video to be had";
  StartVideos();
  r.world.Run(1.1);
  r.Tap("VideoLifeBtn", 2);
  EXPECT_EQ(r.settings.lifeAct, 1);
  for (const double thenWait : {0.3, 0.6}) r.hand.Drag("BuyLifeBtn", {}, 0.17), r.world.Run(thenWait);
  EXPECT_EQ(r.settings.lifeAct, 2) << "a double click buys one, however slow it is";
  for (int tap = 0; tap < 3; ++tap) r.hand.Tap("BuyLifeBtn"), r.world.Run(0.6);
  EXPECT_EQ(r.settings.lifeAct, 3);
  EXPECT_EQ(r.player.playerCoin, 250);
  EXPECT_EQ(r.Map().coinText->text, "250");
}

TEST(Snail, ItsLivesGrowBackOnceAndSpendingDoesNotHurryThem) {
  Racer r;
  r.Rest();
  const auto spend = [&r] { r.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -1); };
  spend();
  r.Wait(0.3);
  spend();
  r.Wait(0.15);
  EXPECT_EQ(r.settings.lifeAct, 1);
  r.Wait(0.06);
  EXPECT_EQ(r.settings.lifeAct, 2);
  r.Wait(-5);
  EXPECT_EQ(r.settings.lifeAct, 2);
  r.Wait(100);
  EXPECT_EQ(r.settings.lifeAct, 3);
}

TEST(Pirate, ThreeWinsMakeARungAndALossTakesItsSteps) {
  Racer r;
  r.Rest();
  r.volcano.Join();
  const int lives = r.settings.life;
  r.Tap("PirateKingBtn");
  r.Photograph("pirate-bay");
  r.Tap("HelpBtn");
  r.Photograph("pirate-help");
  r.Tap("OkBtn");
  for (const char end : std::string_view("wqwlwbwww")) {  // won, quit, lost, lost without a way to go on
    r.Enter("PiratePlayBtn");
    if (end == 'w') r.WinLevel();
    if (end == 'q') r.GiveUp();
    if (end == 'l') r.RunOutOfMoves();
    if (end == 'b') GameManager::current->OnMissionFailed(true);
    r.BackOnMap();
    if (end != 'w') EXPECT_EQ(r.player.piratekingPro, 0);
    if (r.player.piratekingPro == 2) r.Photograph("pirate-step");
  }
  EXPECT_EQ(r.player.piratekingLevel, 2);
  EXPECT_EQ(r.player.piratekingNum, 3 * 10 + 10 + 15 + 25);
  EXPECT_EQ(r.settings.life, lives - 3);
  EXPECT_EQ(r.player.openedLevel, 95);
  EXPECT_TRUE(r.volcano.IsRacing());
}

TEST(Pirate, ThePiratesOfAStepLeaveItAsTheyComeAboardAndANewRankSaysWhatItLacksItself) {
  Racer r;
  r.Rest();
  r.player.SavePiratekingLevel(2);
  r.player.SavePiratekingNum(50);
  r.player.piratekingNumAdd = 25;
  r.Tap("PirateKingBtn", 0.3);
  EXPECT_EQ(SceneObject::Find("Missing")->GetInChildren<engine::Text>()->Shown(), "70");
  r.world.Run(0.3);
  const SceneObject& hat = *SceneObject::Find("Step3")->Child("Hat");
  EXPECT_FALSE(hat.ActiveSelf());
  r.world.Run(3);
  EXPECT_TRUE(hat.ActiveSelf()) << "the next voyage has its own";
  EXPECT_EQ(hat.LocalScale().x, 1);
}

TEST(Pirate, TheCrewComesAboardBeforeTheCardsThatTheLevelBrought) {
  Racer r;
  r.WinPirateLevel();
  ASSERT_TRUE(r.Sees("Gift(Clone)", 90));
  EXPECT_EQ(r.player.piratekingNumAdd, 0) << "their show is over";
}

TEST(Pirate, TheCardsThatALevelBroughtCoverNoWindowOverHisBay) {
  Racer r;
  r.WinPirateLevel();
  ASSERT_TRUE(r.Sees("PiratePlayBtn", 90));
  r.world.Run(1);
  r.Tap("AwardsBtn", 4);
  EXPECT_FALSE(r.Sees("Gift(Clone)"));
  r.hand.Back();
  EXPECT_TRUE(r.Sees("Gift(Clone)", 3));
}

TEST(Pirate, WhoPlaysOnAtOnceTakesTheCardsBeforeTheNextLevelsWindow) {
  Racer r;
  r.WinPirateLevel();
  ASSERT_TRUE(r.Sees("PiratePlayBtn", 90));
  r.world.Run(1);
  r.Tap("PiratePlayBtn", 2);
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  r.Tap("GetBtn");
  EXPECT_TRUE(r.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
}

TEST(Pirate, WhoClosesHisBayInTheMiddleOfItsShowDoesNotMeetItAfterTheNextLevel) {
  Racer r;
  r.WinPirateLevel();
  ASSERT_TRUE(r.Sees("PirateKing(Clone)", 90));
  r.world.Run(1.5);
  r.Back();
  r.Arrive();
  EXPECT_FALSE(r.Sees("PirateKing(Clone)", 2));
}

TEST(Pirate, HeThreatensOnlyTheStepsThatWereMade) {
  for (const int steps : {0, 1}) {
    Racer r;
    r.Rest();
    r.player.SavePiratekingPro(steps);
    r.Tap("PirateKingBtn");
    r.Enter("PiratePlayBtn");
    r.hand.Back();
    r.world.Run(1);
    r.Tap("QuitBtn", 0.2);
    EXPECT_EQ(r.player.IsLoadingShow, steps == 0) << "there is nothing to ask";
  }
}

TEST(Pirate, AnAdvertThatIsDueComesBeforeTheWayToTheMap) {
  Racer r;
  r.Rest();
  Outside().advertising.fillsAll = true;
  StartVideos();
  r.Tap("PirateKingBtn");
  r.Enter("PiratePlayBtn");
  r.player.AdScore = r.player.ScoreNeed;
  r.WinLevel();
  ASSERT_TRUE(r.Sees("ShowAds(Clone)", 90));
  r.world.Run(1);
  r.Photograph("pirate-advert");
  EXPECT_FALSE(r.player.IsLoadingShow);
  r.BackOnMap();
  EXPECT_EQ(r.player.AdScore, 0) << "it was shown";
  EXPECT_EQ(r.player.piratekingPro, 1);
}

TEST(Pirate, BothCardsOfAWinAreShownAndSayThatTheyAreNew) {
  Racer r;
  r.Rest();
  r.settings.IsPuzzleAddBuff = true;
  r.Tap("PirateKingBtn");
  r.Enter("PiratePlayBtn");
  r.WinLevel();
  ASSERT_TRUE(r.Sees("Gift(Clone)", 90));
  r.world.Run(2);
  r.Photograph("pirate-card");
  const auto isNew = [](const Ref<engine::Text>& text) {
    return text->text == Localization::Get("IDS_REWARD_CARD_NEW");
  };
  EXPECT_EQ(std::ranges::count_if(SceneObject::Find("Gift(Clone)")->GetAllInChildren<engine::Text>(), isNew),
            2);
}

TEST(Pirate, EveryRankPaysOnceAndHeLeavesAtHisEnd) {
  Racer r;
  r.Rest();
  r.Tap("PirateKingBtn");
  for (const PirateRank& rank : PirateRank::All()) {
    while (r.player.piratekingNum < rank.need && !HasFailure()) {
      r.Enter("PiratePlayBtn");
      r.WinLevel();
      r.BackOnMap();
    }
    r.Tap("AwardsBtn", 2);
    if (rank.id == 3) r.Photograph("pirate-ranks");
    const int coins = r.player.playerCoin;
    r.Tap("ClaimRank" + std::to_string(rank.id));
    r.TakeRewards();
    EXPECT_EQ(r.player.playerCoin, coins + CoinsIn(rank.award));
    EXPECT_FALSE(r.Sees("ClaimRank" + std::to_string(rank.id)));
    r.Back();
  }
  r.Back();
  r.Tap("PirateKingBtn", 10);
  r.Photograph("pirate-king");
  r.Back();
  r.Wait(24 * 366 * 12);
  EXPECT_FALSE(r.Sees("PirateKingBtn"));
}

TEST(Pirate, ALadderThatBeginsAnewPaysWhatWasLeft) {
  Racer r;
  r.player.SavePiratekingNum(PirateRank::All()[1].need);
  r.player.SetPiratekingGetId(1);
  const int coins = r.player.playerCoin;
  for (int twice = 0; twice < 2; ++twice) r.player.ResetPiratekingData();
  EXPECT_EQ(r.player.playerCoin, coins + CoinsIn(PirateRank::All()[1].award));
  EXPECT_FALSE(r.player.IsGetPiratekingGetId(1));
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

TEST(Silver, AChestPaysForTheFirstWinOfItsLevelOnly) {
  Racer r(45);
  GoToSilverChest(r);
  r.Photograph("silver-map");
  r.Tap("SilverBtn");
  r.Back();
  EXPECT_EQ(r.player.SilverCoinId, 0);

  const int coins = r.player.playerCoin;
  for (int win = 0; win < 2; ++win) {
    GoToSilverChest(r);
    r.Photograph("silver-map" + std::to_string(win));
    r.Tap("SilverBtn");
    r.Photograph("silver-before" + std::to_string(win));
    r.Tap("PlayBtn");
    r.AwaitPlay();
    r.Photograph("silver-level");
    EXPECT_EQ(GameManager::current->level->LevelNumber, 126);
    r.RunOutOfMoves();
    ASSERT_TRUE(r.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
    r.world.Run(1);
    r.Tap("PlayBtn", 3);
    r.AwaitPlay();
    EXPECT_EQ(GameManager::current->level->LevelNumber, 126) << "tried again";
    r.WinLevel();
    r.BackOnMap();
    EXPECT_EQ(r.player.playerCoin, coins + 100);
  }
  EXPECT_EQ(r.player.SilverCoinId, 0);
  EXPECT_EQ(r.player.openedLevel, 45);
}

// Its chest opens when the road has left its land.
TEST(Silver, WhoWinsTheNextLevelFromTheChestsLandSeesTheFigureGoOn) {
  Racer r(45);
  GoToSilverChest(r);
  r.Map().OpenObjectivesForCurrentProgressLevel(true);
  r.Tap("PlayBtn");
  r.AwaitPlay();
  r.WinLevel();
  ASSERT_TRUE(r.Sees("LevelEndWindow(Clone)", 90));
  r.world.Run(6);
  r.hand.Back();
  r.BackOnMap();
  EXPECT_TRUE(r.world.RunUntil([] { return Racer::StandsOn(46); }, 10));
}

TEST(CoinLevels, AllThreeArePlayedByMovesAndOneThatIsLeftPaysNothing) {
  Racer r;
  r.settings.s5_ab_goldcoin_level = 1;
  r.Rest();
  StartVideos();
  int coins = r.player.playerCoin;
  const auto enter = [&r] {
    r.Tap("GoldCoinBtn");
    r.Photograph("coins-wait" + std::to_string(r.settings.goldcoin_current_progress));
    r.Wait(0.1);
    r.Tap("CoinLevelBtn");
    r.AwaitPlay();
  };
  enter();
  r.player.silverCoinCount = 30;
  r.GiveUp();
  r.BackOnMap();
  r.CloseWindows();
  EXPECT_EQ(r.player.playerCoin, coins);

  for (int level = 40001; level <= 40003; ++level) {
    enter();
    ASSERT_EQ(GameManager::current->level->LevelNumber, level);
    for (int turn = 0; turn < 600 && !r.Sees("JumpBtn", 0.5); ++turn) {
      GameManager& game = *GameManager::current;
      if (game.TakesGestures() && game.NotNeedWait() && game.CanTriggerAutoMatch())
        game.MakeMove(game.level->GetHintList());
    }
    r.world.Run(3);
    r.Photograph("coins-result");
    const int pay = CoinsIn(Rewards::Write(OwedRewards::All().back().goods));
    EXPECT_GT(pay, 10);
    coins += pay;
    level == 40002 ? r.Back() : r.Tap("JumpBtn", 1);
    r.Photograph("coins-end");
    r.Tap("ToMapBtn");
    r.BackOnMap();
    r.CloseWindows();
    EXPECT_EQ(r.player.playerCoin, coins);
    EXPECT_EQ(LevelFactory::CurrentLevel, 95);
  }
  EXPECT_FALSE(r.Sees("GoldCoinBtn"));
}

// Though a win there is no stage, the pause window says what is at stake.
TEST(Volcano, LeavingASilverOrACoinLevelEndsTheRaceAndLeadsBackToTheRoad) {
  for (const bool isSilver : {true, false}) {
    Racer r(65);
    r.settings.s5_ab_goldcoin_level = 1;
    r.volcano.Join();
    GoToSilverChest(r);
    if (isSilver) {
      r.Enter("SilverBtn");
    } else {
      r.Tap("GoldCoinBtn");
      r.Tap("CoinLevelBtn");
      r.AwaitPlay();
    }
    r.GiveUp();
    r.world.Run(6);
    r.Tap("RaceGoOnBtn");
    r.BackOnMap();
    EXPECT_EQ(r.volcano.ActivityState, VolcanoData::CoolingDown);
    EXPECT_LE(r.player.GetRealLevelNumber(), 65);
  }
}

TEST(Snail, ThePilotKnowsTheEndOfALevelWithoutAResult) {
  Racer r;
  const int level = r.snail.Get_FloorInfo(1)->Levels.front();
  r.player.Set_LevelInfo(3, level, 25001, "1", "", 0);
  const Pilot::End end = Pilot(r.world).Play(level).end;
  EXPECT_EQ(end, r.snail.curFloorProgress == 1 ? Pilot::End::Won : Pilot::End::Lost);
}

// Its lesson, its boss and its result belong to the road.
TEST(Races, ABorrowedLevelIsNoneOfTheRoadEvenWhenItsNumberIsTheNextOne) {
  for (const bool isSnail : {true, false}) {
    const int number = [isSnail] {
      const Racer any;
      return isSnail ? any.snail.Get_FloorInfo(1)->Levels.front() : PirateStep::Of(1, 0).level;
    }();
    Racer r(number);
    r.settings.maxLevel = 4100;
    r.player.SaveWinbuffCoin(8);
    r.Arrive();
    r.CloseWindows();
    r.Tap(isSnail ? "DragonBtn" : "PirateKingBtn", 3);
    r.Enter(isSnail ? "SnailPlayBtn" : "PiratePlayBtn");
    EXPECT_EQ(GameManager::current->level->LevelNumber, number);
    r.WinLevel();
    r.BackOnMap();
    EXPECT_EQ(r.player.openedLevel, number);
    EXPECT_EQ(r.player.GetLevelStar(number), 0);
    EXPECT_EQ(r.player.winbuffCoin, 8);
    EXPECT_EQ(isSnail ? r.snail.curFloorProgress : r.player.piratekingPro, 1);
  }
}
