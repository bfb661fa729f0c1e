// Killed games and damaged data, for the races, the silver chests, the coin levels and the fishing contest.
#include <filesystem>

#include "Racer.h"
#include "engine/files/Store.h"
#include "events/fishing/GeocachingData.h"
#include "events/pirate/PirateLadder.h"
#include "events/silver/SilverManager.h"
#include "services/Adverts.h"
#include "shop/Killed.h"
#include "shop/videos/GoldCoinTips.h"
#include "state/save/SilverCoinData.h"
#include "support/Assets.h"
#include "support/Log.h"

namespace {

void WinLevel(Customer& me) {
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(me.world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }, 20));
  GameManager::current->GM_PassLevel();
}

void Await(Customer& me, const std::string& window) {
  ASSERT_TRUE(me.world.RunUntil([&] { return IsOpen(window); }, 90)) << window;
  me.world.Run(3);
}

int Fished(Customer& me) { return me.settings.geocachingData->LevelNum(); }

TEST(RaceMishaps, AKillAtAnyFrameOfAClaimOrAPaidStepLosesAndDoublesNothing) {
  const struct {
    const char* name;
    void (*play)(Customer&);
    bool (*counts)(Customer&);  // the save says that it has happened
    std::string after;
    std::vector<std::string> before = {""};
  } steps[] = {
      {"a chest of the snail",
       [](Customer& me) {
         for (int win = 0; win < 3; ++win) me.settings.GetSnailRacingData().Add_curFloorProgress(1);
         me.Open(Configure::SnailRacingPopup());
         me.world.Run(3);
         me.Tap("Chest1");
       },
       [](Customer& me) { return me.settings.GetSnailRacingData().IsGet(1); }, "9#50"},
      {"a life of the snail",
       [](Customer& me) {
         me.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -1);
         me.player.SavePlayerCoin(130);
         me.Open(Configure::SnailRacingShopLife());
         me.Tap("BuyLifeBtn");
       },
       [](Customer& me) { return me.player.playerCoin == 30; },
       "9#30",
       {"", "9#130:29#-1"}},
      {"a rank of the pirates",
       [](Customer& me) {
         me.player.SavePiratekingNum(120);
         me.Open(Configure::PirateKingAward());
         me.world.Run(2);
         me.Tap("ClaimRank2");
       },
       [](Customer& me) { return me.player.IsGetPiratekingGetId(2); }, "0#1:9#100"},
      {"the volcano's pot",
       [](Customer& me) {
         me.player.SaveOpendedLevel(LevelFactory::CurrentLevel = 62);
         me.settings.s5_ab_open_volcano = 1;
         me.settings.volcanoDataAsset.volcanoes = {{4, 1}};
         VolcanoData::Instance()->Join();
         for (int win = 1; win < VolcanoData::kStages; ++win) VolcanoData::Instance()->SetPassLevel();
         WinLevel(me);
         Await(me, "VolcanoClosing");
         me.Tap("TakeShareBtn", 3);
         me.Tap("RaceGoOnBtn");
       },
       [](Customer& me) {
         me.player.SavePlayerCoin(me.player.playerCoin - (me.player.GetLevelStar(62) == 3 ? 50 : 0));
         me.player.festivalCollect = 0;  // what the level itself has brought
         return me.player.openedLevel == 63 && !VolcanoData::Instance()->IsRacing();
       },
       "9#250"},
      {"a silver chest",
       [](Customer& me) {
         me.player.SilverCoinId = 126;
         SilverCoinData::Instance()->Chosen = {.BoxId = 40, .Award = "0#1:9#100"};
         WinLevel(me);
         Await(me, "NewGift");
       },
       [](Customer&) { return engine::store().GetInt("silver_chest_opened_40") == 1; }, "0#1:9#100"},
      {"a coin level",
       [](Customer& me) {
         me.player.silverCoinCount = 37;
         me.player.SaveOpendedLevel(30);
         me.world.Step();
         FinishCoinLevel();
         me.Open("UI/Play/LevelEndWindow/GoldCoinEndTip");
       },
       [](Customer& me) { return me.settings.goldcoin_current_progress == 2; }, "9#37"},
      {"a fish for a video",
       [](Customer& me) {
         StartVideos();
         me.Open(Configure::Geocaching());
         me.world.Run(3);
         me.Tap("WatchBtn", 3);
       },
       [](Customer& me) { return Fished(me) == 1; }, "9#20"},
      {"all fish for money",
       [](Customer& me) {
         Purchaser::current()->InitPurchaser();
         me.Open(Configure::Geocaching());
         me.world.Run(3);
         me.Tap("CatchAllBtn", 5);
       },
       [](Customer& me) { return Fished(me) == 10; }, "0#1:1#1:2#1:3#1:6#1:9#100:13#130"},
  };
  for (const auto& step : steps) {
    SCOPED_TRACE(step.name);
    int counted = 0;
    KillAtEveryFrame(
        [&](Customer& me) {
          me.player.SaveFirstLoading(1);
          me.world.Run(0.1);
          step.play(me);
          me.TakeRewards();
        },
        [&](Customer& me) {
          const bool counts = step.counts(me);
          counted += counts;
          EXPECT_THAT(me.Holdings(), testing::AnyOfArray(counts ? std::vector{step.after} : step.before));
        });
    EXPECT_GT(counted, 0);
  }
}

// The names of the buttons that the map shows on a day on which all are due.
std::string OpenEvents(engine::World& world) {
  engine::wallClock().Fix({2026, 12, 25, 12});
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  settings.ads_init = true;
  settings.s5_ab_open_fishing2 = settings.s5_ab_open_volcano = 1;
  player.SaveOpendedLevel(LevelFactory::CurrentLevel = 95);
  player.ChooseMap = MapScene::ChapterOf(95);
  engine::scenes().Load(player.GetLevelMapName(player.ChooseMap));
  world.Run(2);
  std::string open;
  for (const char* name : {"Dragon", "PirateKing", "Volcano", "Geocaching", "Silver"}) {
    if (SceneObject::Find(std::string(name) + "Btn")) open += std::string(name) + " ";
  }
  return open;
}

TEST(RaceMishaps, ADamagedRowClosesItsEventWithOneLineAndTheOthersRun) {
  const struct {
    std::string closes, table, from, to;
  } damages[] = {
      {"Dragon ", "piratekingdb", "297:1272:2828", ""},
      {"Dragon ", "piratekingdb", "297:1272", "297:soon"},
      {"Dragon ", "piratekingdb", R"("Id": 3, "LevelList")", R"("Id": 30, "LevelList")"},
      {"Dragon ", "piratekingdb", "9#80:1#1", "9#80:1"},
      {"Dragon ", "piratekingdb", "LevelDragon", "Else"},
      {"PirateKing ", "piratekingdb", "1231:2418:258", "1231:2418"},
      {"PirateKing ", "piratekingdb", "12:17:28", "12:-17:28"},
      {"PirateKing ", "piratekingdb", R"("Number": "220")", R"("Number": "120")"},
      {"PirateKing ", "piratekingdb", R"(, "Award": "9#100")", ""},
      {"PirateKing ", "activitydb", R"("pirateking", "timepass": "", "leveltype": ")",
       R"("pirateking", "timepass": "", "leveltype": "x)"},
      {"Volcano ", "activitydb", R"("volcano", "timepass": "", "leveltype": ")",
       R"("volcano", "timepass": "", "leveltype": "x)"},
      {"Geocaching ", "activitydb", "5|6|7", "5"},
      {"Geocaching ", "activitydb", "geocacjingshop02", ""},
      {"Geocaching ", "activitydb", R"("9#20", "IDGeo": 1)", R"("lots", "IDGeo": 1)"},
      {"Geocaching ", "activitydb", R"("IDGeo": 3)", R"("IDGeo": 6)"},
      {"Silver ", "silvercoindb", R"("BoxId": 60)", R"("BoxId": "far")"},
      {"Silver ", "silvercoindb", "9#100:1#1", "9#-100"},
  };
  const engine::PrivateFolder assets;
  for (const auto& entry : std::filesystem::directory_iterator(AssetsFolder())) {
    if (entry.path().filename() != "DB")
      std::filesystem::create_symlink(entry, assets.Path() / entry.path().filename());
  }
  for (const auto& damage : damages) {
    SCOPED_TRACE(damage.from);
    std::filesystem::remove_all(assets / "DB");
    std::filesystem::copy(AssetsFolder() + "/DB", assets / "DB");
    const auto file = assets / ("DB/" + damage.table + ".json");
    std::string text = *engine::ReadFile(file);
    engine::WriteFile(file, text.replace(text.find(damage.from), damage.from.size(), damage.to));

    engine::World world({.assets = assets.Path().string(), .templates = AddRooms});
    std::string others = "Dragon PirateKing Volcano Geocaching Silver ";
    EXPECT_EQ(OpenEvents(world), others.erase(others.find(damage.closes), damage.closes.size()));
    EXPECT_THAT(support::TakeErrors(), testing::ElementsAre(testing::HasSubstr(damage.table)));
    EXPECT_EQ(Configure::instance()->geocachingData->Get_Geocaching_Now(), 0) << "its fish wait for the mend";
  }
}

// No event needs to close for them: what can't be read counts as nothing, or as a time that has passed.
TEST(RaceMishaps, DamagedStoredValuesCostOneLineAtMostAndEveryWindowOpens) {
  const std::string week = std::string(Configure::exit_date_timeActivityWeek) + "2001";
  for (const std::string key :
       {"string_snailracing_floorprogress", "string_snailracing_ballooncount", "string_lifeAct",
        "pirateking_level", "pirateking_pro", "pirateking_num", "pirateking_getid", "end_pirateking_time",
        "NEXTTIME_VOLCANO", "ACTIVITYSTATE_VOLCANO", "PASSLEVEL_VOLCANO", "Get_Geocaching_Now",
        "GeocachingLevelNum", "GeocachingWatchStartTime", week.c_str(),
        "string_goldcoin_last_complete_time"}) {
    for (const bool isText : {true, false}) {
      SCOPED_TRACE(key + (isText ? " as a text" : " below 0"));
      engine::World world({.templates = AddRooms});
      isText ? engine::store().SetText(key, "-so-on-") : engine::store().SetInt(key, -7);
      EXPECT_EQ(OpenEvents(world), "Dragon PirateKing Volcano Geocaching Silver ");
      for (const auto window :
           {Configure::SnailRacingPopup(), Configure::PirateKing(), Configure::PirateKingAward(),
            Configure::VolcanoPanel(), Configure::Geocaching()})
        OpenWindow(window);
      world.Run(1);
      EXPECT_LE(support::TakeErrors().size(), 1u);
    }
  }
}

}  // namespace

// Their levels are borrowed from far along the road, where they must leave no result.
// Closed for good, a race would be lost to a player who has no way to mend the save.
TEST(RaceMishaps, ADamagedStoredTextIsToldOnceAndReplacedAndPaysNothingAgain) {
  for (const std::string key : {"pirateking_getid", "NEXTTIME_VOLCANO", "GeocachingWatchStartTime"}) {
    SCOPED_TRACE(key);
    const engine::PrivateFolder folder;
    engine::Store save(folder / "store");
    save.SetInt("pirateking_num", 130);
    save.SetText("pirateking_getid", "1-2");
    save.SetText(key, "-so-on-");
    save.Write();
    for (const std::size_t lines : {1u, 0u}) {
      engine::World world({.dataFolder = folder.Path().string(), .templates = AddRooms});
      EXPECT_EQ(OpenEvents(world), "Dragon PirateKing Volcano Geocaching Silver ");
      EXPECT_THAT(support::TakeErrors(), AllOf(testing::SizeIs(lines), Each(testing::HasSubstr(key))));
      EXPECT_TRUE(std::ranges::none_of(PirateRank::All(), &PirateRank::IsDue));
      engine::store().Write();
    }
  }
}

TEST(RaceMishaps, ARaceThatIsLeftBeforeItsLevelLeadsBackToTheRoad) {
  for (const auto& [door, play] :
       {std::pair{"PirateKingBtn", "PiratePlayBtn"}, {"DragonBtn", "SnailPlayBtn"}}) {
    SCOPED_TRACE(door);
    Racer r;
    r.Win(95, 3);
    r.Arrive();
    r.Tap(door, 2);  // while the map still celebrates the win
    r.Tap(play, 1);
    r.Back();
    r.Back();
    r.Map().LeadOn(true);
    ASSERT_TRUE(r.Sees("ObjectivesNew(Clone)", 5));
    EXPECT_EQ(LevelFactory::CurrentLevel, 96);
    EXPECT_EQ(r.player.HardLevelId, 0);
  }
}

TEST(RaceMishaps, TheRoadsNextLevelDoesNotOpenBehindARace) {
  Racer r;
  r.Rest();
  r.Map().LeadOn(true);
  r.Tap("PirateKingBtn", 3);
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  r.Map().ObjectivesButtonClick(0);  // as one that has waited for a reward
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());

  r.Back();
  r.Tap("Person");
  r.Map().PirateKingClick();
  EXPECT_EQ(r.player.PirateKingId, 0) << "nor a race beside the road's level";
}
