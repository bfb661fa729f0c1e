#include "Killed.h"
#include "engine/ui/Canvas.h"
#include "services/Adverts.h"
#include "shop/catalogue/EndlessOffers.h"
#include "shop/endless/EndlessCard.h"
#include "shop/endless/EndlessWindow.h"
#include "state/config/ActivityManager.h"

namespace {

class Endless : public testing::TestWithParam<std::string_view> {};
INSTANTIATE_TEST_SUITE_P(BothLayouts, Endless, testing::Values(Configure::Shop3(), Configure::Shop6()));

std::string Offer(int index) { return "Offer" + std::to_string(index + 1); }

int CoinsOfOffersBefore(int end) {
  int coins = 0;
  for (int index = 0; index < end; ++index) {
    for (const Good& good : EndlessOffers::RewardOf(index)) coins += good.IsCoins() ? good.count : 0;
  }
  return coins;
}

TEST_P(Endless, TheWholeChainIsTakenInOrderAndItsEndIsBoughtAgain) {
  Customer game({}, kEvening.AddDays(-3));
  game.Open(GetParam());
  game.Tap(Offer(1));
  EXPECT_TRUE(IsOpen("CollectActivityNotEnough"));
  EXPECT_EQ(game.Holdings(), "");
  const int count = EndlessOffers::Count();
  for (int index = 0; index < count; ++index) {
    game.Tap(Offer(index), 2.5);
    ASSERT_EQ(game.player.playerCoin, CoinsOfOffersBefore(index + 1)) << index;
  }
  game.Tap(Offer(count - 1), 2.5);
  EXPECT_EQ(game.player.playerCoin, 2 * CoinsOfOffersBefore(count) - CoinsOfOffersBefore(count - 1));
  for (const Ref<EndlessCard>& card : SceneObject::Find("Canvas")->GetAllInChildren<EndlessCard>())
    EXPECT_FALSE(card->isLock) << card->Id;
  EXPECT_FALSE(RewardPopups::IsBusy());
}

TEST_P(Endless, NeitherHasteNorClosingNorAKillGivesAFreeOfferTwice) {
  KillAtEveryFrame(
      [](Customer& game) {
        game.Open(GetParam());
        for (int tap = 0; tap < 4; ++tap) {
          if (SceneObject::Find(Offer(0))) game.Tap(Offer(0), 0.05);
        }
        game.Tap("CloseBtn", 0.3);
        game.Open(GetParam());
        game.Tap(Offer(1), 0.15);
        engine::Hand().Back();
        game.world.Run(0.3);
        game.Open(GetParam());
        EXPECT_EQ(game.Holdings(), "0#1:9#30");
      },
      [](Customer& again) {
        const std::array held = {"", "9#30", "0#1:9#30"};
        EXPECT_EQ(again.Holdings(), held.at(EndlessOffers::Current()));
      });
}

TEST_P(Endless, WhoTapsOnAtAFreeOfferTakesNoneThatComesUnderTheFinger) {
  Customer game;
  game.Open(GetParam());
  const engine::Vec2 place = engine::SceneToPixels().Apply(SceneObject::Find(Offer(0))->Position()).xy();
  for (int tap = 0; tap < 30; ++tap) {
    engine::Hand().TapPixel(place);
    game.world.Run(0.2);
  }
  EXPECT_EQ(game.Holdings(), "9#30");
}

TEST_P(Endless, TheSecondOfferMayCostAVideo) {
  Customer game;
  game.settings.s5_ab_ads_endless = 1;
  StartVideos();
  Outside().advertising.script = {engine::AdOutcome::ClosedEarly};
  game.Open(GetParam());
  game.Tap(Offer(0), 2);
  game.Tap(Offer(1), 2);
  EXPECT_EQ(game.Holdings(), "9#30");
  game.Tap(Offer(1), 2);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ENDLESS_TREASURE_GET, "ads");
  game.world.Run(1);
  EXPECT_EQ(game.Holdings(), "0#1:9#30");
}

TEST_P(Endless, AWeekThatHasTurnedMeanwhileBeginsAnew) {
  Customer game;
  game.Open(GetParam());
  game.Tap(Offer(0), 2);
  engine::wallClock().Pass(engine::TimeSpan::Hours(1));
  ActivityManager::TryRefreshEndlessDataOnMonday();  // as the map does at midnight
  game.world.Run(1);
  EXPECT_FALSE(SceneObject::FindFirst<EndlessWindow>()) << "its buttons would do nothing";
  game.Open(GetParam());
  game.Tap(Offer(0));
  EXPECT_EQ(game.Holdings(), "9#60");
}

}  // namespace
