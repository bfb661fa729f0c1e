#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "services/Adverts.h"
#include "services/PracticePanels.h"
#include "services/adverts/AdRotatorConfig.h"
#include "services/adverts/AdService.h"
#include "services/social/SocialManager.h"
#include "shop/Customer.h"
#include "shop/rewards/OwedRewards.h"
#include "support/Log.h"

namespace {

using engine::AdFormat;
using engine::AdOutcome;
using testing::ElementsAre;
using testing::IsEmpty;

// Notes events as "name(value)".
class Ear : public Subscriber<> {
 public:
  Ear()
      : Subscriber({std::begin(EventNameConfig::All), std::end(EventNameConfig::All)}, Hears::SinceCreated) {}
  void EventProcess(std::string_view cmd, const Value& p) override {
    heard.push_back(std::string(cmd) + "(" + p.Text() + ")");
  }
  long Count(const std::string& event) const { return std::ranges::count(heard, event); }
  std::vector<std::string> heard;
};

class Adverts : public testing::Test, public Customer {
 protected:
  Adverts() { player.SaveOpendedLevel(30); }

  static MyAdRotator& Rotator() { return *MyAdRotator::current; }
  std::vector<std::string> Units(AdFormat format) const {
    std::vector<std::string> units;
    for (const engine::AdRequest& request : network.requests) {
      if (request.format == format) units.push_back(request.unit);
    }
    return units;
  }
  void Watch(std::string_view tag) {
    EXPECT_TRUE(Videos::Show(tag)) << tag;
    world.Run(0.5);
  }

  engine::LocalAdvertising& network = Outside().advertising;
  Ear& ear = SceneObject::Make("Ear").Add<Ear>();
};

TEST_F(Adverts, EveryTagPaysOnceAShow) {
  const struct {
    std::string tag, holdings{}, event{};
    int item = 0;
  } rows[] = {
      {"AddCoin5", "9#5"},
      {"Item1", "0#2", "", 0},
      {"Item8", "7#2", "", 7},
      {"Gold", "9#7", "", 9},
      {"LifeInfinite3", "13#2"},
      {"LifeInfinite1", "13#122"},
      {"LifeInfinite2", "13#362"},
      {"FreeGift", "9#107:13#422"},
      {"ShopCoinVideo", "", "EVENT_MAPSCENE_SHOPCOIN_VIDEO()"},
      {"LuckySpin", "", "EVENT_LOOK_VIDEO_BACK_LUCKYSPIN()"},
      {"OpeningAds", "", "EVENT_LOOK_VIDEO_BACK()"},
      {"CollectDouble", "", "EVENT_LOOK_VIDEO_BACK()"},
      {"AddCollectItem", "", "EVENT_LOOK_VIDEO_BACK_STRING(AddCollectItem)"},
      {"DoubleGift", "", "EVENT_DOUBLEGIFT_BYVIDEO()"},
      {"DoubleCoin", "", "EVENT_DOUBLECOIN_BYVIDEO()"},
      {"DailyRewardDouble", "", "EVENT_DAILYREWARD_DOUBLE_BYVIDEO()"},
      {"ShopEndless", "", "EVENT_ENDLESS_TREASURE_GET(ads)"},
      {"AddMoves3"},                // whose board is not there
      {"GeocachingItem", "9#127"},  // at once, since no pond is open
  };
  StartVideos();
  network.repeatsRewards = true;
  player.AwardItemNum = 2;
  player.FreeGift = "11#1:9#100";
  for (const auto& row : rows) {
    SCOPED_TRACE(row.tag);
    const std::string before = Holdings();
    ear.heard.clear();
    player.AwardItemId = row.item;
    Watch(row.tag);
    EXPECT_EQ(ear.Count("EVENT_COMMON_BYVIDEO(" + row.tag + ")"), 1);
    EXPECT_EQ(ear.Count("EVENT_UPDATE_TASK()"), 1);
    if (!row.event.empty()) EXPECT_EQ(ear.Count(row.event), 1);
    if (row.holdings.empty()) EXPECT_EQ(Holdings(), before);
    EXPECT_THAT(Holdings(), testing::HasSubstr(row.holdings));
  }
  EXPECT_EQ(settings.curShopVideo, 1);
  EXPECT_EQ(OwedRewards::All().size(), 1u);  // its coins, though no shop is open
  EXPECT_TRUE(player.AdAddLifeOne);
}

TEST_F(Adverts, AVideoThatIsNotWatchedPaysNothingAndTheNextOnePlays) {
  StartVideos();
  network.script = {AdOutcome::ClosedEarly, AdOutcome::Failed};
  Watch("AddCoin5");
  Watch("AddCoin5");
  ++network.batch;
  EXPECT_FALSE(Videos::Show("AddCoin5"));
  EXPECT_THAT(support::TakeErrors(), ElementsAre(testing::HasSubstr("not ready yet.1")));
  EXPECT_FALSE(Rotator().IsVideoPlaying);
  world.Run(0.5);
  EXPECT_EQ(player.playerCoin, 0);
  Watch("");
  EXPECT_EQ(player.playerCoin, 5);
}

TEST_F(Adverts, AVideoOnTheScreenOutlivesTheRequestForTheNext) {
  StartVideos();
  Outside().orders.panels = MakePracticePanels();
  Watch("AddCoin5");
  Videos::Request();
  world.Run(1);
  EXPECT_FALSE(Videos::Show("Gold"));
  EXPECT_FALSE(Rotator().ShowVideoFast()) << "the next one is loaded, and waits";
  world.Run(4);
  EXPECT_EQ(player.playerCoin, 5);
  EXPECT_FALSE(Rotator().IsVideoPlaying);
  EXPECT_EQ(engine::clock().Scale(), 1);
}

TEST_F(Adverts, WhatDoesNotLoadIsAskedForATierLower) {
  settings.s5_ab_open_banner = 1;
  StartVideos();
  world.Run(5);
  EXPECT_THAT(Units(AdFormat::Banner), ElementsAre("local/11", "local/12", "local/13"));
  EXPECT_THAT(Units(AdFormat::FullScreen), ElementsAre("local/21"));
  EXPECT_THAT(Units(AdFormat::RewardedFullScreen), ElementsAre("local/41", "local/42", "local/43"));
  EXPECT_THAT(network.requests[0].extras, ElementsAre(std::pair("collapsible", "bottom")));

  EXPECT_FALSE(MyAdRotator::HasAnyToRemove());

  network.requests.clear();
  network.fillsAll = true;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_BANNER_SHOW);
  Rotator().RequestInterstitials();
  world.Run(0.5);
  EXPECT_THAT(Units(AdFormat::Banner), ElementsAre("local/13"));
  EXPECT_THAT(Units(AdFormat::FullScreen), ElementsAre("local/22"));
  EXPECT_TRUE(AdService::current->CurIsLowBanner());
  settings.s5_ab_banner_quest = 1;
  EXPECT_TRUE(Rotator().CurIsLowBanner());
  EXPECT_EQ(ear.Count("EVENT_FROM_ADSERVICE_BAR_SHOW()"), 1);

  Outside().orders.failNext.adverts = 3;
  Watch("AddCoin5");
  EXPECT_THAT(Units(AdFormat::Rewarded), ElementsAre("local/31", "local/32", "local/33"));
  EXPECT_FALSE(Videos::IsReady());
  Rotator().RequestVideoAll();
  ASSERT_TRUE(world.RunUntil(Videos::IsReady, 1));
  Rotator().TestShowVideo();
  world.Run(0.5);
  EXPECT_EQ(player.playerCoin, 10);
}

TEST_F(Adverts, InterstitialsKeepTheirDistanceAndEndWithAPurchase) {
  StartAdverts();
  const auto shows = [&](bool noDelay) {
    Rotator().RequestInterstitials();
    world.Run(0.2);
    const double before = settings.AdRevenueTotal;
    Rotator().ShowInterstitials(noDelay);
    world.Run(0.1);
    return settings.AdRevenueTotal > before;
  };
  EXPECT_TRUE(shows(false));
  world.Run(118);
  EXPECT_FALSE(shows(false));
  world.Run(2);
  EXPECT_TRUE(shows(false));
  EXPECT_TRUE(shows(true));
  player.openedLevel = 5;
  EXPECT_FALSE(shows(true));
  player.openedLevel = 30;
  EXPECT_TRUE(MyAdRotator::HasAnyToRemove());

  Outside().orders.panels = MakePracticePanels();
  AdService::current->BannerClearAndQuest();
  world.Run(0.5);
  EXPECT_TRUE(SceneObject::Find("ServiceBanner"));
  Purchaser::Instance()->InitPurchaser();
  world.Run(1);
  Purchaser::current()->BuyProduct("removeads1");
  world.Run(0.3);
  Tap("ServiceYes");
  TakeRewards();
  EXPECT_FALSE(SceneObject::Find("ServiceBanner"));
  EXPECT_FALSE(shows(true) || MyAdRotator::HasAnyToRemove());
  EXPECT_TRUE(Videos::IsReady());
}

TEST_F(Adverts, OneThatNobodyAskedForThanksWithAGift) {
  SocialManager::current()->InitializeCloudAndStart();
  StartAdverts();
  Rotator().ShowInterstitialVideo();
  world.Run(1);
  TakeRewards();
  EXPECT_EQ(Holdings(), "14#5");
  EXPECT_EQ(ear.Count("EVENT_UPDATE_TASK()"), 0);
  EXPECT_EQ(settings.AdLevelRevenueTotal, 1500);  // the banner's counts only in a level
  const engine::LocalCloud::Event& paid = Outside().cloud.events.back();
  EXPECT_EQ(paid.name + paid.parameters.Write(),
            R"(Ad_Impression_Revenue{"value":0.0015,"currency":"USD","precisionType":"Estimated",)"
            R"("adNetwork":"local","Level":"100030"})");
}

TEST_F(Adverts, WithoutConsentNothingIsAskedForAndTheResetTakesItBack) {
  engine::LocalConsent& consent = Outside().consent;
  consent.required = true;
  consent.givesConsent = false;
  SocialManager::current()->InitializeCloudAndStart();
  MakeRotator();
  world.Run(113);  // four tries of eleven seconds, with 10, 20 and 40 between them
  const auto gaveUp = testing::Contains(testing::HasSubstr("Ads disabled"));
  EXPECT_THAT(support::LogLines(), testing::Not(gaveUp));
  world.Run(2);
  EXPECT_THAT(support::LogLines(), gaveUp);
  EXPECT_THAT(network.requests, IsEmpty());
  EXPECT_FALSE(Outside().cloud.analyticsConsent || Videos::MayCome());
  EXPECT_EQ(network.consents.back(), (engine::NetworkConsent{4, "privacy.consent", "false"}));

  consent.givesConsent = true;
  AdService::current->ResetGDPR();
  ASSERT_TRUE(world.RunUntil(Videos::IsReady, 3));
  EXPECT_TRUE(Outside().cloud.analyticsConsent);
  EXPECT_EQ(network.consents.back().value, "true");
  EXPECT_EQ(ear.Count("EVENT_GOT_GDPR()"), 1);

  world.Run(1);
  network.requests.clear();
  Outside().orders.delay = 100;
  AdService::current->ResetGDPR();
  Videos::Request();
  EXPECT_FALSE(Videos::IsReady() || Outside().cloud.analyticsConsent);
  const std::string_view path = Configure::ShopWaitWin();
  const std::string overlay(path.substr(path.rfind('/') + 1));
  world.Run(9.9);
  EXPECT_TRUE(IsOpen(overlay));
  world.Run(0.3);
  EXPECT_FALSE(IsOpen(overlay));
  EXPECT_THAT(network.requests, IsEmpty());
}

TEST_F(Adverts, VideosComeSoonAfterAConsentHoweverLongItTook) {
  Outside().consent.required = true;
  MakeRotator();
  world.Step();
  for (const double seconds : {3, 15, 108, 200}) {
    SCOPED_TRACE(seconds);
    Outside().consent.givesConsent = false;
    AdService::current->ResetGDPR();
    AdService::current->ManualRetryInitialization();
    world.Run(seconds);
    Outside().consent.givesConsent = true;
    AdService::current->ResetGDPR();
    EXPECT_TRUE(world.RunUntil(Videos::IsReady, 3));
  }
}

TEST_F(Adverts, TheTextSetsThePace) {
  StartVideos();
  AdRotatorConfig& config = *AdRotatorConfig::current;
  EXPECT_EQ(config.configuration.size(), 203u);
  EXPECT_FALSE(Rotator().GiftBox.empty());
  const auto pace = [] {
    return std::tuple(Rotator().RefreshInterval, Rotator().interstitialsInterval, Rotator().AggresiveMode);
  };
  EXPECT_EQ(pace(), std::tuple(120, 120, false));
  config.Apply("interval0 refresh3");
  EXPECT_EQ(pace(), std::tuple(60, 0, true));
  config.Apply("interval10 userid-abc");
  EXPECT_EQ(pace(), std::tuple(60, 600, false));
  EXPECT_EQ(Rotator().UserId, 0);
  world.Run(1800);
  EXPECT_EQ(pace(), std::tuple(120, 120, false));

  const Ref<MyAdRotator> first = MyAdRotator::current;
  MakeRotator();
  world.Run(0.1);
  EXPECT_EQ(&Rotator(), first.get());
  EXPECT_TRUE(Videos::IsReady());
}

TEST_F(Adverts, ASmallDeviceFreesMemoryOnceAMinute) {
  engine::device().memoryMegabytes = 1999;
  StartVideos();
  const auto check = [&](std::int64_t bytes, double after) {
    world.Run(after);
    Rotator().Start(Rotator().ManageMemoryIfNeeded(bytes));
    return Rotator().lastCleanupTime == engine::clock().Now();
  };
  EXPECT_FALSE(check(167'000'000, 60));
  EXPECT_TRUE(check(170'000'000, 1));
  EXPECT_FALSE(check(170'000'000, 30));
  EXPECT_TRUE(check(170'000'000, 31));
}

}  // namespace
