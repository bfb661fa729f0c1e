// A level of each kind, from its window to each of its ends: what it is called, how many moves it has, what
// going on costs, what it promises and what it gives. All of it is the same whatever was looked at before.
#include <fmt/format.h>

#include "Racer.h"
#include "board/Level.h"
#include "core/tables/JsonLoader.h"
#include "core/text/LocalizationText.h"
#include "core/windows/PopupOpener.h"
#include "engine/files/Store.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/tasks/TaskManager.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderScore.h"
#include "hud/bar/drop_itemControl.h"
#include "hud/offer/LoadingBoard.h"
#include "hud/result/LevelEndWindow.h"
#include "hud/windows/AtStake.h"
#include "map/hard/HardLevel.h"
#include "pieces/Jewel.h"
#include "play/Pilot.h"
#include "services/Adverts.h"
#include "state/ChosenLevel.h"
#include "state/events/TaskKinds.h"

namespace {

struct Kind {
  std::string name;
  std::vector<std::string> way;  // buttons, from the map to its window
  std::string title, again;      // of its window, and of the one after a loss; "": there is none
  std::string bar;               // its name in the level
  int moves;                     // percent of what its board has on the road
  std::string promise;
  std::string won, lost, wonAgain;  // what the player then has more and less of
  std::string backAt{};             // the window that the map opens again
};

const std::string kNext = "+coins, +lanterns, +crowns, +streak, +road, +won, +played";
const std::string kNextAgain = "+coins, +lanterns, +crowns, -streak, -life, +road, +won, +played";
const std::string kFailed = "-streak, -life, +played";
const std::string kTrail = "+coins, +lanterns, +crowns, +trail, +trail won, +trail played";
const std::string kTrailAgain = "+coins, +lanterns, +crowns, -life, +trail, +trail won, +trail played";

const std::vector<Kind> kKinds = {
    {"road",
     {"WinBuffBtn", "StreakPlayBtn"},
     "Level 95",
     "Level 95",
     "Level 95",
     100,
     "crown lanterns",
     kNext,
     kFailed,
     kNextAgain},
    {"boss",
     {"WinBuffBtn", "StreakPlayBtn"},
     "Boss level",
     "Level 95",
     "Level 95",
     90,
     "crown lanterns",
     kNext,
     kFailed,
     kNextAgain},
    {"hard",
     {"HardLevelBtn", "HardLevel1"},
     "Level 1-1",
     "Level 1-1",
     "Level 1-1",
     100,
     "crown lanterns",
     kTrail,
     "-life, +trail played",
     kTrailAgain,
     "HardLevelWin"},
    {"snail",
     {"DragonBtn", "SnailPlayBtn"},
     "Level 1",
     "",
     "Level 1",
     100,
     "",
     "+floor, +played",
     "-snail's life, -balloon, +played",
     "",
     "SnailRacingPopup(Clone)"},
    {"pirate",
     {"PirateKingBtn", "PiratePlayBtn"},
     "Pirate king 1-1",
     "",
     "Level 1-1",
     100,
     "crown lanterns",
     "+lanterns, +crowns, +pirates, +played",
     "-life, +played",
     "",
     "PirateKing(Clone)"},
    {"silver",
     {"SilverBtn"},
     "Silver chest",
     "Silver chest",
     "Silver chest",
     100,
     "",
     "+coins, +played",
     kFailed,
     "+coins, -streak, -life, +played"},
    {"coin", {"GoldCoinBtn"}, "", "", "Coin level", 100, "", "+coins, +played", "-streak, +played", ""},
};

enum class End { Won, Lost, Left, WonAgain };

// On the land of the first trail and the first silver chest.
struct Visitor : Racer {
  Visitor() {
    Localization::SwitchLanguage("en");  // it reads the windows
    settings.s5_ab_goldcoin_level = settings.s5_ab_season = 1;
    player.ChooseMap = 2;
    Arrive();
    CloseWindows();
    tasks.TaskId = {9, 10, 14, 15, 1};
    tasks.TaskPro.fill(0);
    engine::store().SetInt("has_paid_continue", 1);
  }

  void LookAt(const Kind& kind) {
    player.SaveWinbuffCoin(kind.name == "road" ? 7 : 8);  // at 8 the road's next level is a boss's
    if (kind.name == "hard") Map().CenterOn(*Map().HardLevelBtn);
    if (kind.name == "silver") Map().CenterOn(Map().NodeOf(40)->Object());
    for (const std::string& button : kind.way) Tap(button, 1);
  }
  void Decline() {
    const auto isOpen = [] {
      return MapWindows::AnyOpen(
          {"PopupBackground", "HardLevelWin", "SnailRacingPopup(Clone)", "PirateKing(Clone)"});
    };
    for (int tap = 0; tap < 6 && isOpen(); ++tap) Back();
  }
  void DeclineAllBut(const Kind& chosen, int first) {
    for (std::size_t i = 0; i < kKinds.size(); ++i) {
      const Kind& other = kKinds[(i + static_cast<std::size_t>(first)) % kKinds.size()];
      if (&other == &chosen) continue;
      LookAt(other);
      Decline();
    }
  }

  static std::string Title() {
    const Ref<ObjectivesNewControl> window = SceneObject::FindFirst<ObjectivesNewControl>();
    return window ? window->LevelNumberText->Get<engine::Text>()->text : "";
  }
  static std::string Promise() {
    const Ref<ObjectivesNewControl> window = SceneObject::FindFirst<ObjectivesNewControl>();
    if (!window || !window->dropObj->Object().ActiveSelf()) return "";
    const drop_itemControl& drop = *window->dropObj;
    std::string promise = drop.SeasonItem->ActiveSelf() ? drop.Icon->sprite.substr(3) : "";
    if (drop.CollectItem->ActiveSelf()) promise += promise.empty() ? "lanterns" : " lanterns";
    return promise;
  }

  using Holdings = std::vector<std::pair<std::string, int>>;
  Holdings Held() {
    return {{"coins", player.playerCoin},
            {"lanterns", player.GetFestivalCollect()},
            {"crowns", player.GetCollectItemNumByType(2)},
            {"streak", player.winbuffCoin},
            {"life", settings.life},
            {"snail's life", settings.lifeAct},
            {"balloon", snail.BalloonCount},
            {"floor", snail.curFloorProgress},
            {"pirates", player.piratekingNum},
            {"road", player.openedLevel},
            {"trail", player.HardLevelDict.at(1)->Stars()},
            {"won", tasks.TaskPro[0]},
            {"played", tasks.TaskPro[1]},
            {"trail won", tasks.TaskPro[2]},
            {"trail played", tasks.TaskPro[3]}};
  }
  static std::string Change(const Holdings& before, const Holdings& after) {
    std::string change;
    for (std::size_t i = 0; i < before.size(); ++i) {
      if (before[i].second == after[i].second) continue;
      change += (change.empty() ? "" : ", ") + std::string(before[i].second < after[i].second ? "+" : "-") +
                before[i].first;
    }
    return change;
  }

  void Play() {
    Tap(Sees("CoinLevelBtn") ? "CoinLevelBtn" : Sees("SmallPlayBtn") ? "SmallPlayBtn" : "PlayBtn");
    AwaitPlay();
  }
  void Win() {
    if (settings.IsDropCollectLevel) settings.CurLevelCollect = 2;
    HeaderScore::current->score = 900000;
    WinLevel();
    for (int second = 0; second < 120 && !MapScene::instance; ++second) {
      if (Sees("JumpBtn")) {
        Tap("JumpBtn", 1);
        Tap("ToMapBtn", 1);
      } else if (const auto result = SceneObject::FindFirst<LevelEndWindow>()) {
        result->LevelEndWindowClickMap("");
      }
      world.Run(1);
    }
  }
  // What the window that ends the level says it costs.
  static std::string Warning() {
    const Ref<AtStake> stake = SceneObject::FindFirst<AtStake>();
    if (!stake) return "";
    const bool snail = KindOfLevel() == LevelKind::Snail;
    std::string costs;
    const auto tell = [&costs](const Look<SceneObject>& card, std::string_view cost) {
      if (card->ActiveSelf()) costs += (costs.empty() ? "-" : ", -") + std::string(cost);
    };
    if (!snail) tell(stake->WinBuffObj, "streak");
    tell(stake->LifeObj, stake->LifePic->sprite == "snail/life" ? "snail's life" : "life");
    if (snail) tell(stake->WinBuffObj, "balloon");
    return costs;
  }
  std::string Price() {
    GameManager::current->GM_FailLevel();
    EXPECT_TRUE(Sees("LoadingBoard(Clone)", 3));
    world.Run(1);
    const Ref<LoadingBoard> board = SceneObject::FindFirst<LoadingBoard>();
    return board->FreeObj->ActiveSelf() ? "free" : board->BuyCostText->text;
  }
  void GiveUpBoard() {
    for (int tap = 0; tap < 2 && !player.IsLoadingShow && Sees("LoadingBoard(Clone)"); ++tap)
      Tap("GiveUpBtn", 1);
    world.Run(2);
  }

  TaskManager& tasks = *TaskManager::Instance();
};

void Try(const Kind& kind, End end, bool afterOthers) {
  Visitor v;
  if (afterOthers) v.DeclineAllBut(kind, static_cast<int>(end));
  v.LookAt(kind);
  EXPECT_EQ(v.Title(), kind.title);
  EXPECT_EQ(v.Promise(), kind.promise);
  const Visitor::Holdings before = v.Held();
  v.Play();
  const int board = GameManager::current->level->LevelNumber, moves = GameManager::current->level->MaxMoves;
  EXPECT_EQ(Header::current->LevelNumber->text, kind.bar);
  EXPECT_EQ(v.settings.IsDropCollectLevel, kind.promise.find("lanterns") != std::string::npos);

  if (end == End::Won) v.Win();
  const std::string cost = kind.lost.substr(0, kind.lost.rfind(", +"));
  if (end == End::Left) {
    v.Back();
    EXPECT_EQ(Visitor::Warning(), cost);
    v.Back();
    v.GiveUp();
  }
  if (end == End::Lost || end == End::WonAgain) {
    EXPECT_EQ(v.Price(), "80");
    EXPECT_EQ(Visitor::Warning(), cost);
    v.GiveUpBoard();
  }
  if (end != End::Won && !kind.again.empty()) {
    EXPECT_EQ(v.Title(), kind.again);
    EXPECT_EQ(v.Promise(), kind.promise);
    if (end == End::WonAgain) {
      v.Play();
      v.Win();
    } else {
      v.hand.Back();
    }
  }
  v.BackOnMap();
  const std::string change = Visitor::Change(before, v.Held());
  EXPECT_EQ(change, end == End::Won ? kind.won : end == End::WonAgain ? kind.wonAgain : kind.lost);
  if (!kind.backAt.empty()) EXPECT_TRUE(v.Sees(kind.backAt));
  ForgetLevel();
  EXPECT_EQ(moves, LevelFactory::GetLevelToPlay(board)->MaxMoves * kind.moves / 100);
}

}  // namespace

TEST(Kinds, EachIsWhatItsWindowSaidAndNothingOfAnotherIsLeft) {
  for (const Kind& kind : kKinds) {
    for (const End end : {End::Won, End::Lost, End::Left, End::WonAgain}) {
      if (kind.name == "coin" && end == End::Lost) continue;  // its last move ends it well
      if (kind.again.empty() && end == End::WonAgain) continue;
      for (const bool afterOthers : {false, true}) {
        SCOPED_TRACE(fmt::format("{}, end {}{}", kind.name, static_cast<int>(end),
                                 afterOthers ? ", after others" : ""));
        Try(kind, end, afterOthers);
      }
    }
  }
}

namespace {

const Kind& KindCalled(std::string_view name) { return *std::ranges::find(kKinds, name, &Kind::name); }

void PlayOnce(Visitor& v, std::string_view kind) {
  v.LookAt(KindCalled(kind));
  v.Play();
  v.Win();
}

// On any piece that can be hit.
void UseBooster(Visitor& v, int slot) {
  static constexpr const char* kButtons[] = {"Lightening", "SilverBooster", "GoldBooster", "Storm",
                                             "FiveMoves"};
  v.player.SaveSingleBreaker(9), v.player.SaveRowBreaker(9), v.player.SaveColumnBreaker(9);
  v.player.SaveRainbowBreaker(9), v.player.SaveFiveMoves(9);
  v.LookAt(KindCalled("road"));
  v.Play();
  v.world.Run(9);  // the streak lays its specials
  v.Tap(kButtons[slot], 1);
  if (slot < 3) {
    const Ref<Jewel> piece = GameManager::current->level->GetRandomNonePowerUpJewel();
    GameManager::current->processBooster(piece, Header::current->ActiveBooster);
  }
  v.world.Run(6);
  v.Win();
}

void GetASnailsLife(Visitor& v, std::string_view button) {
  v.player.ItemsUpdate(EnumAll::ITEM_ID::LifeAct, EnumAll::OutputType::none, -1);
  v.player.SavePlayerCoin(500);
  OpenWindow(Configure::SnailRacingShopLife());
  v.world.Run(1);
  v.Tap(button, 4);
}

void DoWhatItSays(Visitor& v, int task) {
  switch (task) {
    case 9:
    case 10:
      return PlayOnce(v, "road");
    case 12:
      return UseBooster(v, 0);
    case 13:
      return GetASnailsLife(v, "VideoLifeBtn");
    case 14:
    case 15:
      return PlayOnce(v, "hard");
    case 16:
      return GetASnailsLife(v, "BuyLifeBtn");
    case 17:
    case 18:
    case 19:
    case 20:
    case 21:
      return UseBooster(v, task - 17);
    default:  // jewels, specials and their pairs
      Pilot(v.world).PlayToDecision(v.player.openedLevel);
      v.Arrive();
  }
}

}  // namespace

TEST(Kinds, EveryDailyTaskIsFinishedByDoingWhatItSays) {
  for (int task = 1; task <= kTaskKindNumber; ++task) {
    SCOPED_TRACE(GameData::TaskIdToName(task));
    Visitor v;
    EXPECT_EQ(std::ssize(JsonLoader::instance()->TasksDict), kTaskKindNumber);
    if (task == 13) StartVideos();
    std::erase_if(JsonLoader::instance()->TasksDict,
                  [task](const auto& row) { return row.first != std::to_string(task); });
    v.tasks.ResetData();
    for (int times = 0; times < 24 && v.tasks.GetTaskRed() == 0; ++times) {
      v.BackOnMap();
      v.CloseWindows();
      DoWhatItSays(v, task);
      v.BackOnMap();
      v.Map().UpdateTask();
    }
    EXPECT_GE(v.tasks.GetTaskRed(), 1);
  }
}
