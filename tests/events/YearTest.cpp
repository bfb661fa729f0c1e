// A player's year on the shipped tables and remote values. Without SOAK=1 it ends after some weeks.
#include <fmt/format.h>

#include <cstdlib>
#include <set>

#include "Sitting.h"
#include "board/Level.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/tables/Tier.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/ui/Button.h"
#include "events/album/PuzzleCollectControl.h"
#include "events/fishing/GeocachingData.h"
#include "events/pirate/PirateLadder.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/HeaderScore.h"
#include "play/GameManager.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/ActivityManager.h"
#include "support/Mode.h"

using engine::DateTime;
using engine::TimeSpan;

namespace {

const DateTime kFirstRace(2026, 12, 14);  // a Monday
constexpr int kLadder = 11, kPirateKing = 201, kSeasonDays = 28;

int DaysSinceFirstRace() { return static_cast<int>((engine::wallClock().Local() - kFirstRace).TotalDays()); }
int DueSnailRace() { return DaysSinceFirstRace() % 42 < 28 ? 101 + DaysSinceFirstRace() / 42 : 0; }
bool IsFishingDay() { return DaysSinceFirstRace() % 7 >= 4; }

// Coins and boosters, counted alike. What runs off with time is left out.
int WorthOf(std::string_view reward) {
  int worth = 0;
  for (const Good& good : Rewards::Read(reward)) worth += good.Id() <= 9 ? good.count : 0;
  return worth;
}

// When a run began. What follows was added when the clock was set back.
std::string FirstOf(const std::string& stamp) { return stamp.substr(0, stamp.find('|')); }

// What the test itself remembers of the year, apart from the save.
struct Ledger {
  std::set<std::string> taken;
  std::map<std::string, int> claims;  // by event
  std::map<std::string, std::pair<std::string, int>> periods;
  std::vector<std::string> seasonsBegan;
  std::vector<int> seasons;
  int coins = -1;

  // Numbers the periods of an event: another name than the last time begins one, also an earlier name.
  int Period(const std::string& event, const std::string& name) {
    auto& [last, number] = periods[event];
    return number += std::exchange(last, name) != name;
  }

  // A clock that is put back may lead into the last one, and what was taken there stays so.
  void Season(const std::string& began, int id) {
    const auto place = std::ranges::find(seasonsBegan, began) - seasonsBegan.begin();
    if (place == std::ssize(seasons)) seasonsBegan.push_back(began), seasons.push_back(id);
    periods["season"].second = static_cast<int>(place);
    EXPECT_EQ(id, SeasonId());
  }
  int SeasonId() { return seasons.at(static_cast<std::size_t>(periods["season"].second)); }

  // A date that goes back is no new day.
  void Day() {
    const std::string date = engine::wallClock().Local().Text("yyyy-MM-dd");
    auto& [last, number] = periods["tasks"];
    number += std::exchange(last, date) < date;
  }
};

// Presses every button that could give something, twice, and must get just what the ledger says is due.
class Regular : public Sitting {
 public:
  Regular(const engine::PrivateFolder& folder, const Start& start, Ledger& ledger)
      : Sitting(folder, start), _ledger(ledger) {
    if (ledger.coins >= 0) EXPECT_EQ(Player().playerCoin, ledger.coins) << "what the last sitting left";
    Purchaser::current()->InitPurchaser();
    Arrive();
  }
  ~Regular() { _ledger.coins = Player().playerCoin; }

  void Arrive() {
    Sitting::Arrive();
    NotePeriods();
    ExpectTheDaysButtons();
  }

  void Play(int levels) {
    VolcanoData& volcano = *VolcanoData::Instance();
    if (Sees("VolcanoBtn") && volcano.ActivityState == VolcanoData::Waiting) volcano.Join();
    if (Sees("DragonBtn") && !Settings().GetSnailRacingData().IsTop()) {
      for (int i = 0; i < 3; ++i) Settings().GetSnailRacingData().Add_curFloorProgress(1);
      Settings().GetSnailRacingData().TakeSnapshot();
    }
    if (Sees("PirateKingBtn")) {
      for (int i = 0; i < 3; ++i) Player().AddPiratekingNum();
      Player().piratekingNumAdd = 0;
    }
    for (int i = 0; i < levels; ++i) WinLevel();
    for (int task = 1; task <= 21; ++task) Player().AddTasksNumList(task, 300);
    Arrive();
  }

  void OpenWindows() {
    for (const char* button : {"TasksBtn", "SeasonBtn", "CollectBtn", "FestivalBtn", "PuzzleCollectBtn",
                               "GoldenPigBtn", "DragonBtn", "PirateKingBtn", "AwardsBtn", "GeocachingBtn"}) {
      Press(button);
      world.Step();
    }
    world.Run(1);
  }

  void ClaimEverything() {
    Gaining("tasks", [this] { ClaimTasks(); });
    Gaining("season", [this] { ClaimSeason(); });
    Gaining("ladder", [this] { ClaimLadder(); });
    Gaining("festival", [this] { ClaimFestival(); });
    Gaining("album", [this] { ClaimAlbum(); });
    Gaining("bank", [this] { BuyBank(); });
    Gaining("snail", [this] { ClaimSnail(); });
    Gaining("pirate", [this] { ClaimPirate(); });
    Gaining("fishing", [this] { ClaimFishing(); });
  }

  void StayPastMidnight() {
    engine::wallClock().Pass(TimeSpan::Seconds(ActivityManager::LeftTimeToNight() + 1));
    EXPECT_TRUE(world.RunUntil([] { return Settings().AnotherDay == Configure::Today(); }, 90));
    world.Run(1.5);
    _ledger.Day();
  }

 private:
  // --- The book ---

  static void Press(const std::string& name) {
    for (int tap = 0; tap < 2; ++tap) {
      if (const Ref<SceneObject> button = SceneObject::Find(name))
        button->Get<engine::Button>()->onClick.Call(name, "onClick");
    }
  }

  // Boosters are counted and put away, or the bag would be full by spring.
  static int Wealth() {
    GameData& player = Player();
    int wealth = player.playerCoin;
    for (int* boosters : {&player.singleBreaker, &player.rowBreaker, &player.columnBreaker,
                          &player.rainbowBreaker, &player.fiveMoves, &player.ovenBreaker,
                          &player.beginEffectOne, &player.beginEffectTwo, &player.beginEffectThree})
      wealth += std::exchange(*boosters, 0);
    return wealth;
  }

  void Gaining(const std::string& event, const std::function<void()>& act) {
    Wealth();
    const int before = Wealth();
    _event = event;
    _due = 0;
    act();
    for (const OwedRewards::Entry& owed : OwedRewards::All()) OwedRewards::Settle(owed.id);
    EXPECT_EQ(Wealth() - before, _due) << event;
  }

  // False: it was taken in this period already.
  bool Due(const std::string& slot, int worth) {
    const bool fresh =
        _ledger.taken.insert(fmt::format("{} {} {}", _event, _ledger.periods[_event].second, slot)).second;
    _due += fresh ? worth : 0;
    _ledger.claims[_event] += fresh;
    return fresh;
  }

  void NotePeriods() {
    _ledger.Day();
    _ledger.periods["fishing"].second = DaysSinceFirstRace() / 7;
    if (DueSnailRace() != 0) _ledger.Period("snail", std::to_string(DueSnailRace()));
    if (!GameData::IsSeasonOpen()) return;
    _ledger.Season(FirstOf(Settings().seasonOpenDateTime), Player().CurOpenSeasonId);
  }

  void ExpectTheDaysButtons() {
    const auto expect = [](const char* button, int level, bool due) {
      EXPECT_EQ(Sees(button), due && Player().openedLevel >= level) << button;
    };
    expect("WinBuffBtn", 18, true);
    expect("PuzzleCollectBtn", 41, true);
    expect("VolcanoBtn", 60, true);
    expect("DragonBtn", 70, DueSnailRace() != 0);
    expect("CollectBtn", 77, _ledger.claims["ladder"] < 10);  // until all of it is taken
    expect("FestivalBtn", 84, _ledger.claims["festival"] < 11);
    expect("PirateKingBtn", 90, true);
    if (!IsFishingDay()) expect("GeocachingBtn", 45, false);
    if (!Player().NextLoginShow) expect("SeasonBtn", 54, true);
  }

  // --- A level, won with three stars ---

  void WinLevel() {
    GameData& player = Player();
    VolcanoData& volcano = *VolcanoData::Instance();
    LevelFactory::CurrentLevel = player.openedLevel;
    engine::scenes().Load("PlayNew");
    world.Run(0.1);
    GameManager& game = *GameManager::current;
    const bool arrives = volcano.IsRacing() && volcano.PassLevel() == VolcanoData::kStages - 1;
    const int saved = player.IsActivityOpen("pig") ? player.goldenPigCoin : 0;
    Gaining("volcano", [&] {
      _due = 50;
      if (arrives) Due(std::to_string(player.openedLevel), volcano.Share());
      Settings().CurLevelCollect = 12;
      HeaderScore::current->score = game.level->Score3Star;
      AnyMode::Set(GameModes::LevelCleared);
      game.LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
      world.Run(0.1);
    });
    const int filled = std::min(600, saved + (game.level->DifficultyLevelGrade == 1 ? 30 : 15));
    EXPECT_EQ(player.goldenPigCoin, player.IsActivityOpen("pig") ? filled : 0);
  }

  // --- The events ---

  void ClaimTasks() {
    const TaskManager& tasks = *TaskManager::Instance();
    int finished = 0;
    for (int i = 0; i < TaskManager::TaskMaxNum; ++i) {
      if (tasks.TaskPro[i] >= tasks.TaskProMax[i])
        Due(std::to_string(i), WorthOf(tasks.TaskAward[i])), ++finished;
      Press(fmt::format("GetBtn{}", i + 1));
    }
    if (finished >= 3) Due("chest", 100);
    Press("ChestBtn");
  }

  // Every other season with its pass.
  void ClaimSeason() {
    if (!Sees("SeasonPopup(Clone)") || Player().NextLoginShow) return;
    const bool hasPass = _ledger.periods["season"].second % 2 == 0;
    if (hasPass && Due("pass", 0)) Buy(Purchaser::product_13);
    EXPECT_EQ(Player().CurOpenSeasonVip, hasPass);
    if (hasPass) EXPECT_TRUE(Player().SeasonIconAndSideIsOpen(0, _ledger.SeasonId()));
    for (const Tier& tier : Tier::ListOf(*Player().GetActivityInfo(_ledger.SeasonId()))) {
      for (const auto& [track, award] :
           {std::pair{"Common", tier.award}, {"Vip", hasPass ? tier.passAward : ""}}) {
        const std::string cell = track + std::to_string(tier.number);
        if (tier.IsReached() && !award.empty()) Due(cell, WorthOf(award));
        if (tier.IsReached()) Press(cell);
      }
    }
  }

  void ClaimLadder() {
    for (const Tier& tier : Tier::ListOf(*Player().GetActivityInfo(kLadder))) {
      if (Player().openedLevel > tier.needed) Due(std::to_string(tier.number), WorthOf(tier.award));
      Press(fmt::format("Take{}", tier.number));
    }
  }

  void ClaimFestival() {
    if (!Sees("CollectActivity(Clone)")) return;
    int lanterns = Player().festivalCollect, bought = 0;
    for (const Row& goods : JsonLoader::instance()->CollectShopList) {
      const std::string card = fmt::format("Goods{}", goods[0].Int() - 1);
      if (goods[1].Int() <= lanterns && Due(card, WorthOf(goods[2].Text()))) lanterns -= goods[1].Int();
      bought += _ledger.taken.contains("festival 0 " + card);
      Press(card);
    }
    EXPECT_EQ(Player().festivalCollect, lanterns);
    world.Run(0.2);
    for (int gift = 0; gift < 3; ++gift) {
      if (bought < Player().GetCollectShopGiftNeedNum(gift)) break;
      Due(std::to_string(gift), WorthOf(Player().GetCollectShopGift(gift)));
      Press(fmt::format("Gift{}", gift));
    }
  }

  // One page after the other, as if the list had been scrolled there.
  void ClaimAlbum() {
    const Ref<PuzzleCollectItem> page = SceneObject::FindFirst<PuzzleCollectItem>();
    if (!page) return;
    for (const auto& [name, set] : Player().puzzleCollectDict) {
      if (std::count(set.puz.begin() + 1, set.puz.end(), 1) == set.cardType) Due(name, WorthOf(set.award));
      page->Show(set.id);
      page->ShowTipsClick();
      page->ShowTipsClick();
    }
  }

  void BuyBank() {
    if (!Sees("GoldenPig(Clone)") || Player().goldenPigCoin < 300) return;
    Due(FirstOf(Settings().GetFAct("pig").open), 2 * Player().goldenPigCoin);
    Buy(Purchaser::goldenpig3);
    EXPECT_FALSE(Player().IsActivityOpen("pig"));
  }

  void Buy(std::string_view product) {
    Purchaser::current()->BuyProduct(product);
    world.Run(2);
  }

  void ClaimSnail() {
    if (!Map().SaveGoldenDragonWin) return;
    for (const auto& [number, floor] : JsonLoader::instance()->DragonLevelDict) {
      if (Settings().GetSnailRacingData().curFloorProgress >= floor.maxCount)
        Due(std::to_string(number), WorthOf(floor.Award));
      for (int tap = 0; tap < 2; ++tap)
        EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_GET_SNAILRACINT_AWARD, {number});
    }
  }

  void ClaimPirate() {
    for (const PirateRank& rank : PirateRank::All()) {
      if (Player().piratekingNum >= rank.need) Due(std::to_string(rank.id), WorthOf(rank.award));
      Press(fmt::format("ClaimRank{}", rank.id));
    }
  }

  void ClaimFishing() {
    GeocachingData& contest = *Settings().geocachingData;
    if (!Sees("GeocachingBtn")) return;
    for (int video = 0; video < 4 && !contest.IsFinished(); ++video) {
      const int stage = contest.LevelNum() + 1;
      Due(fmt::format("{} {}", contest.Get_Geocaching_Now(), stage), WorthOf(contest.AwardOf(stage)));
      contest.ClaimStage();
    }
  }

  Ledger& _ledger;
  std::string _event;
  int _due = 0;
};

}  // namespace

TEST(Year, EventsComeAndGoAndNothingIsLostOrTakenTwice) {
  const bool whole = std::getenv("SOAK") != nullptr;
  const DateTime first(2027, 1, 1, 12), last = first.AddDays(whole ? 365 : kSeasonDays + 10);
  const engine::PrivateFolder folder;
  Ledger ledger;
  Sitting::Start start{.utc = first, .opened = whole ? 30 : 66};
  for (int day = 0; start.utc < last && !HasFailure(); ++day) {
    SCOPED_TRACE(start.utc.Text());
    {
      Regular morning(folder, start, ledger);
      morning.Play(day % 2 == 0 ? 7 : 3);
      morning.OpenWindows();
      morning.ClaimEverything();
      morning.Arrive();  // what was emptied gives way without a restart
    }
    start.opened = 0;
    if (day % 3 == 2) {
      Regular evening(folder, {start.utc.AddHours(6), start.zone}, ledger);
      evening.OpenWindows();
      evening.ClaimEverything();
      evening.StayPastMidnight();
      evening.ClaimEverything();
    }
    const int away = whole ? 4 : 12;
    start.utc = start.utc.AddDays(day % 11 == 10 ? -3
                                  : day % 6 == 5 ? away
                                                 : 1);  // a clock set back; days away
    if (day % 10 == 7) start.zone = start.zone == 0 ? -8 : 0;
  }

  for (const char* event :
       {"tasks", "season", "ladder", "festival", "album", "bank", "snail", "pirate", "volcano", "fishing"})
    EXPECT_GT(ledger.claims[event], 0) << event;
  EXPECT_GT(ledger.seasons.size(), whole ? 6u : 1u);
  for (std::size_t i = 0; i < ledger.seasons.size(); ++i) EXPECT_EQ(ledger.seasons[i], 1001 + i % 6);
  if (!whole) return;
  for (const auto& [event, all] : {std::pair{"ladder", 10}, {"festival", 11}, {"album", 5}})
    EXPECT_EQ(ledger.claims[event], all) << event;
}

TEST(Year, EveryDayOfTenYearsOpensAndClosesWhatIsDue) {
  const engine::PrivateFolder folder;
  const DateTime first(2027, 1, 1), end(2038, 1, 1);
  const Sitting sitting(folder, {.utc = first, .opened = 150});
  GameData& player = Sitting::Player();
  std::map<std::string, int> runDays;
  for (DateTime day = first; day < end.AddDays(30) && !HasFailure(); day = day.AddDays(1)) {
    for (const DateTime now : {day, day.AddSeconds(86398)}) {
      SCOPED_TRACE(now.Text());
      engine::wallClock().Fix(now);
      const int race = 101 + DaysSinceFirstRace() / 42;
      for (const int id : {race - 1, race, race + 1})
        EXPECT_EQ(player.ActivityIsOpen(id), id == DueSnailRace());
      EXPECT_EQ(player.ActivityIsOpen(ActivityRow::Fishing), IsFishingDay());
      for (const int id : {kLadder, kPirateKing, ActivityRow::Boss})
        EXPECT_EQ(player.ActivityIsOpen(id), now < end) << id;
      EXPECT_EQ(player.GetCollectActivityTime() > 0, now < end);
      EXPECT_TRUE(player.ActivityIsOpen(ActivityRow::Volcano) && player.IsActivityOpen("winbuff"));
    }
    for (const char* system : {"pig", "starup"}) runDays[system] += player.IsActivityOpen(system);
  }
  const double days = (end - first).TotalDays();
  EXPECT_NEAR(runDays["pig"] / days, 5. / 7, 0.1);
  EXPECT_NEAR(runDays["starup"] / days, 2. / 10, 0.05);
  EXPECT_FALSE(player.IsActivityOpen("pig") || player.IsActivityOpen("starup"));
}
