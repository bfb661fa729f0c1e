#include "../map/Traveller.h"
#include "Customer.h"
#include "board/Level.h"
#include "core/util/TimeUtil.h"
#include "core/windows/Popup.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/offer/PayShowControl.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "shop/awards/EvilTipsControl.h"
#include "shop/awards/Rating.h"
#include "shop/catalogue/PayTable.h"
#include "shop/lives/Life.h"
#include "shop/lives/ShopLifeControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/GiftOffers.h"
#include "shop/windows/ShopPropControl.h"
#include "shop/windows/ShopWinControl.h"
#include "state/ChosenLevel.h"

namespace {

bool Shown(std::string_view name) { return static_cast<bool>(SceneObject::Find(name)); }

TEST(CoinShop, ABoughtPackGivesWayAndTheCoinsCountUp) {
  Customer game;
  StartAdverts();
  const std::vector<PayRow> gifts = PayTable::GiftPacks(), coins = PayTable::CoinPacks();
  const std::string &bought = gifts.at(0).itemId, &next = gifts.at(1).itemId;
  game.Open(Configure::ShopWin(), "CanvasH");
  EXPECT_TRUE(Shown("Advertisement") && Shown(bought) && !Shown(next));
  EXPECT_TRUE(Shown(coins.at(3).itemId) && !Shown(coins.at(4).itemId));
  game.Tap("Buy_" + bought);
  game.TakeRewards();
  EXPECT_EQ(SceneObject::FindFirst<ShopWinControl>()->NewCoinText->text, engine::Grouped(gifts[0].getGold));
  EXPECT_TRUE(!Shown("Advertisement") && !Shown(bought) && Shown(next));
  game.Tap("MoreBtn");
  EXPECT_TRUE(!Shown(bought) && Shown(gifts.back().itemId) && Shown(coins.back().itemId));
  game.Tap("ShopCloseBtn");
  EXPECT_FALSE(IsOpen("ShopWin"));
}

TEST(CoinShop, IsThereAtOnceWhenAGiftInFrontOfItCloses) {
  Customer game;
  SceneObject::Make("Camera").Add<engine::Camera>();
  engine::screen().Resize(607, 1080);
  engine::screen().margins = {.left = 656, .right = 657};
  engine::Renderer window;
  window.Hurry();
  const auto waits = [&] {
    int frames = 0;
    for (int i = 0; i < 20; ++i) {
      game.world.Step();
      window.Draw();
      frames += window.pictures.Awaits();
    }
    return frames;
  };
  game.Open(Configure::ShopWin(), "CanvasH");
  while (waits() > 0) continue;
  const Ref<NewGiftControl> gift = RewardPopups::OpenNewGift("CanvasH");
  game.world.Run(0.5);
  EXPECT_EQ(waits(), 0);
  gift->Get<Popup>()->Close();
  EXPECT_EQ(waits(), 0);
}

TEST(LivesShop, EveryWayBack) {
  const struct {
    const char* button;
    int coins;
    const char* held;  // lives are counted from five
    bool leadsToCoins = false;
  } kWays[] = {{"GoldBuyBtn", 130, "9#30"},
               {"GoldBuyBtn", 99, "9#99:10#-5", true},
               {"MoneyBuyBtn", 0, ""},
               {"MoneyBuyInfiniteBtn", 0, "10#-5:13#120"}};
  for (const auto& way : kWays) {
    Customer game;
    game.player.SavePlayerCoin(way.coins);
    game.player.ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, -5);
    game.Open(Configure::ShopLifeWin(), "CanvasH");
    EXPECT_FALSE(Shown("SeeVideoBtn"));
    game.Tap(way.button);
    game.TakeRewards();
    EXPECT_EQ(game.Holdings(), way.held);
    EXPECT_EQ(SceneObject::FindFirst<ShopLifeControl>()->endless->ActiveSelf(),
              game.settings.timerInfinite > 0);
    EXPECT_EQ(IsOpen("ShopWin"), way.leadsToCoins);
    EXPECT_FALSE(game.player.AdAddLifeOne);
  }
}

TEST(GiftOffers, EachIsBoughtWithATapAndCloses) {
  const std::pair<std::string_view, const char*> kOffers[] = {
      {Configure::LimitedTimeGift(), "0#2:1#2:2#2:3#2:6#2:7#2:9#800:13#120"},
      {Configure::ThanksGivingGift(), "0#3:1#3:2#3:8#3:9#2500:13#180"},
      {"UI/Shop/WorldCupGift", "6#4:7#4:8#4:9#2500:13#180"},
      {Configure::RemoveAds(), "9#1000"}};
  for (const auto& [window, held] : kOffers) {
    Customer game;
    game.Open(window);
    game.Tap("BuyBtn");
    game.TakeRewards();
    EXPECT_EQ(game.Holdings(), held);
    EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing()) << window;
  }
}

TEST(GiftOffers, OfTwoPacksEachIsSoldOnce) {
  Customer game;
  game.Open(Configure::ThanksGivingGift2());
  for (const char* button : {"BuyBtn2", "BuyBtn1"}) {
    EXPECT_EQ(game.player.IsBuyVersionGift2, 0);
    game.Tap(button);
    game.TakeRewards();
    EXPECT_FALSE(Shown(button));
  }
  EXPECT_EQ(engine::store().GetInt(Configure::string_isbuy_version_gift2), Configure::cur_version_code);
}

TEST(GiftOffers, TheLimitedOneRestsForADayAndComesBack) {
  Customer game;
  engine::store().SetText(Configure::string_start_limited_time_gift, TimeUtil::DataTimeNow());
  // Seconds after the third day.
  const std::pair<int, const char*> kMoments[] = {{-10, "00:09"}, {0, ""}, {86399, ""}, {86401, "71:59:59"}};
  for (const auto& [seconds, shown] : kMoments) {
    engine::wallClock().Fix(kEvening.AddDays(3).AddSeconds(seconds + 0.1));
    game.Open(Configure::LimitedTimeGift());
    const auto offer = SceneObject::FindFirst<LimitedTimeGiftControl>();
    EXPECT_EQ(offer ? offer->TimeText->text : "", shown);
    if (offer) game.Tap("CloseBtn");
  }
}

TEST(GiftOffers, OnArrivalTheyWaitUntilTheRewardsAreTaken) {
  for (const bool owed : {false, true}) {
    Traveller game(56);
    game.settings.s5_ab_autoshow = 1;
    game.player.IsAutoShowedThanksGivingGif = false;
    game.settings.returnGiftCanGet = !owed;
    if (owed) OwedRewards::Add("0#1", EnumAll::OutputType::none);
    game.Arrive();
    game.world.Run(4);
    EXPECT_FALSE(game.Map().ThanksGivingGiftWin);
    game.Tap(owed ? "TapArea" : "GetBtn", 4);
    EXPECT_TRUE(game.Map().ThanksGivingGiftWin);
  }
}

TEST(ReturnGift, AKilledGameDoesNotBringItAgain) {
  const engine::PrivateFolder folder, left;
  {
    Traveller game(26, folder.Path());
    engine::store().SetText(Configure::offline_data_time, "2001/01/01 00:00:00");
    game.settings.returnGiftCanGet = true;
    game.Arrive();
    ASSERT_TRUE(game.Sees("Gift(Clone)", 2));
    engine::WriteFile(left / "store", *engine::ReadFile(folder / "store"));
  }
  EXPECT_FALSE(Traveller(26, left.Path()).settings.returnGiftCanGet);
}

TEST(ReturnGift, WaitsForTheMapHoweverOftenTheGameIsClosedBefore) {
  const engine::PrivateFolder folder;
  for (const int day : {0, 4, 4, 5, 5}) {
    EXPECT_EQ(Customer(folder.Path(), kEvening.AddDays(day)).settings.returnGiftCanGet, day > 0);
  }
}

TEST(ReturnGift, ComesTwiceInEachVersion) {
  const engine::PrivateFolder folder;
  for (const bool comes : {false, true, true, false}) {
    {
      Traveller game(26, folder.Path());
      game.Arrive();
      EXPECT_EQ(game.Sees("Gift(Clone)", 2), comes);
    }
    engine::World away({.dataFolder = folder.Path()});
    engine::store().SetText(Configure::offline_data_time, "2001/01/01 00:00:00");
  }
}

TEST(StarChest, IsClaimedOnce) {
  for (const bool hasEveryStar : {false, true}) {
    Customer game;
    game.player.openedLevel = hasEveryStar ? 5 : 9;
    game.player.StarAllNumber = 12;
    game.Open(Configure::StarAward());
    game.Tap("Btn2");
    game.TakeRewards();
    EXPECT_EQ(game.Holdings(), "9#50");
    EXPECT_TRUE(Shown("Missing")) << "stars for the next one";
    EXPECT_EQ(Shown("Btn2"), hasEveryStar);
    game.Tap(hasEveryStar ? "Btn2" : "Btn1");
    EXPECT_EQ(IsOpen("StarMore"), !hasEveryStar);
    EXPECT_EQ(IsOpen("StarAward"), !hasEveryStar);
    EXPECT_EQ(game.Holdings(), "9#50");
  }
}

TEST(StarChest, TheLastOneLeavesNoEmptyPrizeBehind) {
  Customer game;
  game.player.startAwardId = 1000;  // there are fewer
  game.Open(Configure::StarAward());
  EXPECT_TRUE(Shown("Need"));
  EXPECT_FALSE(Shown("Well"));
}

TEST(Rating, FiveStarsLeadToTheStoreIfThereIsOneAndFewerToTheReasons) {
  for (const auto& [pleased, store] : {std::pair{true, true}, {true, false}, {false, true}}) {
    const engine::PrivateFolder folder;
    if (store) engine::WriteFile(folder / "settings.json", R"({"links": {"store": "https://example.org"}})");
    Customer game(folder.Path());
    game.Open(Configure::PingfenWin());
    game.Tap("RateStar5");
    if (!pleased) game.Tap("RateStar3");
    game.Tap("PingFenBtn");
    EXPECT_EQ(IsOpen("pingjia_4"), pleased && store);
    EXPECT_EQ(IsOpen("pingjia_3"), !store);
    if (!pleased) {
      for (const char* reason : {"Toggle1", "Toggle6"}) game.Tap(reason);
      EXPECT_EQ(SceneObject::FindFirst<pingjia_2Control>()->GetChoice(), "1,6");
      game.Tap("SubmissionBtn");
    }
    game.Tap("GoBtn");
    EXPECT_EQ(engine::store().GetInt(Configure::is_pingfen_ok), 1);
    EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());
  }
}

TEST(Rating, AMailCarriesNothingButItsText) {
  const engine::PrivateFolder folder;
  engine::WriteFile(folder / "settings.json", R"({"links": {"support_mail": "help@example.org"}})");
  Customer game(folder.Path());
  engine::device().version = "1&cc=x y";
  OpenWindow("UI/Appraise/pingjia_4")->Get<PingfenControl>()->SendEmail();
  EXPECT_THAT(engine::links().Opened(),
              testing::ElementsAre(
                  "mailto:help@example.org?subject=Subject&body=BaseInfo%3Aversion%3D1%26cc%3Dx%20y"));
}

TEST(RewardPopups, OnTheMapTheCountersFollowAndAreReleased) {
  for (const bool newer : {false, true}) {
    Traveller game(26);
    game.Rest();
    if (newer) {
      RewardPopups::Give("9#300:10#2", EnumAll::OutputType::season);
    } else {
      RewardPopups::OpenGift()->SetCommonInfo({.itemList = "9#300:10#2", .GetItem = true});
    }
    game.world.Run(1.5);
    EXPECT_EQ(MapScene::instance->coinText->text, "0");
    const Ref<StarAwardItemControl> coins = SceneObject::FindFirst<RewardRow>()->cells[0];
    EXPECT_TRUE(game.hand.Tap(newer ? "TapArea" : "GetBtn"));
    ASSERT_TRUE(game.world.RunUntil([] { return SceneObject::Find("UpNumText(Clone)") != nullptr; }, 1));
    game.world.Run(0.15);
    EXPECT_EQ(coins->Object().LocalScale().x, 0) << "their number stands there now";
    game.world.Run(6);
    EXPECT_EQ(MapScene::instance->coinText->text, "300");
    EXPECT_EQ(SceneObject::FindFirst<Life>()->lifeText->text, "7");
  }
}

struct InLevel : Traveller {
  InLevel() : Traveller(26) {
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Mode() == GameModes::Play; }));
  }
  static GameModes Mode() { return GameManager::current->GameMode; }
  void Tap(std::string_view button) {
    world.Run(1.5);
    EXPECT_TRUE(hand.Tap(button)) << button;
    world.Run(0.6);
  }
};

TEST(BoosterShop, SellsTheBoosterThatWasAskedForWhileTheLevelWaits) {
  InLevel game;
  game.player.SavePlayerCoin(250);
  GameManager::current->OpenShop(2);
  game.Tap("BuyBtn3");
  EXPECT_TRUE(IsOpen("ShopWin"));
  game.hand.Back();
  EXPECT_EQ(game.Mode(), GameModes::Paused);
  game.Tap("BuyBtn2");
  EXPECT_EQ(game.player.columnBreaker, 3);
  EXPECT_EQ(game.player.playerCoin, 35);
  EXPECT_EQ(game.Mode(), GameModes::Play);
}

Ref<EvilTipsControl> MeetBoss(InLevel& game, int level) {
  ChooseLevel({.kind = LevelKind::Boss, .number = level, .bossAward = "9#200:0#1:14#30"});
  engine::scenes().Load("PlayNew");
  game.world.Run(6);
  return SceneObject::FindFirst<EvilTipsControl>();
}

TEST(Boss, ShowsItsAwardAndGreysItForWhoIsAboutToGiveUp) {
  InLevel game;
  game.player.SaveWinbuffCoin(3);
  const Ref<EvilTipsControl> boss = MeetBoss(game, LevelFactory::CurrentLevel);
  const auto isGrey = [&] { return boss->AwardContainer->cells.at(2)->icon->color != engine::Color{}; };
  game.Tap("Boss");
  EXPECT_TRUE(boss->ShowTipsFlag && !isGrey());
  game.Tap("Boss");
  game.Tap("Pause");
  game.Tap("QuitBtn");
  EXPECT_TRUE(boss->ShowTipsFlag && isGrey());
  const engine::Rect card = boss->card->Area();
  const engine::Vec3 top = boss->card->Object().World().Apply({0, card.y + card.height});
  EXPECT_LE(engine::SceneToPixels().Apply(top).y, engine::screen().height) << "all of it can be read";
  engine::Hand().Back();
  game.world.Run(0.6);
  EXPECT_FALSE(boss->ShowTipsFlag || isGrey());

  GameManager::current->GM_FailLevel();
  ASSERT_TRUE(game.world.RunUntil([] { return IsOpen("LoadingBoard"); }));
  game.Tap("GiveUpBtn");
  EXPECT_TRUE(boss->ShowTipsFlag);
  game.Tap("LookChessBoard(Clone)");
  EXPECT_FALSE(boss->ShowTipsFlag) << "it would lie over the objectives";
  game.Tap("ReturnChessBoard(Clone)");
  EXPECT_TRUE(boss->ShowTipsFlag);
}

// His card lies over the boosters where he looks over the lower edge of the screen, else over the board.
TEST(Boss, ATapClosesHisCardAndReachesNothingBehindIt) {
  for (const int level : {900, 1047}) {
    SCOPED_TRACE(level);
    InLevel game;
    game.player.fiveMoves = 1;
    const Ref<EvilTipsControl> boss = MeetBoss(game, level);
    game.Tap("Boss");
    ASSERT_TRUE(boss->ShowTipsFlag);
    const SceneObject& booster = *SceneObject::Find("FiveMoves");
    const engine::Vec3 piece{4, static_cast<float>(GameManager::current->level->Rows - 2)};
    const engine::Vec3 behind = level == 900 ? booster.Position() : piece;
    engine::Hand().TapPixel(engine::SceneToPixels().Apply(behind).xy());
    game.world.Run(0.5);
    EXPECT_FALSE(boss->ShowTipsFlag);
    EXPECT_EQ(game.player.fiveMoves, 1);
    EXPECT_FALSE(GameManager::current->touchJewel);
  }
}

// He stands above the window that asks, and goes back to his place when his card is folded.
TEST(Boss, HisWarningFoldsWhereItWas) {
  InLevel game;
  game.player.SaveWinbuffCoin(3);
  const Ref<EvilTipsControl> boss = MeetBoss(game, 900);
  const auto height = [&] { return boss->Object().Position().y; };
  const float home = height();
  game.Tap("Pause");
  game.Tap("QuitBtn");
  const float above = height();
  EXPECT_GT(above, home);
  engine::Hand().Back();
  ASSERT_TRUE(game.world.RunUntil([&] { return !boss->ShowTipsFlag; }));
  for (; boss->card->Object().LocalScale().x > 0.01f; game.world.Step()) ASSERT_EQ(height(), above);
  game.world.Run(0.1);
  EXPECT_EQ(height(), home);
}

TEST(OffersStrip, APackLetsALostLevelGoOn) {
  InLevel game;
  GameManager::current->GM_FailLevel();
  ASSERT_TRUE(game.world.RunUntil([] { return IsOpen("LoadingBoard"); }));
  game.Tap("FailGiftBtn");
  game.Tap("GetBtn");
  game.world.Run(2);
  EXPECT_EQ(game.Mode(), GameModes::Play);
  EXPECT_EQ(HeaderMoves::current->MoveCount, 5);
  EXPECT_EQ(game.player.fiveMoves, 0);
  EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());

  GameManager::current->GM_FailLevel();
  ASSERT_TRUE(game.world.RunUntil([] { return IsOpen("LoadingBoard"); }));
  EXPECT_EQ(SceneObject::FindFirst<PayShowControl>()->FailGift->payId, "failpack2") << "the other one today";
}

}  // namespace
