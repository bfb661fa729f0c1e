// Whenever the game is killed, a claim or a purchase has happened whole or not at all.
#include <regex>

#include "core/tables/JsonLoader.h"
#include "core/tables/Tier.h"
#include "engine/files/Store.h"
#include "events/collect/Festival.h"
#include "events/snail/SnailRacingShopLifeControl.h"
#include "events/tasks/TaskManager.h"
#include "map/MapWindows.h"
#include "services/Adverts.h"
#include "shop/Killed.h"
#include "state/config/ActivityManager.h"

using engine::store;

namespace {

struct Claim {
  std::string_view window;
  void (*prepare)(Customer&);
  std::vector<const char*> taps;
  const char* mark;      // the key in the save that tells of it
  const char* holdings;  // afterwards
};

void FinishTasks(Customer& game) {
  JsonLoader::instance()->TasksDict = {
      {"1", {"0", "1", "9#10", "1", "9#10", "1", "9#10", "1", "9#10", "1", "9#10"}}};
  TaskManager::Instance()->UpdateTask(1, 1, false);
}

void ClaimThreeTasks(Customer& game) {
  FinishTasks(game);
  for (const int slot : {0, 1, 2}) TaskManager::Instance()->MarkClaimed(slot);
}

void BeginSeason(Customer& game) {
  game.settings.s5_ab_season = 1;
  ActivityManager::instance()->Init();
}

void OfferTwoThings(Customer& game) {
  BeginSeason(game);
  JsonLoader::instance()->ActivityInfoList["season01"][0][7] = "9#20:17#1";
}

void ReachRung(Customer& game) {
  game.settings.ActivityInfo = *game.player.GetActivityInfo(11);
  game.player.addCollectItenNum(1, Tier::ListOf(game.settings.ActivityInfo)[0].needed);
}

void BringLanterns(Customer& game) {
  game.player.SaveFestivalCollect(25);
  CollectCommonControl& festival = SceneObject::Make("Festival").Add<CollectCommonControl>();
  festival.CollectBtn = festival.VideoObj = nullptr;  // there is no map
}

void BuyThreeGoods(Customer& game) {
  for (const int goods : {0, 1, 2}) game.settings.SaveFestivalExchange(goods, 1);
}

void LackOneCard(Customer& game) {
  for (const int card : {1, 2, 3}) game.player.SetPuzzleCollectByPos(1, card, 1);
  game.player.SaveUniversalCard(1);
}

void FinishPicture(Customer& game) {
  for (const int card : {1, 2, 3, 4}) game.player.SetPuzzleCollectByPos(1, card, 1);
}

void FillBank(Customer& game) { game.player.SaveGoldenPigCoin(450); }

void LoseSnailLife(Customer& game) {
  game.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -1);
  game.player.SavePlayerCoin(130);
}

const std::map<std::string, Claim> kClaims = {
    {"Task", {Configure::DailyTasksPopup(), FinishTasks, {"GetBtn1"}, "task_get_0", "9#10"}},
    {"TasksChest", {Configure::DailyTasksPopup(), ClaimThreeTasks, {"ChestBtn"}, "task_all_finish", "9#100"}},
    {"SeasonTier", {Configure::SeasonPopup(), BeginSeason, {"Common0"}, "season01-0-1", "9#20"}},
    {"SeasonTierOfTwo", {Configure::SeasonPopup(), OfferTwoThings, {"Common0"}, "season01-0-1", "9#20:17#1"}},
    {"SeasonPass", {Configure::SeasonBuy(), BeginSeason, {"PassBtn"}, "is_curopen_season_vip", " 1001-"}},
    {"Rung", {MapWindows::kCollect, ReachRung, {"Take1"}, "collect01-1", "9#50"}},
    {"Goods", {Configure::CollectActivity(), BringLanterns, {"Goods0"}, "festival_exchange_0", "9#30:28#15"}},
    {"MarketGift", {Configure::CollectActivity(), BuyThreeGoods, {"Gift0"}, "festival_gift_0", "0#1:9#100"}},
    {"MarketVideo",
     {Configure::CollectActivity(), BringLanterns, {"AdsBtn"}, "string_video_times_festival", "28#30"}},
    {"WildCard",
     {Configure::PuzzleCollectTemplate(), LackOneCard, {"Card1_4", "PlaceBtn"}, "puz_1_4", "17#4"}},
    {"AlbumAward", {Configure::PuzzleCollectTemplate(), FinishPicture, {"Award1"}, "puz_1_0", "9#200:17#5"}},
    {"Bank", {Configure::GoldenPig(), FillBank, {"Buy_piggybank"}, "golden_pig_coin", "9#600"}},
    {"SnailLife", {Configure::SnailRacingShopLife(), LoseSnailLife, {"BuyLifeBtn"}, "player_coin", "9#30"}},
};

// Without what runs off with time.
std::string Holdings(const Customer& game) {
  static const std::regex timed(":1[3-6]#\\d+");
  return std::regex_replace(game.Holdings(), timed, "");
}

class Killed : public testing::TestWithParam<std::pair<const std::string, Claim>> {};

TEST_P(Killed, AtAnyFrameItIsAllOrNothing) {
  const Claim& claim = GetParam().second;
  std::string before;
  int untouched = 0, paid = 0;
  KillAtEveryFrame(
      [&](Customer& game) {
        game.player.SaveOpendedLevel(100);
        game.player.SavePlayerCoin(0);
        Purchaser::current()->InitPurchaser();
        StartVideos();
        claim.prepare(game);
        game.Open(claim.window);
        before = Holdings(game);
        untouched = store().GetInt(claim.mark);
        store().SetInt("prepared", 1);
        store().Flush();
        game.world.Step();
        for (const char* button : claim.taps) game.Tap(button);
        game.world.Run(8);
        game.TakeRewards();
      },
      [&](Customer& again) {
        if (!store().Has("prepared")) return;
        const bool happened = store().GetInt(claim.mark) != untouched;
        EXPECT_EQ(Holdings(again), happened ? claim.holdings : before);
        paid += happened;
      });
  EXPECT_GT(paid, 0);
}

TEST(SnailLives, AVideoGivesOneAsItBeginsAndWithoutAVideoThereIsNone) {
  for (const bool hasVideo : {false, true}) {
    Customer game;
    LoseSnailLife(game);
    if (hasVideo) StartVideos();
    game.Open(Configure::SnailRacingShopLife());
    SceneObject::FindFirst<SnailRacingShopLifeControl>()->GetLife();
    EXPECT_EQ(game.settings.lifeAct, 2 + hasVideo);
    game.world.Run(8);
    EXPECT_EQ(game.settings.lifeAct, 2 + hasVideo);
  }
}

TEST(SnailLives, WhoTapsOnBuysOne) {
  Customer game;
  game.player.SavePlayerCoin(1000);
  game.settings.lifeAct = 0;
  game.Open(Configure::SnailRacingShopLife());
  for (int tap = 0; tap < 9; ++tap) game.Tap("BuyLifeBtn", 0.2);
  EXPECT_EQ(game.player.playerCoin, 900);
  game.world.Run(0.6);
  game.Tap("BuyLifeBtn");
  EXPECT_EQ(game.player.playerCoin, 800);
}

INSTANTIATE_TEST_SUITE_P(Claims, Killed, testing::ValuesIn(kClaims),
                         [](const auto& each) { return each.param.first; });

}  // namespace
