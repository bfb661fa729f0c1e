// Closing the game is never worse than going on.
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "board/Level.h"
#include "core/windows/PopupManager.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/outside/LocalServices.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/windows/CloseQuestion.h"
#include "map/Traveller.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/RewardPopups.h"

namespace {

// What a save says of the player, without clocks and without what the map has still to show.
using Standing = std::map<std::string, std::string>;

Standing Read(const std::string& store) {
  constexpr std::string_view kPassing[] = {"date",     "time",  "Time",   "OldPos",        "string_cur_pass",
                                           "Infinite", "order", "-score", "cloud_changes", "BuyDay"};
  Standing standing;
  for (const std::string& line : engine::Split(store, '\n')) {
    const std::vector<std::string> parts = engine::Split(line, '\t');
    const auto isIn = [&](std::string_view word) { return parts[1].find(word) != std::string::npos; };
    if (parts.size() == 3 && parts[2] != "0" && std::ranges::none_of(kPassing, isIn))
      standing[parts[1]] = parts[2];
  }
  return standing;
}

std::string Differences(const Standing& found, const Standing& expected) {
  std::string text;
  const auto valueIn = [](const Standing& standing, const std::string& key) {
    const auto entry = standing.find(key);
    return entry == standing.end() ? "0" : entry->second;
  };
  Standing all = expected;
  all.insert(found.begin(), found.end());
  for (const auto& [key, value] : all) {
    const std::string is = valueIn(found, key), was = valueIn(expected, key);
    if (is != was) text += fmt::format("{}: {} instead of {}\n", key, is, was);
  }
  return text;
}

GameData& PlayerAt(engine::DateTime now) {
  engine::wallClock().Fix(now);
  return *GameData::instance();
}

// A day on which every event is open.
const engine::DateTime kNoon(2026, 12, 22, 12);

// Starts the game and lets it lead on to the map.
struct Sitting {
  explicit Sitting(const engine::PrivateFolder& home, int opened = 0)
      : folder(home),
        world({.seed = 5, .dataFolder = home.Path().string(), .templates = AddRooms}),
        player(PlayerAt(opened > 0 ? kNoon : kNoon.AddMinutes(1))) {
    settings.ads_init = true;
    if (opened > 0) {
      player.SaveFirstLoading(1);
      player.SaveOpendedLevel(opened);
      engine::store().SetText(Configure::string_seven_day_date, Configure::Today());
      engine::store().SetInt(Configure::is_pingfen_ok, 1);
    }
    engine::scenes().Load("Start");
    GoOn();
  }

  std::string Saved() const { return *engine::ReadFile(folder / "store"); }

  // What would be left if the game was closed now, perhaps from the taskbar.
  std::string Close(bool isMinimised) {
    engine::store().Write();
    const std::string kept = Saved();
    if (const pid_t child = fork(); child == 0) {
      if (isMinimised) world.Pause();
      world.Quit();
      _exit(0);
    } else {
      waitpid(child, nullptr, 0);
    }
    const std::string left = Saved();
    engine::WriteFile(folder / "store", kept);
    return left;
  }

  // Presses what leads on, until the map has been at rest for a while. Watches no video.
  void GoOn(const std::function<void()>& look = [] {}) {
    constexpr int kLongest = 60 * 200, kRest = 300, kReaction = 45;  // frames
    int restingFrames = 0;
    for (int frame = 0; frame < kLongest && restingFrames < kRest; ++frame) {
      world.Step();
      look();
      hasSeenReward |= MapScene::instance && RewardPopups::IsOpen();
      const bool isCovered = RewardPopups::IsBusy() || !PopupManager::Instance()->NothingIsShowing();
      const bool rests = MapScene::instance && !player.IsLoadingShow && !isCovered && !Pass::IsUnderWay();
      restingFrames = rests ? restingFrames + 1 : 0;
      if (frame % kReaction == 0 && !player.IsLoadingShow && !engine::scenes().IsChanging() && isCovered)
        Press();
    }
    EXPECT_EQ(restingFrames, kRest) << engine::scenes().Name();
  }
  void Press() {
    if (MapScene::instance) return hand.Back();
    if (!GameManager::current) return;  // the start leads on by itself
    for (const char* wayOn : {"ToMapBtn", "JumpBtn", "NextBtn", "RaceGoOnBtn", "CloseBtn"}) {
      if (Sees(wayOn)) return void(hand.Tap(wayOn));
    }
  }

  static bool Sees(std::string_view name) { return SceneObject::Find(name) != nullptr; }
  // The show of the win is over.
  static bool HasResult() {
    return !GameManager::current || engine::scenes().IsChanging() || Sees("LevelEndWindow(Clone)");
  }
  static GameManager& Game() { return *GameManager::current; }
  void Tap(std::string_view name, double thenWait = 1) {
    EXPECT_TRUE(hand.Tap(name)) << name;
    world.Run(thenWait);
  }
  void GoTo(int chapter) {
    player.ChooseMap = chapter;
    engine::scenes().Load(player.GetLevelMapName(chapter));
    GoOn();
  }

  bool hasSeenReward = false;
  const engine::PrivateFolder& folder;
  engine::World world;
  engine::Hand hand;
  GameData& player;
  Configure& settings = *Configure::instance();
};

struct Kind {
  std::string name;
  int opened;
  void (*open)(Sitting&);  // the window before the level
  bool canBeLost = true;
};
const Kind kKinds[] = {
    {"road", 95,
     [](Sitting& me) {
       VolcanoData::Instance()->Join();
       me.Tap("Person");
     }},
    {"hard", 62,
     [](Sitting& me) {
       me.GoTo(2);
       MapScene::instance->CenterOn(*MapScene::instance->HardLevelBtn);
       me.Tap("HardLevelBtn");
       me.Tap("HardLevel1");
     }},
    {"snail", 95,
     [](Sitting& me) {
       me.Tap("DragonBtn", 3);
       me.Tap("SnailPlayBtn");
     }},
    {"pirate", 95,
     [](Sitting& me) {
       me.settings.IsPuzzleAddBuff = true;
       me.player.SavePiratekingPro(1);
       me.Tap("PirateKingBtn");
       me.Tap("PiratePlayBtn");
     }},
    {"silver", 45,
     [](Sitting& me) {
       me.GoTo(MapScene::ChapterOf(40));
       MapScene::instance->CenterOn(MapScene::instance->NodeOf(40)->Object());
       me.world.Run(1);
       me.Tap("SilverBtn");
     }},
    {"coin", 95, [](Sitting& me) { me.Tap("GoldCoinBtn"); }, false},
    {"boss", 52,
     [](Sitting& me) {
       me.player.SaveWinbuffCoin(8);
       me.Tap("WinBuffBtn");
       me.Tap("StreakPlayBtn");
     }},
};

// Tasks that count levels and coins. The show of a win would go on counting pieces.
void SetTasks() {
  TaskManager::Instance()->TaskId = {10, 9, 16, 15, 14};
  for (int slot = 0; slot < TaskManager::TaskMaxNum; ++slot)
    engine::store().SetInt(fmt::format("task_id_{}", slot), TaskManager::Instance()->TaskId[slot]);
}

void PressPlay(Sitting& me) {
  me.Tap(me.Sees("CoinLevelBtn") ? "CoinLevelBtn" : me.Sees("SmallPlayBtn") ? "SmallPlayBtn" : "PlayBtn", 0);
}

void Play(Sitting& me, const Kind& kind) {
  SetTasks();
  kind.open(me);
  PressPlay(me);
  ASSERT_TRUE(me.world.RunUntil([] { return LevelLoss::IsStillPossible(); }, 20));
  me.world.Run(1);
  if (kind.name == "road") me.player.SaveWinbuffCoin(2);  // too late for its gifts
}

void Win(Sitting& me) {
  HeaderScore::current->score = 60000;
  HeaderMoves::current->SetMoves(0, 0, false);  // a show would bring more points
  me.player.silverCoinCount = me.settings.CurLevelCollect = 7;
  me.Game().GM_PassLevel();
}

void Lose(Sitting& me) {
  me.Game().GM_FailLevel();
  while (LevelLoss::IsStillPossible()) {
    me.world.Run(1);
    if (me.Sees("GiveUpBtn")) me.hand.Tap("GiveUpBtn");
    for (int frame = 0; frame < 60 && LevelLoss::IsStillPossible(); ++frame) me.world.Step();
  }
}

// Some frames, or all with SOAK=1.
TEST(Closing, ADecidedLevelLeavesWhatGoingOnLeaves) {
  const int every = std::getenv("SOAK") ? 1 : 97;
  for (const Kind& kind : kKinds) {
    for (const bool wins : {true, false}) {
      if (!wins && !kind.canBeLost) continue;
      SCOPED_TRACE(kind.name + (wins ? ", won" : ", lost"));
      const engine::PrivateFolder folder;
      std::map<Standing, std::pair<int, std::string>> left;  // and when it was first left
      {
        Sitting me(folder, kind.opened);
        Play(me, kind);
        wins ? Win(me) : Lose(me);
        int frame = 0;
        me.GoOn([&] {
          constexpr int kUntilItIsLost = 30;  // frames
          if (wins ? me.HasResult() : frame > kUntilItIsLost) {
            const std::string save = me.Saved();  // all that a power cut leaves
            left.try_emplace(Read(save), frame, save);
          }
          if (frame++ % every != 0) return;
          for (const bool isMinimised : {false, true}) {
            const std::string save = me.Close(isMinimised);
            left.try_emplace(Read(save), frame, save);
          }
        });
        me.world.Quit();
      }
      const Standing expected = Read(*engine::ReadFile(folder / "store"));
      for (const auto& [standing, moment] : left) {
        SCOPED_TRACE(fmt::format("closed in frame {}", moment.first));
        const engine::PrivateFolder again;
        engine::WriteFile(again / "store", moment.second);
        Sitting(again).world.Quit();
        EXPECT_EQ(Differences(Read(*engine::ReadFile(again / "store")), expected), "");
      }
    }
  }
}

// What a skip of the show pays for the moves that are left, the one who closes the game gets, too.
TEST(Closing, InTheShowOfAWinCostsNoStar) {
  for (const double seconds : {0.0, 1.0, 4.0}) {
    SCOPED_TRACE(seconds);
    const engine::PrivateFolder folder;
    {
      Sitting me(folder, 95);
      Play(me, kKinds[0]);
      ASSERT_GE(HeaderMoves::current->GetMovesLeft(), 20);
      HeaderScore::current->score = me.Game().level->Score3Star - 10000;
      me.Game().GM_PassLevel();
      me.world.Run(seconds);
      me.world.Quit();
    }
    EXPECT_EQ(Sitting(folder).player.GetLevelStar(95), 3);
  }
}

TEST(Closing, APowerCutInTheShowOfAWinCostsNoLife) {
  const auto livesOf = [](const Sitting& me) { return std::pair(me.settings.life, me.settings.lifeAct); };
  for (const Kind& kind : kKinds) {
    SCOPED_TRACE(kind.name);
    const engine::PrivateFolder folder;
    std::string saved;
    std::pair<int, int> lives;
    {
      Sitting me(folder, kind.opened);
      lives = livesOf(me);
      Play(me, kind);
      me.Game().GM_PassLevel();
      me.world.Run(2);
      saved = me.Saved();
    }
    const engine::PrivateFolder again;
    engine::WriteFile(again / "store", saved);
    EXPECT_EQ(livesOf(Sitting(again)), lives);
  }
}

// By the cards of the question that the window's cross asks.
std::map<std::string, int> Owned(const Sitting& me) {
  constexpr int kBossComes = 8;  // wins in a row
  const int balloons = me.settings.GetSnailRacingData().BalloonCount;
  return {{"Life", me.settings.life + me.settings.lifeAct},
          {"WinBuff", me.player.winbuffCoin + balloons + me.player.piratekingPro},
          {"Volcano", VolcanoData::Instance()->IsRacing()},
          {"Prize", me.player.winbuffCoin >= kBossComes}};
}

std::set<std::string> CardsOfQuestion() {
  std::set<std::string> cards;
  if (!CloseQuestion::Asks()) return cards;
  for (const SceneObject* card : SceneObject::Find("AtStake")->Child("Row")->Children())
    if (card->ActiveSelf()) cards.insert(card->Name());
  return cards;
}

TEST(Closing, CostsWhatItsQuestionNames) {
  struct Moment {
    bool hasBegun, isFree;  // free: with unlimited lives, and no streak
  };
  for (const Kind& kind : kKinds) {
    for (const auto [hasBegun, isFree] : {Moment{false, false}, {true, false}, {true, true}}) {
      if (isFree && kind.name == "boss") continue;  // without a streak he doesn't come
      SCOPED_TRACE(kind.name + (hasBegun ? ", begun" : "") + (isFree ? ", free" : ""));
      const engine::PrivateFolder folder;
      std::map<std::string, int> before;
      std::set<std::string> named, lost;
      {
        Sitting me(folder, kind.opened);
        me.player.SaveWinbuffCoin(isFree ? 0 : 2);
        if (isFree) me.player.ItemsUpdate(EnumAll::ITEM_ID::LifeInfinite1, EnumAll::OutputType::none, 1);
        kind.open(me);
        before = Owned(me);
        PressPlay(me);
        ASSERT_TRUE(me.world.RunUntil(
            [hasBegun] { return hasBegun ? LevelLoss::IsStillPossible() : GameManager::current != nullptr; },
            20));
        named = CardsOfQuestion();
        me.world.Quit();
      }
      for (const auto& [card, count] : Owned(Sitting(folder)))
        if (count < before[card]) lost.insert(card);
      EXPECT_EQ(named, lost);
    }
  }
}

void Buy(const Product& product) {
  constexpr const char* kOffer = "2#3:9#77";
  product.IsOffer() ? Purchaser::current()->BuyOffer(product.id, kOffer)
                    : Purchaser::current()->BuyProduct(product.id);
}

// One of each kind, or all with SOAK=1. The cards are left out: each time others are drawn.
TEST(Closing, WhatIsPaidAndNotYetDeliveredComesWholeAtTheNextStart) {
  std::set<Product::Kind> seen;
  for (const Product& product : Products::All()) {
    if (!seen.insert(product.kind).second && !std::getenv("SOAK")) continue;
    SCOPED_TRACE(product.id);
    Standing standings[2];
    bool isShown[2] = {};
    for (const bool isLate : {false, true}) {
      const engine::PrivateFolder folder;
      {
        Sitting me(folder, 95);
        me.player.SaveGoldenPigCoin(450);
        if (isLate) engine::services().local->orders.delay = 1000;
        Buy(product);
        me.world.Run(0.5);
        EXPECT_EQ(me.Sees("ShopWaitWin(Clone)"), isLate) << "the store has yet to answer";
        if (!isLate) me.GoOn();
        isShown[isLate] = me.hasSeenReward;
      }
      if (isLate) isShown[isLate] = Sitting(folder).hasSeenReward;
      standings[isLate] = Read(*engine::ReadFile(folder / "store"));
      std::erase_if(standings[isLate], [](const auto& entry) { return entry.first.starts_with("puz"); });
    }
    EXPECT_EQ(Differences(standings[true], standings[false]), "");
    EXPECT_EQ(isShown[true], isShown[false]);
  }
}

}  // namespace
