#include "board/Level.h"
#include "core/tables/JsonLoader.h"
#include "core/windows/PopupOpener.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/outside/Web.h"
#include "engine/scene/Clock.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "services/PracticePanels.h"
#include "shop/Customer.h"
#include "state/reports/UserData.h"
#include "support/Mode.h"

namespace {

GameManager& Game() { return *GameManager::current; }

void Win() {
  HeaderScore::current->score = Game().level->Score3Star;
  AnyMode::Set(GameModes::LevelCleared);
  Game().LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
}

// The first video is closed with its cross, the second is watched.
void CloseOneAndWatchOne(std::string_view button, const std::function<void()>& hasNothingYet) {
  Outside().orders.panels = MakePracticePanels();
  engine::World& world = engine::world();
  for (const bool watches : {false, true}) {
    ASSERT_TRUE(engine::Hand().Tap(button));
    world.Run(1);
    ASSERT_TRUE(SceneObject::Find("ServiceAdvert"));
    if (!watches) engine::Hand().Tap("ServiceClose");
    world.Run(watches ? 5 : 1);
    if (!watches) hasNothingYet();
  }
}

struct Viewer : Traveller {
  explicit Viewer(const std::string& folder = {}) : Traveller(33, folder) { StartVideos(); }
  void Play() {
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && Game().GameMode == GameModes::Play; }));
  }
};

TEST(VideoButtons, OfShopsAndPopups) {
  const struct {
    std::string button;
    std::function<void(Customer&)> open;
    std::vector<std::string> holdings;  // one of them
  } rows[] = {
      {"VideoBtn", [](Customer& me) { me.Open(Configure::ShopWin(), "CanvasH"); }, {"9#50"}},
      {"SeeVideoBtn",
       [](Customer& me) {
         me.player.ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, -2);
         me.Open(Configure::ShopLifeWin());
       },
       {"10#-1"}},
      {"LookVideoBtn",
       [](Customer& me) { me.Open(Configure::AdProp()); },
       {"6#1:10#-1", "7#1:10#-1"}},  // and the next try begins
      {"GetBtnWithAd2",
       [](Customer&) { RewardPopups::Give("9#100", EnumAll::OutputType::star, {.isShowDouble = true}); },
       {"9#200"}},
      {"DoubleGiftBtn",
       [](Customer&) {
         RewardPopups::OpenGift()->SetCommonInfo({.itemList = "9#100",
                                                  .outPutType = EnumAll::OutputType::star,
                                                  .GetItem = true,
                                                  .ShowDouble = true});
       },
       {"9#200"}},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.button);
    Customer me;
    me.player.SaveOpendedLevel(31);
    StartVideos();
    row.open(me);
    me.world.Run(3);
    const std::string before = me.Holdings();
    CloseOneAndWatchOne(row.button, [&] { EXPECT_EQ(me.Holdings(), before); });
    me.world.Run(2);
    me.TakeRewards();
    EXPECT_THAT(row.holdings, testing::Contains(me.Holdings()));
  }
}

// Opens a wheel on which this day's free turn is used up, and all sectors but one are empty.
void OpenWheel(Customer& me, std::string_view wheel, std::vector<Row>& sectors) {
  constexpr int kFrom = 2, kBelow = 3;
  for (Row& row : sectors) row[kFrom] = row[kBelow] = 0;
  sectors.at(4)[kBelow] = 100;
  OpenWindow(wheel);
  me.world.Step();
  engine::store().SetText(Configure::string_lucky_spin_date, Configure::Today());
  me.settings.LuckySpinIsGet = 1;
}

TEST(VideoButtons, ABackKeyRightAfterThePressOrTheVideoDoesNotCostTheReward) {
  const struct {
    std::string button;
    std::function<void(Customer&)> open;
    std::string holdings;
  } rows[] = {
      {"GetBtnWithAd2",
       [](Customer&) { RewardPopups::Give("9#40", EnumAll::OutputType::star, {.isShowDouble = true}); },
       "9#80"},
      {"DoubleGiftBtn", [](Customer&) { RewardPopups::GiveInBox({.itemList = "9#40", .ShowDouble = true}); },
       "9#80"},
      {"DailyDoubleBtn", [](Customer&) { OpenWindow(MapWindows::kDailyRewards); }, "9#80"},
      {"SpinBtn",
       [](Customer& me) { OpenWheel(me, MapWindows::kLuckySpin, JsonLoader::instance()->LuckySpinList); },
       "1#1"},
      {"SpinBtn",
       [](Customer& me) { OpenWheel(me, MapWindows::kLuckySpinNew, JsonLoader::instance()->LuckySpin2List); },
       "7#1"}};
  for (const auto& row : rows) {
    SCOPED_TRACE(row.button);
    Customer me;
    StartVideos();
    Outside().orders.panels = MakePracticePanels();
    row.open(me);
    me.world.Run(3);
    EXPECT_TRUE(engine::Hand().Tap(row.button));
    engine::Hand().Back();
    ASSERT_TRUE(me.world.RunUntil([] { return engine::clock().Scale() == 0; }, 1));
    while (engine::clock().Scale() == 0) me.world.Step();
    engine::Hand().Back();
    me.world.Run(9);
    me.TakeRewards();
    EXPECT_EQ(me.Holdings(), row.holdings);
  }
}

TEST(VideoButtons, ASpecialPieceBeforeALevel) {
  Viewer me;
  me.Arrive();
  ASSERT_TRUE(me.Sees("VideoPlayBtn", 5));
  me.world.Run(0.5);
  CloseOneAndWatchOne("VideoPlayBtn", [&] { EXPECT_TRUE(ObjectivesNewControl::IsOpen()); });
  ASSERT_TRUE(me.world.RunUntil([] { return static_cast<bool>(GameManager::current); }));
  EXPECT_EQ(Game().UserLevelStart->item4, "1");
  EXPECT_EQ(me.player.UseLevelVideoTimes, 1);
}

TEST(VideoButtons, TheWindowBeforeALevelIgnoresTheBackKeyFromThePressToTheReward) {
  Viewer me;
  Outside().orders.panels = MakePracticePanels();
  me.Arrive();
  ASSERT_TRUE(me.Sees("VideoPlayBtn", 5));
  me.world.Run(0.5);
  EXPECT_TRUE(me.hand.Tap("VideoPlayBtn"));
  me.hand.Back();
  ASSERT_TRUE(me.Sees("ServiceAdvert", 1));
  while (SceneObject::Find("ServiceAdvert")) me.world.Step();
  for (int i = 0; i < 30; ++i) me.hand.Back();
  EXPECT_TRUE(me.world.RunUntil([] { return static_cast<bool>(GameManager::current); }));
}

TEST(VideoButtons, TheWindowBeforeALevelClosesByKeyAfterAVideoThatWasLeftEarly) {
  Viewer me;
  Outside().advertising.script = {engine::AdOutcome::ClosedEarly};
  me.Arrive();
  ASSERT_TRUE(me.Sees("VideoPlayBtn", 5));
  me.world.Run(0.5);
  me.Tap("VideoPlayBtn", 7);
  ASSERT_TRUE(ObjectivesNewControl::IsOpen());
  me.hand.Back();
  me.world.Run(0.5);
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
}

TEST(VideoButtons, MovesWhenTheLastIsSpent) {
  Viewer me;
  me.Play();
  engine::store().SetInt("IsFirstUseFive", 1);
  Game().GM_FailLevel();
  ASSERT_TRUE(me.Sees("WatchVideoAd", 10));
  me.world.Run(0.5);
  CloseOneAndWatchOne("WatchVideoAd", [] { EXPECT_EQ(HeaderMoves::current->MoveCount, 0); });
  me.world.Run(2);
  EXPECT_GT(HeaderMoves::current->MoveCount, 0);
  EXPECT_EQ(Game().GameMode, GameModes::Play);

  Game().GM_FailLevel();
  ASSERT_TRUE(me.Sees("LoadingBoard(Clone)", 10));
  EXPECT_FALSE(me.Sees("WatchVideoAd", 3)) << "once a level";
}

TEST(VideoButtons, AGiftInTheMiddleOfALevel) {
  Viewer me;
  me.settings.s5_ab_level_adgift = 1;
  me.Play();
  EXPECT_FALSE(me.Sees("AdGift"));
  HeaderMoves::current->SetMoves(10, 0, false);
  HeaderMoves::current->OnMove(false);
  ASSERT_TRUE(me.Sees("AdGift", 5));
  me.world.Run(0.5);
  CloseOneAndWatchOne("AdGift", [&] { EXPECT_FALSE(me.Sees("LevelAdProp(Clone)")); });
  EXPECT_TRUE(me.Sees("LevelAdProp(Clone)"));
  HeaderMoves::current->OnMove(false);
  EXPECT_FALSE(me.Sees("AdGift", 5)) << "once a level";
}

TEST(VideoButtons, AWonLevelHasNoGiftAnyMore) {
  for (const bool wasThere : {false, true}) {
    Viewer me;
    me.settings.s5_ab_level_adgift = 1;
    me.Play();
    if (wasThere) {
      HeaderMoves::current->SetMoves(10, 0, false);
      HeaderMoves::current->OnMove(false);
    }
    EXPECT_EQ(me.Sees("AdGift", 5), wasThere);
    Game().GM_PassLevel();
    me.world.Run(0.1);
    EXPECT_EQ(me.Sees("AdGift"), wasThere) << "it goes as softly as it came";
    me.world.Run(0.4);
    EXPECT_FALSE(me.Sees("AdGift", 10));
    HeaderMoves::current->ShowAdGiftViewBack();
    EXPECT_FALSE(me.Sees("LevelAdProp(Clone)"));
  }
}

TEST(VideoButtons, TwiceTheCoinsOfThreeStars) {
  Viewer me;
  me.settings.s5_ab_double_coin = 1;
  me.Play();
  Win();
  ASSERT_TRUE(me.Sees("DoubleBtn", 10));
  me.world.Run(3);
  const int coins = me.player.playerCoin;
  CloseOneAndWatchOne("DoubleBtn", [&] { EXPECT_EQ(me.player.playerCoin, coins); });
  me.world.Run(3);
  EXPECT_EQ(me.player.playerCoin, coins + 50);
}

TEST(VideoButtons, NoneBeginsOnTheWayToTheMap) {
  Viewer me;
  me.settings.s5_ab_double_coin = 1;
  me.Play();
  Win();
  me.world.Run(10);
  Outside().orders.panels = MakePracticePanels();
  me.Tap("SmallNextBtn", 0);
  me.Tap("DoubleBtn");
  EXPECT_FALSE(me.Sees("ServiceAdvert")) << "it would double nothing";
}

// Each end is told once, and whatever advert follows it, the player reaches the next window.
TEST(BetweenLevels, AdvertsComeAndTheGameGoesOn) {
  const struct {
    bool wins, withGift;
    std::vector<std::string> buttons;
  } rows[] = {
      {true, false, {"NextBtn"}}, {true, true, {"NextBtn", "GoBtn"}}, {false, true, {"GiveUpBtn", "GoBtn"}}};
  for (const auto& row : rows) {
    SCOPED_TRACE(row.buttons.back());
    const engine::PrivateFolder folder;
    engine::WriteFile(folder / "settings.json", R"({"web":{"log":"https://log"},"local":{"fill_all":true}})");
    Viewer me(folder.Path());
    int ends = 0;
    engine::web().AnswerWith([&](const engine::WebRequest& request) {
      ends += request.form[0].second.starts_with(R"({"message":"End")");
      return engine::WebPage{.status = 200};
    });
    Outside().orders.panels = MakePracticePanels();
    me.Play();
    me.player.AdScore = me.player.ScoreNeed;
    me.settings.s5_ab_insert_video_pro = 100;
    me.player.isShowIVedio = row.withGift;
    engine::store().SetInt("IsFirstUseFive", 1);
    row.wins ? Win() : Game().GM_FailLevel();
    for (const std::string& button : row.buttons) {
      ASSERT_TRUE(me.Sees(button, 10));
      me.world.Run(4);
      me.Tap(button, 0);
    }
    ASSERT_TRUE(me.Sees("ServiceAdvert", 10));
    me.world.Run(5.5);
    EXPECT_EQ(engine::clock().Scale(), 1);
    for (int i = 0; i < 10 && RewardPopups::IsBusy(); ++i) {
      me.world.Run(2);
      me.hand.Back();
    }
    EXPECT_TRUE(row.wins ? me.world.RunUntil([] { return static_cast<bool>(MapScene::instance); })
                         : me.world.RunUntil(ObjectivesNewControl::IsOpen));
    EXPECT_EQ(me.player.AdScore, 0);
    EXPECT_EQ(ends, 1);
  }
}

TEST(BetweenLevels, WhoHasPaidIsSparedThem) {
  Viewer me;
  Outside().advertising.fillsAll = true;
  me.player.SaveFirstPay();
  me.Play();
  me.player.AdScore = me.player.ScoreNeed;
  me.settings.s5_ab_insert_video_pro = 100;
  Win();
  ASSERT_TRUE(me.Sees("NextBtn", 10));
  me.world.Run(4);
  me.Tap("NextBtn");
  EXPECT_TRUE(me.world.RunUntil([] { return static_cast<bool>(MapScene::instance); }, 5));
}

}  // namespace
