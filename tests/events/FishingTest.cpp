#include <gtest/gtest.h>

#include "Racer.h"
#include "events/fishing/GeocachingData.h"
#include "events/fishing/InfiniteScrollView.h"
#include "services/Adverts.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"

namespace {

struct Angler : Racer {
  Angler() : Racer(46) {
    engine::wallClock().Fix({2027, 3, 5, 12});  // a Friday
    SkipDailyGift();
    settings.s5_ab_open_fishing2 = 1;
  }

  void GoFishing() {
    Rest();
    if (!Videos::IsReady()) StartVideos();
    Tap("GeocachingBtn", 3);
  }

  void CastUntilClaimed() {
    const int stage = contest.LevelNum();
    Tap("WatchBtn", 0);
    ASSERT_TRUE(world.RunUntil([&] { return contest.LevelNum() > stage; }));
  }

  GeocachingData& contest = *settings.geocachingData;
};

TEST(Fishing, AVideoLandsTheNextStageOnceAlsoIfTheWindowIsClosedMeanwhile) {
  for (const bool closes : {false, true}) {
    Angler angler;
    angler.GoFishing();
    for (const auto& stage : SceneObject::FindFirst<InfiniteScrollView>()->list->Shown())
      EXPECT_TRUE(stage->ActiveSelf()) << "also after all were shown";
    const int coins = angler.player.playerCoin;
    angler.CastUntilClaimed();
    EXPECT_EQ(OwedRewards::All().size(), 1);
    if (closes) angler.hand.Back();
    angler.world.Run(3);
    EXPECT_EQ(angler.player.playerCoin, coins + 20);
    EXPECT_TRUE(OwedRewards::All().empty());
    EXPECT_EQ(angler.contest.LevelNum(), 1);

    engine::wallClock().Pass(engine::TimeSpan::Minutes(1));
    EXPECT_NEAR(angler.contest.GeocachingTime(), 55, 5);
    engine::wallClock().Pass(engine::TimeSpan::Days(-1));
    EXPECT_EQ(angler.contest.GeocachingTime(), 120);
  }
}

// The last fish alone is dearer in the shop, so the offer is a good one however late it is taken.
TEST(Fishing, TheOfferCostsLessThanTheShelf) {
  const auto dollars = [](std::string_view id) { return std::stod(Purchaser::PriceOf(id).substr(1)); };
  Angler angler;
  for (int round = 0; round < GeocachingData::kRounds; ++round) {
    angler.contest.Set_Geocaching_Now(round);
    angler.contest.Load();
    EXPECT_EQ(angler.contest.AwardOf(angler.contest.GetCount() - 1), "13#120");
    EXPECT_LT(dollars(angler.contest.buyid), dollars(Purchaser::product_12));  // lives for two hours
  }
}

TEST(Fishing, TheOfferLandsTheRestOfTheRoundAndOnlyAFinishedRoundLeadsToTheNext) {
  Angler angler;
  engine::wallClock().Pass(engine::TimeSpan::Days(-1));  // closed
  angler.Arrive();
  angler.Arrive();
  EXPECT_FALSE(angler.Sees("GeocachingBtn"));
  EXPECT_EQ(angler.contest.Get_Geocaching_Now(), 0);

  engine::wallClock().Pass(engine::TimeSpan::Days(1));
  Purchaser::current()->InitPurchaser();
  angler.GoFishing();
  const int coins = angler.player.playerCoin;
  angler.Tap("CatchAllBtn", 5);
  EXPECT_EQ(angler.player.playerCoin, coins + 100);
  EXPECT_TRUE(angler.Sees("AllBtn"));
  EXPECT_FALSE(angler.contest.ClaimStage());

  angler.Arrive();
  angler.world.Run(1);
  EXPECT_EQ(angler.contest.Get_Geocaching_Now(), 1);
  EXPECT_EQ(angler.contest.LevelNum(), 0);
}

TEST(Fishing, AWeekHasFiveRoundsByVideoOrBoughtAndTheNextBeginsWithTheFirst) {
  Angler angler;
  Purchaser::current()->InitPurchaser();
  int coins = angler.player.playerCoin;
  for (int round = 0; round < GeocachingData::kRounds; ++round) {
    angler.GoFishing();
    ASSERT_EQ(angler.contest.Get_Geocaching_Now(), round);
    for (int stage = 1; stage < angler.contest.GetCount(); ++stage) {
      for (const Good& good : Rewards::Read(angler.contest.AwardOf(stage)))
        coins += good.IsCoins() ? good.count : 0;
    }
    for (int casts = 1; !angler.contest.IsFinished(); ++casts) {
      ASSERT_LT(casts, angler.contest.GetCount());
      if (round == 0) angler.Photograph("fishing" + std::to_string(angler.contest.LevelNum() > 0));
      angler.Tap(round % 2 == 1 && angler.contest.LevelNum() == 2 ? "CatchAllBtn" : "WatchBtn", 4);
      angler.TakeRewards();
    }
    angler.Photograph("fishing-all");
    EXPECT_EQ(angler.player.playerCoin, coins);
    angler.Back();
    EXPECT_FALSE(angler.Sees("GeocachingBtn"));
    angler.Arrive();
  }
  angler.Arrive();
  EXPECT_FALSE(angler.Sees("GeocachingBtn"));
  angler.Wait(24 * 7);
  angler.GoFishing();
  EXPECT_EQ(angler.contest.Get_Geocaching_Now() + angler.contest.LevelNum(), 0);
}

TEST(Fishing, NobodyCastsAfterSundayNorInThePondOfLastWeek) {
  for (const int minutes : {1, 7 * 24 * 60}) {
    Angler angler;
    engine::wallClock().Fix({2027, 3, 7, 23, 59, 30});
    angler.SkipDailyGift();
    angler.GoFishing();
    angler.CastUntilClaimed();
    angler.world.Run(3);
    angler.TakeRewards();
    EXPECT_TRUE(angler.Sees("WatchBtn"));
    engine::wallClock().Pass(engine::TimeSpan::Minutes(minutes));
    angler.world.Run(2);
    EXPECT_FALSE(angler.Sees("WatchBtn")) << minutes;
  }
}

}  // namespace
