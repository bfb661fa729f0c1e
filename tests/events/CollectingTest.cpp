// The piggy bank, the season, the ladder, the festival and the album, played on the map.
#include <fmt/format.h>

#include "../map/Traveller.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/WallClock.h"
#include "engine/files/Assets.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/ui/Build.h"
#include "engine/ui/Canvas.h"
#include "events/album/PuzzleType.h"
#include "events/collect/CollectActivityControl.h"
#include "events/collect/Festival.h"
#include "events/schedule/ActivityControl.h"
#include "events/season/SeasonItem.h"
#include "events/season/SeasonPopupControl.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/offer/PayShowControl.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/settings/IconSideType.h"
#include "play/GameManager.h"
#include "play/Pilot.h"
#include "services/Adverts.h"
#include "services/PracticePanels.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"

namespace {

const engine::DateTime kSpring(2030, 3, 1, 12, 0), kAMonthLater(2030, 4, 1, 12, 0);

struct Collector : Traveller {
  explicit Collector(int opened, const std::string& folder = {}, engine::DateTime now = kSpring)
      : Traveller(opened, folder) {
    engine::wallClock().Fix(now);
    engine::store().SetText(Configure::string_seven_day_date, Configure::Today());
    settings.s5_ab_season = 0;
    player.IsAutoShowedPig = true;
  }

  // On the map, with every window closed that came by itself.
  void Settle() {
    Arrive();
    for (int i = 0; i < 4; ++i) {
      world.Run(1.5);
      if (SceneObject::Find("PopupBackground")) hand.Back();
    }
    world.Run(0.5);
  }

  void TakeRewards() {
    world.Run(1);
    for (int i = 0; i < 40 && RewardPopups::IsBusy(); ++i) {
      hand.Back();
      world.Run(1);
    }
    world.Run(1);
    EXPECT_FALSE(RewardPopups::IsBusy());
  }

  // In the list of the open window.
  void ScrollAndTap(const std::string& name) {
    const Ref<SceneObject> target = SceneObject::Find(name);
    ASSERT_TRUE(target) << name;
    const Ref<engine::ScrollView> view = target->GetInParents<engine::ScrollView>();
    view->SetNormalizedPosition({0, 1});
    for (float share = 1; share > 0 && target->Position().y < view->Object().Position().y;)
      view->SetNormalizedPosition({0, share -= 1.f / 64});
    world.Run(0.1);
    Tap(name, 0.2);
  }
};

TEST(PiggyBank, IsSoldFromHalfFullOnAndPaysWhatItsOfferShows) {
  const struct {
    int held;
    const char* button;
    int paid;
  } kCases[] = {{299, "Buy_goldenpig3", 0}, {300, "Buy_piggybank", 600}, {450, "Buy_goldenpig3", 900}};
  for (const auto& row : kCases) {
    Collector game(33);
    game.player.IsActivityOpen("pig");
    game.player.SaveGoldenPigCoin(row.held);
    game.Settle();
    const int coins = game.player.playerCoin;
    game.Tap("GoldenPigBtn");
    game.Tap(row.button, 1);
    game.TakeRewards();
    EXPECT_EQ(game.player.playerCoin - coins, row.paid);
    EXPECT_EQ(game.player.goldenPigCoin, row.paid ? 0 : row.held);
    EXPECT_EQ(game.Sees("GoldenPig(Clone)"), row.paid == 0);
    EXPECT_EQ(game.player.SeasonIconAndSideIsOpen(1, 1201), row.paid == 900);
  }
}

TEST(PiggyBank, TheEndOfItsRunEmptiesItAndTakesWindowAndButton) {
  Collector game(33);
  game.settings.UpdateSystemOpen(
      R"({"pig": {"level": 30, "start": "2030/01/01 00:00:00", "end": "2031/01/01 00:00:00", "duration": 3}})");
  game.Settle();
  game.player.SaveGoldenPigCoin(400);
  game.Tap("GoldenPigBtn");
  engine::wallClock().Fix({2030, 3, 4, 12, 5});
  game.world.Run(2);
  EXPECT_FALSE(game.Sees("GoldenPig(Clone)") || game.Sees("GoldenPigBtn"));
  EXPECT_EQ(game.player.goldenPigCoin, 0);
}

TEST(PiggyBank, ItsCardLeavesTheOpenShopAtATapOnceItsRunHasEnded) {
  Collector game(33);
  game.settings.UpdateSystemOpen(R"({"pig": {"level": 30, "end": "2031/01/01 00:00:00", "duration": 3}})");
  game.Settle();
  game.player.SaveGoldenPigCoin(400);
  OpenWindow(Configure::ShopWin(), "CanvasH");
  game.world.Run(1);
  engine::wallClock().Fix({2030, 3, 4, 12, 5});
  game.world.Run(2);
  game.ScrollAndTap("PigBtn");
  EXPECT_FALSE(game.Sees("PigBtn"));
}

TEST(PiggyBank, StaysAtTheEndOfTheRoadOnlyIfItCanStillBeBroken) {
  for (const int held : {299, 300}) {
    Collector game(4100);
    game.player.IsActivityOpen("pig");
    game.player.SaveGoldenPigCoin(held);
    game.Settle();
    EXPECT_EQ(game.Sees("GoldenPigBtn"), held == 300);
    Traveller::Map().UpdateBtnShow();  // as at midnight
    EXPECT_EQ(game.Sees("GoldenPigBtn"), held == 300);
  }
}

TEST(PiggyBank, APaymentThatComesAfterItsEndGetsWhatWasOfferedAndBreaksNoOther) {
  for (const int next : {0, 320}) {
    Collector game(33);
    Outside().orders.panels = MakePracticePanels();
    game.settings.UpdateSystemOpen(
        R"({"pig": {"level": 30, "end": "2031/01/01 00:00:00", "duration": 3, "interval": 2}})");
    game.Settle();
    const int coins = game.player.playerCoin;
    game.player.SaveGoldenPigCoin(450);
    game.Tap("GoldenPigBtn");
    game.Tap("Buy_goldenpig3", 1);
    for (const int day : {4, next > 0 ? 7 : 5}) {
      engine::wallClock().Fix({2030, 3, day, 13, 0});
      game.world.Run(2);
    }
    EXPECT_EQ(game.player.IsActivityOpen("pig"), next > 0);
    game.player.SaveGoldenPigCoin(next);
    game.Tap("ServiceYes", 3);
    EXPECT_EQ(game.player.playerCoin, coins + 900);
    EXPECT_EQ(game.player.goldenPigCoin, next);

    engine::wallClock().Fix(kSpring.AddHours(1));
    EXPECT_TRUE(game.player.IsActivityOpen("pig"));
    EXPECT_EQ(game.player.goldenPigCoin, 0) << "it was broken, and is not to be paid for again";
  }
}

TEST(PiggyBank, IsBrokenAlsoIfItsFirstRunBeginsWhileThePlayerPays) {
  Collector game(33);
  Outside().orders.panels = MakePracticePanels();
  game.Settle();
  game.player.SaveGoldenPigCoin(450);
  game.Tap("GoldenPigBtn");
  game.Tap("Buy_goldenpig3", 1);
  game.settings.UpdateSystemOpen(R"({"pig": {"level": 30, "end": "2031/01/01 00:00:00", "duration": 3}})");
  game.world.Run(2);
  EXPECT_EQ(game.player.goldenPigCoin, 450);
  game.Tap("ServiceYes", 3);
  EXPECT_EQ(game.player.goldenPigCoin, 0);
}

TEST(Season, IsPlayedFreeThenBoughtToItsLastRewardAndGivesWayToTheNext) {
  const engine::PrivateFolder folder;
  {
    Collector game(56, folder.Path());
    game.settings.s5_ab_season = 1;
    game.Settle();
    const int coins = game.player.playerCoin;
    game.Tap("SeasonBtn");
    for (const char* cell : {"Common0", "Common0", "Vip0"}) game.Tap(cell);
    game.Tap("Tiers");  // away with the bubble
    EXPECT_EQ(game.player.playerCoin, coins + 20);
    EXPECT_EQ(game.player.seasonIds, "");

    game.Tap("BuyBtn");
    game.Tap("PassBtn", 2);
    EXPECT_EQ(game.player.seasonIds, "1001-1001");  // the portrait, and the first tier's frame without a tap
    game.Tap("CloseBtn");

    game.player.addCollectItenNum(2, 105);
    engine::wallClock().Fix(kAMonthLater);
    game.world.Run(2);
    game.Tap("SeasonBtn");  // it stays while rewards wait
    for (int tier = 1; tier <= 20; ++tier) {
      for (const char* track : {"Common", "Vip"}) {
        game.ScrollAndTap(track + std::to_string(tier));
        if (RewardPopups::IsBusy()) game.TakeRewards();
      }
    }
    EXPECT_EQ(game.player.playerCoin, coins + 390 + 1900);
    game.Settle();
    EXPECT_FALSE(game.Sees("SeasonBtn"));
    engine::store().Flush();
  }
  Collector game(56, folder.Path(), kAMonthLater);
  game.settings.s5_ab_season = 1;
  game.Settle();
  EXPECT_TRUE(game.Sees("SeasonBtn"));
  EXPECT_EQ(game.player.CurOpenSeasonId, 1002);
  EXPECT_EQ(game.player.CurOpenSeasonVip + game.player.GetCollectItemNumByType(2), 0);
}

TEST(Season, ItsEndTakesTheWindowThatSellsThePassWithItsLives) {
  Collector game(56);
  game.settings.s5_ab_season = 1;
  game.Settle();
  game.player.addCollectItenNum(2, 105);
  game.Tap("SeasonBtn");
  game.Tap("BuyBtn");
  EXPECT_TRUE(game.Sees("PassBtn"));
  engine::wallClock().Fix(kAMonthLater);
  game.world.Run(2);
  EXPECT_FALSE(game.Sees("PassBtn"));
  game.Tap("BuyBtn", 2);
  EXPECT_TRUE(game.Sees("PassBtn")) << "for what was reached";
}

TEST(Season, ClimbsToTheTierThatALevelHasReached) {
  Collector game(56);
  game.settings.s5_ab_season = 1;
  game.Settle();
  game.player.addCollectItenNum(game.player.DropId = 2, game.player.DropNum = 3);
  game.player.ActivityCollectCanGetId = 1001;
  game.Tap("SeasonBtn");
  const SeasonPopupControl& season = *SceneObject::FindFirst<SeasonPopupControl>();
  EXPECT_EQ(season.LevelText->text, "1");
  EXPECT_FALSE(season.ItemList[1].ItemCommon->CanGetPic->ActiveSelf());
  game.world.Run(5);
  EXPECT_EQ(season.LevelText->text + " " + season.BarText->text, "2 1/2");
  EXPECT_TRUE(season.ItemList[1].ItemCommon->CanGetPic->ActiveSelf());
  EXPECT_FALSE(game.Sees("LockWin"));
}

TEST(Season, WhatWasTakenFadesAway) {
  Collector game(56);
  game.settings.s5_ab_season = 1;
  game.Settle();
  game.Tap("SeasonBtn");
  game.Tap("Common0", 0.8);
  const Ref<engine::CanvasGroup> taken =
      SceneObject::Find("SeasonItemTips(Clone)")->GetInChildren<engine::CanvasGroup>();
  ASSERT_TRUE(taken);
  EXPECT_LT(taken->alpha, 0.9f);
}

TEST(Season, OpensAtAChaptersEndOnlyIfARewardWaits) {
  for (const bool taken : {false, true}) {
    Collector game(60);
    game.settings.s5_ab_season = 1;
    game.Settle();
    game.player.addCollectItenNum(2, 2);
    game.Settle();
    game.Tap("SeasonBtn");
    game.Tap("Common0");
    if (taken) game.Tap("Common1");
    game.Tap("CloseBtn");
    EXPECT_EQ(SceneObject::Find("SeasonBtn")->Get<ActivityControl>()->RedDot->ActiveSelf(), !taken);
    game.Win(60, 3);
    game.Arrive();
    ASSERT_TRUE(game.world.RunUntil(
        [&] { return game.Sees("SeasonPopup(Clone)") || game.player.ChooseMap == 4; }, 60));
    EXPECT_EQ(game.Sees("SeasonPopup(Clone)"), !taken);
  }
}

TEST(Season, ThePassLetsALostLevelGoOn) {
  Collector game(131);
  game.settings.s5_ab_season = 1;
  game.Settle();
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(game.world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  GameManager::current->GM_FailLevel();
  ASSERT_TRUE(game.Sees("LoadingBoard(Clone)", 10));
  game.world.Run(1.5);
  SceneObject::FindFirst<PayShowControl>()->SeasonClick();
  game.world.Run(0.5);
  EXPECT_TRUE(game.Sees("AddMove"));
  game.Tap("PassBtn", 2);
  EXPECT_EQ(game.player.seasonIds, "1001-1001");
  EXPECT_TRUE(game.Sees("SeasonPopup(Clone)"));
  game.Tap("Common0");
  game.hand.Back();
  game.world.Run(3);
  EXPECT_EQ(GameManager::current->GameMode, GameModes::Play);
  EXPECT_EQ(HeaderMoves::current->MoveCount, 5);
  EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());
}

TEST(Ladder, AClaimOutlivesTheGameAndEveryRungPaysOnce) {
  const engine::PrivateFolder folder;
  int coins = 0;
  {
    Collector game(200, folder.Path());
    game.player.addCollectItenNum(1, 199);
    game.Settle();
    coins = game.player.playerCoin;
    game.Tap("CollectBtn");
    game.Tap("Take10", 0.1);
    EXPECT_EQ(OwedRewards::All().size(), 1u);
    engine::store().Flush();
  }
  Collector game(200, folder.Path());
  game.Arrive();
  game.TakeRewards();
  game.Settle();
  game.Tap("CollectBtn");
  EXPECT_FALSE(game.Sees("Take10"));
  for (int rung = 1; rung < 10; ++rung) {
    game.ScrollAndTap("Take" + std::to_string(rung));
    game.TakeRewards();
  }
  EXPECT_EQ(game.player.playerCoin, coins + 980);
  game.Settle();
  EXPECT_FALSE(game.Sees("CollectBtn"));
}

TEST(Festival, LanternsBuyEachOfTheGoodsOnceAndOpenTheGifts) {
  Collector game(86);
  game.Settle();
  game.Tap("FestivalBtn");
  game.Tap("Goods0");
  EXPECT_TRUE(game.Sees("CollectActivityNotEnough(Clone)"));
  game.settings.CurLevelCollect = 570;
  game.player.AddFestivalCollectByLevel();
  const int coins = game.player.playerCoin;
  for (const char* name : {"Goods0", "Goods0", "Goods1", "Goods2", "Goods3", "Goods4", "Goods5", "Goods6",
                           "Goods7", "Gift0", "Gift1", "Gift2", "Gift2"}) {
    game.Tap(name);
    game.TakeRewards();
  }
  EXPECT_EQ(game.player.festivalCollect, 5);
  EXPECT_EQ(game.player.playerCoin, coins + 230 + 550);

  EXPECT_FALSE(game.Sees("AdsBtn")) << "more lanterns would buy nothing";
  game.Tap("CloseBtn", 1.5);
  EXPECT_FALSE(game.Sees("WorldCupBtn") || game.Sees("FestivalBtn"));
  EXPECT_FALSE(game.player.IsDropLevel(0));

  game.player.SaveFestivalCollect(25);
  game.Settle();
  EXPECT_FALSE(game.Sees("FestivalBtn")) << "there is nothing left to buy";
  EXPECT_EQ(game.player.playerCoin, coins + 230 + 550 + 2);
  EXPECT_FALSE(game.settings.IsCollectActCommon);
}

TEST(Festival, WhoTapsTwiceToTakeCoinsBuysNothingElse) {
  Collector game(86);
  game.Settle();
  game.player.SaveFestivalCollect(200);
  game.Tap("FestivalBtn", 1);
  game.Tap("Goods0", 3);
  const engine::Vec2 taken = engine::SceneToPixels().Apply(SceneObject::Find("GetBtn")->Position()).xy();
  for (const int lanterns : {190, 190, 65}) {
    game.hand.TapPixel(taken + engine::Vec2{30, 0});
    game.world.Run(0.5);
    EXPECT_EQ(game.player.festivalCollect, lanterns);
  }
}

TEST(Festival, WhoClicksTwiceToPlayFromItsHelpStartsNoVideo) {
  Collector game(86);
  StartVideos();
  game.Settle();
  game.Tap("WorldCupBtn", 1);
  const engine::Vec2 play = engine::SceneToPixels().Apply(SceneObject::Find("ToLevelBtn")->Position()).xy();
  for (int click = 0; click < 2; ++click) {
    game.hand.TapPixel(play);
    game.world.Run(0.5);
  }
  EXPECT_TRUE(game.Sees("VideoPlayBtn"));
  EXPECT_FALSE(Videos::IsPlaying());
}

TEST(Festival, TheMapOffersItsVideoWhateverWaitsAtTheMarket) {
  Collector game(86);
  StartVideos();
  game.Settle();
  game.settings.SaveFestivalGift(0, CollectActivityGift::Waits);
  game.world.Run(1.1);
  EXPECT_TRUE(SceneObject::Find("FestivalBtn")->Child("Video")->ActiveSelf());
}

TEST(Festival, AStartWithTheClockBeforeItsBeginningDoesNotEndIt) {
  const engine::PrivateFolder folder;
  for (const int year : {2030, 2025, 2030}) {
    Collector game(86, folder.Path(), {year, 3, 1, 12, 0});
    game.Settle();
    EXPECT_EQ(game.Sees("FestivalBtn"), year == 2030);
  }
}

TEST(Festival, AGiftThatTheTableLacksIsNotThereAndAPortraitLeadsToTheProfile) {
  Collector game(86);
  JsonLoader::instance()->CollectShopList[7][3] = "";
  JsonLoader::instance()->CollectShopList[0][2] = "1201#2";
  game.Settle();
  game.Tap("FestivalBtn");
  EXPECT_TRUE(game.Sees("Gift1"));
  EXPECT_FALSE(game.Sees("Gift2"));
  game.Tap("HeadBtn");
  EXPECT_TRUE(game.Sees("SystemHead(Clone)"));
}

TEST(Festival, TheDailyGiftLeadsToTheMarketAndTheNextLevelWaitsForIt) {
  Collector game(86);
  engine::store().SetText(Configure::string_seven_day_date, "");
  game.Arrive();
  ASSERT_TRUE(game.Sees("DailyTakeBtn", 5));
  game.world.Run(0.5);
  game.player.SaveFestivalCollect(50);
  game.Tap("DailyTakeBtn", 3);
  game.hand.Back();
  ASSERT_TRUE(game.Sees("CollectActivity(Clone)", 5));
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  for (const int lanterns : {50, 40}) {
    game.world.Run(0.3);
    game.Tap("Goods0");
    EXPECT_EQ(game.player.festivalCollect, lanterns) << "the first tap was still meant for the gift";
  }
  game.TakeRewards();
  game.Tap("CloseBtn", 2);
  EXPECT_TRUE(ObjectivesNewControl::IsOpen());
}

TEST(Festival, AWonLevelBringsLanternsAndVideosBringMore) {
  Collector game(1);
  game.settings.DropCollectInfo.OpenLevel = 1;
  StartVideos();
  game.Arrive();
  game.settings.IsDropCollectLevel = true;
  ASSERT_EQ(Pilot(game.world).Play(1).end, Pilot::End::Won);
  ASSERT_TRUE(game.Sees("LanternVideoBtn", 60));
  const int lanterns = game.player.festivalCollect;
  EXPECT_GT(lanterns, 0);
  game.world.Run(2);
  Outside().advertising.script = {engine::AdOutcome::ClosedEarly};
  game.Tap("LanternVideoBtn", 2);
  EXPECT_EQ(game.player.festivalCollect, lanterns);
  game.Tap("LanternVideoBtn", 15);
  EXPECT_EQ(game.player.festivalCollect, 2 * lanterns);
  EXPECT_EQ(game.settings.CurDayDrop, 2 * lanterns);
  EXPECT_FALSE(game.Sees("NextBtn"));  // the result has closed by itself

  game.Settle();
  game.Tap("FestivalBtn");
  game.Tap("AdsBtn", 8);
  EXPECT_EQ(game.player.festivalCollect, 2 * lanterns + 5);
  EXPECT_EQ(game.settings.FestivalAdsTimes, 1);
}

TEST(Festival, ADayIsNeverFullerThanFull) {
  Collector game(86);
  game.settings.CurDayDrop = game.settings.DropCollectInfo.DayMax - 2;
  Festival::AddFromLevel(6);
  EXPECT_EQ(game.settings.CurDayDrop, game.settings.DropCollectInfo.DayMax);
  EXPECT_EQ(game.player.festivalCollect, 6) << "those that a video brings are the player's all the same";
}

TEST(Festival, WhatIsLeftAtItsEndBecomesCoinsOnce) {
  for (const auto& [lanterns, paid] : {std::pair{1234, 99}, {57, 5}, {9, 0}}) {
    Collector game(86, {}, {2038, 1, 2, 12, 0});
    game.player.SaveFestivalCollect(lanterns);
    const int coins = game.player.playerCoin;
    game.Arrive();
    EXPECT_TRUE(game.Sees("CollectActivityWindow2(Clone)", 1));
    game.world.Run(1);
    game.hand.Back();
    game.TakeRewards();
    EXPECT_EQ(Traveller::Map().coinText->text, std::to_string(coins + paid));
    game.Settle();
    EXPECT_FALSE(game.Sees("FestivalBtn"));
    EXPECT_EQ(game.player.playerCoin, coins + paid);
    EXPECT_EQ(game.player.festivalCollect, 0);
  }
}

TEST(Album, AWildCardFinishesAPictureWhoseAwardIsTakenOnce) {
  Collector game(43);
  for (const int card : {1, 2, 3}) game.player.SetPuzzleCollectByPos(1, card, 1);
  game.Settle();
  const int coins = game.player.playerCoin;
  game.Tap("PuzzleCollectBtn");
  game.Tap("Card1_4");
  EXPECT_TRUE(game.Sees("PuzzleCollectIntegral(Clone)"));
  game.Tap("OkBtn");

  game.player.SaveUniversalCard(2);
  game.Tap("Card1_4");
  game.Tap("PlaceBtn");
  game.Tap("OkBtn");
  EXPECT_EQ(game.player.universalCard, 1);
  EXPECT_TRUE(Traveller::Map().PuzzleCollectBtn->Child("Badge")->ActiveSelf());
  game.Tap("Award1");
  game.TakeRewards();
  EXPECT_EQ(game.player.playerCoin, coins + 200);
  EXPECT_FALSE(game.Sees("Award1") || Traveller::Map().PuzzleCollectBtn->Child("Badge")->ActiveSelf());
}

TEST(Album, NobodyIsPromisedCardsForPiratesWhoHaveNotCome) {
  for (const int level : {89, 90}) {
    Collector game(level);
    game.Settle();
    game.Tap("PuzzleBonusBtn");
    const auto& parts = SceneObject::Find("Step")->Parent()->Children();
    EXPECT_EQ(std::ranges::count(parts, "Step", &SceneObject::Name), level == 90 ? 2 : 1);
  }
}

TEST(Album, WhoHasEveryCardIsPromisedNoMore) {
  Collector game(110);
  for (const auto& [name, set] : game.player.puzzleCollectDict) {
    for (int card = 1; card <= set.cardType; ++card) game.player.SetPuzzleCollectByPos(set.id, card, 1);
  }
  int& last = game.player.puzzleCollectDict.at("5").puz.back();
  const auto expectPromise = [&game](bool isMade) {
    EXPECT_EQ(game.Sees("PuzzleBonusBtn"), isMade);
    EXPECT_EQ(game.settings.IsPuzzleAddBuff, isMade);
  };
  last = 0;
  game.Settle();
  expectPromise(true);
  last = 1;
  game.world.Run(1.1);
  expectPromise(false);
  game.Settle();
  expectPromise(false);
}

TEST(Album, ACardIsNotPlacedTwiceNorWithoutAWildCard) {
  for (const bool owned : {false, true}) {
    Collector game(43);
    game.player.SaveUniversalCard(1);
    game.Settle();
    game.Tap("PuzzleCollectBtn");
    game.Tap("Card1_2");
    if (owned) game.player.SetPuzzleCollectByPos(1, 2, 1);
    if (!owned) game.player.SaveUniversalCard(-1);
    game.Tap("PlaceBtn");
    EXPECT_EQ(game.player.universalCard, owned);
    EXPECT_EQ(game.player.GetPuzzleCollectByPos(1, 2), owned);
    EXPECT_EQ(game.player.puzzleIntegral, 0);
  }
}

// Those that a new row of a table needs. A text that is missing fails the test by itself.
TEST(Collecting, EachSetAndSeasonHasItsPicturesAndTexts) {
  const Collector game(43);
  std::vector<std::string> pictures;
  for (const auto& [name, set] : game.player.puzzleCollectDict) {
    pictures.push_back(fmt::format("album/picture_{}", set.showId));
    Localization::Get(NameKeyOf(set));
  }
  for (const Row& row : JsonLoader::instance()->ActivityList) {
    const int id = row[0].Int();
    if (!ActivityRow::IsSeason(id)) continue;
    EXPECT_EQ(std::ranges::count(IconSideType::kIds, id), 1) << id << " is missing in IconSideType::kIds";
    for (const char* picture : {"season/top", "profile/face", "profile/frame"})
      pictures.push_back(fmt::format("{}_{}", picture, id));
    for (const char* text : {"SEASON_WIN", "HEADE_ICON_TIPS", "HEADE_SIDE_TIPS"})
      Localization::Get(fmt::format("IDS_COMMON_{}_{}", text, id));
  }
  for (const std::string& picture : pictures)
    EXPECT_TRUE(engine::assets().File("sprites/" + picture, {".svg", ".png"})) << picture << " is missing";
}

}  // namespace
