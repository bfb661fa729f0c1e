// The shipped calendar, and what becomes of it when a table, a remote value or the save is damaged.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "Sitting.h"
#include "engine/device/Screen.h"
#include "engine/files/Files.h"
#include "engine/files/Store.h"
#include "events/daily/SevenDays.h"
#include "map/entry/ObjectivesNewControl.h"
#include "services/Adverts.h"
#include "shop/videos/GoldCoinTips.h"
#include "support/Assets.h"
#include "support/Log.h"

namespace fs = std::filesystem;

namespace {

const engine::DateTime kFriday(2027, 1, 1, 12);  // all that comes and goes is there

using Names = std::set<std::string>;
const Names kEvents = {"WinBuffBtn",       "TasksBtn",   "GoldenPigBtn", "GeocachingBtn",
                       "PuzzleCollectBtn", "SeasonBtn",  "VolcanoBtn",   "StarUpBtn",
                       "DragonBtn",        "CollectBtn", "FestivalBtn",  "PirateKingBtn"};

Names Closed() {
  Names closed = kEvents;
  std::erase_if(closed, Sitting::Sees);
  return closed;
}

// The game's assets, with one passage of a table replaced.
struct PatchedAssets : engine::PrivateFolder {
  PatchedAssets(const std::string& table, const std::string& passage, const std::string& instead) {
    for (const fs::directory_entry& entry : fs::directory_iterator(AssetsFolder())) {
      const std::string name = entry.path().filename();
      if (name != "DB") fs::create_symlink(entry.path(), *this / name);
    }
    fs::copy(fs::path(AssetsFolder()) / "DB", *this / "DB");
    const fs::path file = *this / ("DB/" + table + ".json");
    std::string text = engine::ReadFile(file).value();
    engine::WriteFile(file, text.replace(text.find(passage), passage.size(), instead));
  }
};

// The others run, also on the next map.
void ExpectOneLineAndClosed(Sitting& game, const Names& closed) {
  game.Arrive();
  game.world.Run(1.5);
  game.Arrive();
  EXPECT_EQ(Closed(), closed);
  EXPECT_THAT(support::TakeErrors(), testing::SizeIs(1));
}

}  // namespace

TEST(Calendar, EventsArriveOneByOne) {
  const engine::PrivateFolder folder;
  Sitting game(folder, {.utc = kFriday});
  Names waiting = kEvents;
  for (const auto& [level, button] : {std::pair{18, "WinBuffBtn"},
                                      {25, "TasksBtn"},
                                      {34, "GoldenPigBtn"},
                                      {41, "PuzzleCollectBtn"},
                                      {45, "GeocachingBtn"},
                                      {54, "SeasonBtn"},
                                      {60, "VolcanoBtn"},
                                      {65, "StarUpBtn"},
                                      {70, "DragonBtn"},
                                      {77, "CollectBtn"},
                                      {84, "FestivalBtn"},
                                      {90, "PirateKingBtn"}}) {
    for (const int opened : {level - 1, level}) {
      if (opened == level) waiting.erase(button);
      Sitting::Player().SaveOpendedLevel(opened);
      game.Arrive();
      EXPECT_EQ(Closed(), waiting) << opened;
    }
  }
}

TEST(Calendar, OnItsFullestDayNoButtonShrinksAndNoPackOpensByItself) {
  for (const int opened : {25, 49, 99, 500}) {
    const engine::PrivateFolder folder;
    Sitting game(folder, {.utc = kFriday, .opened = opened});
    SevenDays::MarkClaimed();
    engine::store().SetText(Configure::string_start_limited_time_gift, kFriday.Text());
    game.Arrive();  // a season begins, and offers its pass
    game.Arrive();
    Sitting::Map().IsShowAdServiceEffect(true);
    game.world.Run(3);
    for (const Look<SceneObject>& column : {Sitting::Map().EventColumn, Sitting::Map().OfferColumn})
      EXPECT_GE(column->LocalScale().x, opened < 100 ? 1 : 0.9f) << opened;
    EXPECT_TRUE(ObjectivesNewControl::IsOpen()) << opened;
  }
}

TEST(Calendar, RemoteValuesOfTheDataFolderWin) {
  const engine::PrivateFolder folder;
  engine::WriteFile(folder / "services/remote.json", R"({"System_Open": {"pig": {"level": 200}}})");
  Sitting game(folder, {.utc = kFriday, .opened = 100});
  game.Arrive();
  EXPECT_EQ(Closed(), (Names{"GoldenPigBtn", "SeasonBtn", "StarUpBtn"}));
}

TEST(Damage, ARowOfATableClosesItsEventAndNoOther) {
  const struct {
    const char *passage, *instead, *closes;
  } kCases[] = {
      {R"("leveltype": "77")", R"("leveltype": "soon")", "CollectBtn"},
      {R"("timeend": "2419200")", R"("timeend": "a month")", "SeasonBtn"},
      {R"("timeend": "2027/01/10 23:59:59")", R"("timeend": "2027/13/10")", "DragonBtn"},
      {R"("timeend": "2027/01/10 23:59:59")", R"("timeend": "2026/01/10 23:59:59")", "DragonBtn"},
      {R"("5|6|7")", R"("5")", "GeocachingBtn"},
      {R"("condition1": 199)", R"("condition1": "top")", "CollectBtn"},
      {R"("condition1": 86)", R"("condition1": 78)", "CollectBtn"},
      {R"("id": "season01", "idtype": 3,)", R"("id": "season01", "idtype": 2,)", "SeasonBtn"},
      {R"("idname": "season01")", R"("idname": "season00")", "SeasonBtn"},
      {R"("1001#2")", R"("a frame")", "SeasonBtn"},
      {R"("starttime": "2026/01/01 00:00:00")", R"("starttime": "spring")", "FestivalBtn"},
      {R"("droptime": 4)", R"("droptime": 0)", "FestivalBtn"},
      {R"("integral": 35)", R"("price": 35)", "FestivalBtn"},
      {R"({"id": 4, "integral")", R"({"id": 9, "integral")", "FestivalBtn"},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.instead);
    const PatchedAssets assets("activitydb", row.passage, row.instead);
    const engine::PrivateFolder folder;
    Sitting game(folder, {.utc = kFriday, .opened = 100, .assets = assets.Path()});
    Sitting::Player().SaveFestivalCollect(50);
    ExpectOneLineAndClosed(game, {row.closes});
    EXPECT_EQ(Sitting::Player().festivalCollect, 50) << "kept for the day when the table is mended";
  }
}

TEST(Damage, ASetOfTheAlbumOrATaskCostsOnlyItself) {
  for (const auto& [table, passage, instead] : {std::tuple{"collectdb", "[2, 60, 2, 4,", "[2, 60, 2, 40,"},
                                                {"collectdb", "[2, 60, 2, 4,", "[2,"},
                                                {"taskdb", R"(["0", "40", "9#10",)", "["}}) {
    const PatchedAssets assets(table, passage, instead);
    const engine::PrivateFolder folder;
    Sitting game(folder, {.utc = kFriday, .opened = 100, .assets = assets.Path()});
    ExpectOneLineAndClosed(game, {});
    Sitting::Map().PuzzleCollectButtonClick();
    Sitting::Map().TasksButtonClick();
    game.world.Run(0.5);
    EXPECT_TRUE(Sitting::Sees("Award1") && Sitting::Sees("Task5"));
  }
}

TEST(Damage, ARemoteScheduleClosesItsSystemAndTheStartGoesOn) {
  const std::pair<const char*, Names> kCases[] = {
      {R"("s5_open_pig": "{\"pig\": ")", {}},
      {R"("s5_open_pig": {"pig": {"duration": "long"}})", {"GoldenPigBtn"}},
      {R"("s5_open_starup": {"starup": {"end": "never"}})", {"StarUpBtn"}}};
  for (const auto& [value, closed] : kCases) {
    SCOPED_TRACE(value);
    const engine::PrivateFolder folder;
    const std::string shipped = engine::ReadFile(AssetsFolder() + "/remote.json").value();
    engine::WriteFile(folder / "services/remote.json", fmt::format("{{{},{}", value, shipped.substr(1)));
    Sitting game(folder, {.utc = kFriday, .opened = 100});
    ExpectOneLineAndClosed(game, closed);
  }
}

TEST(Damage, AStoredTextEndsItsRunAtMost) {
  const std::pair<std::string_view, Names> kCases[] = {{Configure::open_pig_date_time, {"GoldenPigBtn"}},
                                                       {Configure::open_starup_last_time, {"StarUpBtn"}},
                                                       {Configure::open_season_date_time, {}}};
  for (const auto& [key, closed] : kCases) {
    SCOPED_TRACE(key);
    const engine::PrivateFolder folder;
    engine::Store save(folder / "store");
    save.SetText(key, "the other day");
    save.Write();
    Sitting game(folder, {.utc = kFriday, .opened = 100});
    ExpectOneLineAndClosed(game, closed);
  }
}

TEST(CoinLevels, AreThreeAgainOnTheNextDayHoweverManyWerePlayed) {
  const engine::PrivateFolder folder;
  for (const auto& [day, left] : {std::pair{22, 3}, {22, 2}, {23, 3}}) {
    Sitting sitting(folder, {.utc = {2026, 12, day, 12}, .opened = 30});
    sitting.Arrive();
    EXPECT_EQ(sitting.Settings().goldcoin_current_progress, left);
    FinishCoinLevel();
  }
}
