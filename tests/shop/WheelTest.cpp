#include "../map/Traveller.h"
#include "Killed.h"
#include "core/tables/JsonLoader.h"
#include "core/util/TimerManager.h"
#include "engine/device/Screen.h"
#include "engine/device/Sounds.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "map/MapWindows.h"
#include "services/Adverts.h"
#include "shop/lives/Life.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/spin/FortuneWheelManager.h"
#include "shop/spin/FortuneWheelManagerNew.h"
#include "support/Log.h"

namespace {

using Price = LuckySpins::Price;

constexpr const char* kJackpot = "9#500:13#60";
constexpr int kJackpotSlot = 7;

// As the player sees it: the prize that is nearest to the top.
Good PrizeUnderPointer() {
  const auto cells = SceneObject::FindFirst<PrizeWheel>()->Object().GetAllInChildren<StarAwardItemControl>();
  return std::ranges::max(cells, {}, [](const auto& cell) { return cell->Object().Position().y; })->GetGood();
}

// Every value of the draw falls into that sector.
void MakeCertain(std::vector<Row>& rows, int slot) {
  for (Row& row : rows) {
    row[2] = 0;
    row[3] = row[0].Int() == slot + 1 ? 100 : 0;
  }
}

void WaitForTheWheel(Customer& game) {
  const Ref<WheelWindow> window = SceneObject::FindFirst<WheelWindow>();
  for (int second = 0; second < 20 && (window->IsBusy() || RewardPopups::IsBusy()); ++second) {
    if (SceneObject::Find("CollectPrizeBtn")) game.Tap("CollectPrizeBtn");
    if (RewardPopups::IsOpen()) engine::Hand().Back();
    game.world.Run(1);
  }
  EXPECT_FALSE(window->IsBusy() || RewardPopups::IsBusy());
}

TEST(Wheel, BothStopOnTheSectorThatTheyPay) {
  for (const bool second : {false, true}) {
    for (int slot = 0; slot < WheelSectors::kCount; ++slot) {
      Customer game;
      JsonLoader& tables = *JsonLoader::instance();
      std::vector<Row>& rows = second ? tables.LuckySpin2List : tables.LuckySpinList;
      MakeCertain(rows, slot);
      game.Open(second ? MapWindows::kLuckySpinNew : MapWindows::kLuckySpin);
      game.Tap("SpinBtn");
      WaitForTheWheel(game);
      EXPECT_EQ(game.Holdings(), rows.at(slot)[4].Text());
      EXPECT_THAT(game.Holdings(), testing::StartsWith(Rewards::Write({PrizeUnderPointer()})));
    }
  }
}

TEST(Wheel, TicksAsLongAsItTurnsAndSlowsDownWithIt) {
  for (const std::string_view window : {MapWindows::kLuckySpin, MapWindows::kLuckySpinNew}) {
    Customer game;
    engine::store().SetInt("sound_on", 1);
    game.Open(window);
    game.Tap("SpinBtn", 0);
    const SceneObject& disc = *SceneObject::FindFirst<PrizeWheel>()->Circle;
    std::vector<double> ticks;
    double stopped = 0;
    for (int frame = 0; frame < 7 * 60; ++frame) {
      const float angle = disc.LocalRotation();
      game.world.Step();
      const double now = engine::clock().Now();
      if (disc.LocalRotation() != angle) stopped = now;
      for (const auto& sound : engine::sounds().TakeBegun())
        if (sound.clip == "LuckSpinRun") ticks.push_back(now);
    }
    ASSERT_GT(ticks.size(), 12u) << window;
    EXPECT_LT(stopped - ticks.back(), 1.5) << window;
    EXPECT_GT(ticks.back() - ticks[ticks.size() - 2], 2 * (ticks[8] - ticks[7])) << window;
  }
}

TEST(Wheel, TheWidestScatterStaysInItsSector) {
  Customer game;
  game.Open(MapWindows::kLuckySpinNew);
  PrizeWheel& wheel = *SceneObject::FindFirst<PrizeWheel>();
  for (int turn = 0; turn < 16; ++turn) {
    wheel.Start(wheel.TurnTo({turn / 2, turn % 2 ? 20.f : -20.f, 0.1, {{0, 0}, {1, 1}}}));
    game.world.Run(0.2);
    EXPECT_EQ(Rewards::Write({PrizeUnderPointer()}),
              Rewards::Write({Rewards::Read(WheelSectors::OfSecondWheel()[turn / 2]->ItemList)[0]}));
  }
}

// How much the picture's left edge differs, at its sharpest, from what a wide window shows beside it.
int SeamInAWideWindow() {
  constexpr int kBeside = 200;
  engine::screen().margins = {.left = kBeside, .right = kBeside};
  engine::Renderer renderer;
  const engine::Bitmap& frame = renderer.Draw();
  int seam = 0;
  for (int y = 0; y < frame.height; ++y) {
    const std::uint32_t in = frame.Row(y)[kBeside + 1], out = frame.Row(y)[kBeside - 1];
    for (const int shift : {0, 8, 16})
      seam = std::max(seam,
                      std::abs(static_cast<int>(in >> shift & 255) - static_cast<int>(out >> shift & 255)));
  }
  return seam;
}

TEST(Wheel, ItsHaloAndARewardsRaysFadeOutBesideThePicture) {
  constexpr int kUnseen = 3;  // of 255
  Customer game;
  SceneObject::Make("Camera").Add<engine::Camera>();
  game.Open(MapWindows::kLuckySpinNew);
  EXPECT_LE(SeamInAWideWindow(), kUnseen);
  game.Tap("CloseBtn");
  RewardPopups::Give("9#5", EnumAll::OutputType::season);
  game.world.Run(1);
  EXPECT_LE(SeamInAWideWindow(), kUnseen);
}

TEST(Wheel, NoTapsGiveTheFreeSpinTwiceAndNoKillLosesIt) {
  for (const std::string_view window : {MapWindows::kLuckySpin, MapWindows::kLuckySpinNew}) {
    KillAtEveryFrame(
        [window](Customer& game) {
          MakeCertain(JsonLoader::instance()->LuckySpinList, 1);
          game.Open(window);
          for (int tap = 0; tap < 6; ++tap) {
            game.Tap("SpinBtn", 0.1);
            game.Tap("CloseBtn", 0.1);
          }
          WaitForTheWheel(game);
          game.Tap("SpinBtn");
          EXPECT_EQ(game.settings.LuckySpinIsGet, 1);
        },
        [window](Customer& again) {
          LuckySpins::CheckDay();
          const char* prize = window == MapWindows::kLuckySpin ? "0#1" : kJackpot;
          EXPECT_EQ(again.Holdings(), LuckySpins::HasFreeSpin() ? "" : prize);
        });
  }
}

TEST(Wheel, BoughtSpinsGrowDearerUntilTheNextDay) {
  Customer game;
  const WheelSectors sectors = WheelSectors::OfSecondWheel();
  game.player.SavePlayerCoin(2650);
  for (const int left : {2550, 2350, 2050, 1650, 850, 50}) {
    EXPECT_TRUE(LuckySpins::SpinSecondWheel(sectors, Price::Coins));
    EXPECT_EQ(game.player.playerCoin, left);
  }
  EXPECT_FALSE(LuckySpins::SpinSecondWheel(sectors, Price::Coins));
  EXPECT_EQ(OwedRewards::All().size(), 6u);
  EXPECT_TRUE(LuckySpins::HasFreeSpin());
  EXPECT_EQ(sectors.SlotOf(112, 13), kJackpotSlot);
  engine::wallClock().Pass(engine::TimeSpan::Hours(1));
  LuckySpins::CheckDay();
  EXPECT_EQ(LuckySpins::TurnCost(), 100);
}

TEST(Wheel, AVideoThatEndsAfterMidnightLeavesTheNewDayItsFreeSpin) {
  Customer game;
  const WheelSectors sectors = WheelSectors::OfSecondWheel();
  EXPECT_TRUE(LuckySpins::SpinSecondWheel(sectors, Price::Free));
  engine::wallClock().Pass(engine::TimeSpan::Hours(1));
  for (const Price price : {Price::Video, Price::Free})
    EXPECT_TRUE(LuckySpins::SpinSecondWheel(sectors, price));
  EXPECT_FALSE(LuckySpins::SpinSecondWheel(sectors, Price::Free));
}

TEST(Wheel, TheFirstSpinAndAFullMeterWinTheJackpot) {
  Customer game;
  const WheelSectors sectors = WheelSectors::OfSecondWheel();
  EXPECT_EQ(LuckySpins::SpinSecondWheel(sectors, Price::Free)->slot, kJackpotSlot);
  int byMeter = 0, since = 0;
  for (int spin = 0; spin < 100; ++spin) {
    const bool full = LuckySpins::Luck() == 1;
    const LuckySpins::Spin drawn = *LuckySpins::SpinSecondWheel(sectors, Price::Video);
    OwedRewards::Settle(drawn.owed);
    since = drawn.slot == kJackpotSlot ? 0 : since + 1;
    byMeter += full;
    EXPECT_FLOAT_EQ(LuckySpins::Luck(), static_cast<float>(since) / (LuckySpins::maxCount - 1));
  }
  EXPECT_GT(byMeter, 1);
}

TEST(Wheel, ABrokenRowLeavesASectorThatCostsNothing) {
  Customer game;
  game.player.SavePlayerCoin(100);
  for (Row& row : JsonLoader::instance()->LuckySpin2List) row[0] = 77;
  game.Open(MapWindows::kLuckySpinNew);
  EXPECT_EQ(support::TakeErrors().size(), 8u);
  game.Tap("BuySpinBtn");
  WaitForTheWheel(game);
  EXPECT_EQ(game.Holdings(), "9#100");
}

// Its price is that of the next spin only when it has come to rest.
TEST(Wheel, NoPressThatBeganDuringASpinBuysTheNext) {
  for (const char* button : {"BuySpinBtn", "SpinBtn"}) {
    Customer game;
    game.player.SavePlayerCoin(100);
    for (Row& row : JsonLoader::instance()->LuckySpin2List) row[0] = 77;  // no prize covers the button
    game.Open(MapWindows::kLuckySpinNew);
    support::TakeErrors();
    const Ref<WheelWindow> window = SceneObject::FindFirst<WheelWindow>();
    game.Tap(button, 0.2);
    EXPECT_FALSE(window->Cross->interactable) << "what doesn't answer must not look live";
    int frames = 0;
    for (; window->IsBusy(); ++frames) game.world.Step();
    game.world.Step();
    game.Tap(button, 0.2);
    for (int frame = 4; frame < frames; ++frame) game.world.Step();
    game.Tap(button);
    EXPECT_FALSE(window->IsBusy()) << button;
  }
}

TEST(Wheel, FiveSpinsOfTheFirstBringTheGiftWhereverTheGameIsKilled) {
  for (const int giftByVideo : {0, 1}) {
    KillAtEveryFrame(
        [giftByVideo](Customer& game) {
          game.settings.s5_ab_luckyspinnew = giftByVideo;
          game.settings.LuckySpinTimeMax = 5 + giftByVideo;
          MakeCertain(JsonLoader::instance()->LuckySpinList, 4);
          StartVideos();
          game.Open(MapWindows::kLuckySpin);
          for (int spin = 1; spin <= 5 + giftByVideo; ++spin) {
            game.Tap("SpinBtn");
            WaitForTheWheel(game);
            EXPECT_EQ(LuckySpins::CoolDown() > 0, spin > 1 && spin < 6) << spin;
            engine::wallClock().Fix(kEvening);
            TimerManager::instance()->CleanTime_LuckySpin();
            game.world.Step();
          }
          EXPECT_FALSE(SceneObject::Find("SpinBtn"));
          EXPECT_THAT(SceneObject::FindFirst<FortuneWheelManager>()->NextDayTimerText->text,
                      testing::StartsWith("00:"));
          EXPECT_EQ(game.settings.LuckySpinIsGet, 6);
        },
        [](Customer& again) {
          const int spins = again.settings.LuckySpinIsGet;
          EXPECT_EQ(again.player.rowBreaker, std::min(spins, 5));
          EXPECT_EQ(again.player.playerCoin, spins == 6 ? 100 : 0);
        });
  }
}

TEST(Wheel, ADayOnTheMap) {
  Traveller me(14);
  engine::wallClock().Fix({2030, 3, 10, 12});
  me.Rest();
  StartVideos();
  const auto dot = [] { return SceneObject::Find("LuckySpinNewBtn")->Child("Badge")->ActiveSelf(); };
  EXPECT_TRUE(dot());
  me.Tap("LuckySpinNewBtn");
  me.Tap("BuySpinBtn");
  EXPECT_TRUE(me.Sees("ShopWin(Clone)")) << "there are no coins";
  me.Tap("ShopCloseBtn");

  me.Tap("SpinBtn", 8.5);
  EXPECT_FALSE(me.Sees("GetBtnWithAd2")) << "a jackpot is not doubled";
  me.Tap("TapArea", 5);
  EXPECT_EQ(me.player.playerCoin, 500);
  EXPECT_EQ(SceneObject::FindFirst<Life>()->lifeText->text, "") << "it brought unlimited lives, too";

  me.Tap("SpinBtn", 9);
  me.hand.Back();
  me.world.Run(4);
  me.Tap("SpinBtn");
  EXPECT_FALSE(SceneObject::FindFirst<WheelWindow>()->IsBusy()) << "the next video takes five minutes";
  EXPECT_TRUE(OwedRewards::All().empty());
  me.hand.Back();
  me.world.Run(2);
  EXPECT_FALSE(me.Sees("LuckySpinPopupNew(Clone)") || dot() || me.player.AdAddLifeOne);
  EXPECT_EQ(me.Map().coinText->text, std::to_string(me.player.playerCoin));
}

}  // namespace
