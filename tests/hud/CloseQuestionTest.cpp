#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/Transition.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/Header.h"
#include "hud/windows/CloseQuestion.h"
#include "play/GameManager.h"
#include "services/PracticePanels.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Mode.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr int kPlain = 27, kWithLesson = 5;

GameManager& Game() { return *GameManager::current; }

// A player who has paid for a level and is about to enter it.
struct Player {
  explicit Player(int level = kPlain) {
    LevelFactory::CurrentLevel = GameData::instance()->openedLevel = level;
    EXPECT_TRUE(Lives::PayForLevel());
    engine::scenes().Load("PlayNew");
    world.Run(0.1);
  }
  void Await(const std::function<bool()>& moment) { EXPECT_TRUE(world.RunUntil(moment)); }
  void Play() {
    Await([] { return Game().GameMode == GameModes::Play; });
  }
  void Swap() {
    const Match move = Game().level->GetHintList();
    Game().SwipeJewels(move.jewels[0], move.jewels[1]);
  }
  void AwaitGone() {
    Await([] { return !SceneObject::Find("CloseCanvas"); });
  }

  engine::World world{{.seed = 3, .templates = AddWholeGame}};
  engine::Hand hand;
};

TEST(CloseQuestion, IsAskedAnywhereInALevelAndLeavesAllAsItWas) {
  const struct {
    const char* where;
    std::function<void(Player&)> go;
    int level = kPlain;
  } kCases[] = {
      {"the board is filled", [](Player&) {}},
      {"its objectives are shown", [](Player& player) { player.world.Run(1); }},
      {"chosen boosters come",
       [](Player& player) {
         GameData::instance()->beginChooseOne = 1;
         player.Await([] { return static_cast<bool>(Game().BeginItemWinObject); });
       }},
      {"the streak's gift comes",
       [](Player& player) {
         GameData::instance()->SaveWinbuffCoin(5);
         player.Await([] { return static_cast<bool>(Game().WinBuffItemWinObject); });
         player.world.Run(1);
       }},
      {"a notice of a lesson",
       [](Player& player) {
         player.Await([] { return HintManager::current && HintManager::current->waitNextTimeProgress >= 0; });
       },
       kWithLesson},
      {"at rest", [](Player& player) { player.Play(); }},
      {"in a cascade",
       [](Player& player) {
         player.Play();
         player.Swap();
         player.world.Run(0.4);
       }},
      {"the pause",
       [](Player& player) {
         player.Play();
         Header::current->ShowPauseMenu();
       }},
      {"the shop",
       [](Player& player) {
         player.Play();
         Game().OpenShopWin();
       }},
      {"the shop of a booster",
       [](Player& player) {
         player.Play();
         Game().OpenShop(0);
       }},
      {"out of moves",
       [](Player& player) {
         player.Play();
         Game().GM_FailLevel();
         player.Await([] { return static_cast<bool>(Game().loadingBoradObj); });
       }},
      {"an advert",
       [](Player& player) {
         player.Play();
         engine::LocalServices& outside = *engine::services().local;
         outside.orders.panels = MakePracticePanels();
         outside.orders.panels->PlayAdvert([] {}, [](engine::AdOutcome) {});
       }},
      {"the curtain before another try",
       [](Player& player) {
         player.Play();
         Game().EndPlay(GameModes::OutOfMoves);
         Transition::LoadLevel("PlayNew", 0, {}, 0, "");
       }},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.where);
    Player player(row.level);
    row.go(player);
    player.world.Run(0.3);
    const std::string before = player.world.Dump();
    const bool asks = CloseQuestion::Asks();
    EXPECT_TRUE(asks);
    if (!asks) continue;
    EXPECT_TRUE(CloseQuestion::Asks()) << "the second click of a pair has read no question";
    player.world.Run(0.7);
    EXPECT_FALSE(CloseQuestion::Asks()) << "who closes the game again means it";
    EXPECT_TRUE(player.hand.Tap("StayBtn"));
    player.AwaitGone();
    EXPECT_EQ(player.world.Dump(), before);
    player.world.Run(1);
    EXPECT_TRUE(CloseQuestion::Asks()) << "anew";
    player.hand.Back();
    EXPECT_TRUE(CloseQuestion::Asks()) << "while the last question still closes";
  }
}

TEST(CloseQuestion, IsNotAskedWhereNothingCanBeLost) {
  const std::function<void()> kCases[] = {
      [] { Lives::LevelOver(); },
      [] { Game().GM_PassLevel(); },
      [] { Game().OnMissionFailed(false); },
      [] { Game().EndPlay(GameModes::Quit); },
      [] {
        Game().EndPlay(GameModes::Quit);
        Transition::LoadLevel("LevelMap 1", 0, {}, 0, "");
      },
      [] {  // the next level is free, and has yet to begin
        GameData::instance()->SaveWinbuffCoin(5);
        Game().EndPlay(GameModes::Quit);
        Lives::LevelOver();
        Transition::LoadLevel("PlayNew", 0, {}, 0, "");
      },
  };
  for (const auto& act : kCases) {
    SCOPED_TRACE(&act - kCases);
    Player player;
    player.Play();
    act();
    player.world.Run(0.1);
    EXPECT_FALSE(CloseQuestion::Asks());
  }
}

// A streak is not lost before the player may move.
TEST(CloseQuestion, NamesWhatClosingCostsByThen) {
  Player player;
  GameData::instance()->SaveWinbuffCoin(5);
  for (const bool begun : {false, true}) {
    if (begun) player.Play();
    ASSERT_TRUE(CloseQuestion::Asks());
    const SceneObject& cards = *SceneObject::Find("AtStake")->Child("Row");
    EXPECT_TRUE(cards.Child("Life")->ActiveInScene());
    EXPECT_EQ(cards.Child("WinBuff")->ActiveInScene(), begun);
    player.hand.Back();
    player.AwaitGone();
  }
}

// Where a move has led to after some seconds, if the player was asked so many times on the way.
std::string PlayedOut(int questions) {
  Player player;
  player.Play();
  player.Swap();
  const double begin = engine::clock().Now();
  for (int i = 0; i < questions; ++i) {
    player.world.Run(0.13);
    EXPECT_TRUE(CloseQuestion::Asks());
    player.world.Run(0.3);
    player.hand.Back();
    player.AwaitGone();
  }
  player.Await([begin] { return engine::clock().Now() > begin + 5; });
  return player.world.Dump();
}

TEST(CloseQuestion, ChangesNothingInAMove) { EXPECT_EQ(PlayedOut(15), PlayedOut(0)); }

}  // namespace
