// Who takes the board gives it back, and takes nothing for a level that is decided.
#include <gtest/gtest.h>

#include <functional>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/entry/JewelForwardUseControl.h"
#include "obstacles/fire/Torch.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"
#include "support/Moves.h"

namespace {

GameManager& Game() { return *GameManager::current; }
int Moves() { return HeaderMoves::current->GetMovesLeft(); }

void UseUpMoves() { HeaderMoves::current->SetMoves(0, 0, false); }
void MeetObjectives() {
  HeaderScore::current->score = 9999;
  Level& level = *Game().level;
  level.ObstacleNum = level.ObstacleNum2 = level.ObstacleNum3 = level.ObstacleNum4 = 0;
}

struct Player {
  Player() {
    GameData& data = *GameData::instance();
    data.SaveOpendedLevel(30);
    data.SaveFiveMoves(3);
    data.SaveRainbowBreaker(3);
    LevelFactory::CurrentLevel = 30;
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Game().TakesGestures(); }));
    world.Run(1);
  }
  void Tap(std::string_view button) {
    EXPECT_TRUE(hand.Tap(button)) << button;
    world.Run(0.5);
  }

  engine::World world{{.seed = 3, .templates = AddRooms}};
  engine::Hand hand;
};

enum class Next { Play, Offer, Win };

Next WhatFollows(Player& player) {
  const auto offers = [] { return static_cast<bool>(SceneObject::Find("LoadingBoard(Clone)")); };
  const auto isWon = [] { return Game().GameMode == GameModes::LevelCleared; };
  player.world.RunUntil([&] { return offers() || isWon(); }, 8);
  return offers() ? Next::Offer : isWon() ? Next::Win : Next::Play;
}

TEST(Interruption, LeavesTheLevelAsIfItHadNotBeen) {
  const struct {
    const char* what;
    std::function<void()> begin;
    const char* end;  // the button; none: it ends by itself
  } interruptions[] = {
      {"the pause", [] { Header::current->ShowPauseMenu(); }, "PlayBtn"},
      {"the booster shop", [] { Game().OpenShop(2); }, "CloseBtn"},
      {"the help for a video", [] { HeaderMoves::current->ShowAdGiftViewBack(); }, "Help2"},
      {"moves are counted up", [] { HeaderMoves::current->SetMoves(Moves(), 0, true); }, nullptr},
  };
  const struct {
    const char* what;
    std::function<void()> happen;
    Next next;
  } meanwhile[] = {{"nothing", [] {}, Next::Play},
                   {"the last move has ended", UseUpMoves, Next::Offer},
                   {"the last objective is met", MeetObjectives, Next::Win}};
  for (const auto& interruption : interruptions) {
    for (const auto& event : meanwhile) {
      SCOPED_TRACE(testing::Message() << interruption.what << "; meanwhile: " << event.what);
      Player player;
      interruption.begin();
      player.world.Run(1);
      event.happen();
      player.world.Run(1);
      EXPECT_EQ(Game().GameMode, GameModes::Paused);
      if (interruption.end) player.Tap(interruption.end);
      EXPECT_EQ(WhatFollows(player), event.next);
      EXPECT_EQ(Game().TakesGestures(), event.next == Next::Play);
    }
  }
}

// The board falls and matches on behind the pause, and with it goes what a move brings.
TEST(Interruption, SparesNobodyWhatFollowsAMove) {
  constexpr int kRedBomb = 2065, kTorch = 82, kSwitch = 83;
  for (const bool pauses : {false, true}) {
    Board board({.change =
                     [](LevelData& level) {
                       level.BombPhase = 1;
                       level.Chrocodiles = {{.column = 2, .row = 0}};
                     }},
                ". # g # . # .");
    board.Put({0, 0}, kRedBomb);
    board.Put({4, 0}, kTorch);
    board.Put({6, 0}, kSwitch);
    board.TheLevel().InitLevel();
    board.Game().OnValidSwipe();
    BeginMove(board);
    if (pauses) board.Game().BeginPause();
    board.Hit({6, 0});
    board.world.Run(3);
    if (pauses) board.Game().EndPause();
    EXPECT_FALSE(board.Piece(0, 0)) << "the bomb is a crate";
    EXPECT_FALSE(board.Piece(2, 0)) << "the crocodile has eaten";
    EXPECT_TRUE(board.TheLevel().GetTorchIsOn().empty()) << "the switch was hit";
  }
}

// The board rests, but the turn isn't over: something still flies.
TEST(Interruption, NothingIsSpentOnALevelThatIsDecided) {
  for (const auto& decide : {UseUpMoves, MeetObjectives}) {
    for (const char* button : {"Storm", "FiveMoves"}) {
      Player player;
      Game().SetIsFly(true, 1);
      decide();
      player.Tap(button);
      EXPECT_EQ(GameData::instance()->GetFiveMoves() + GameData::instance()->GetRainbowBreaker(), 6)
          << button;
      EXPECT_EQ(WhatFollows(player), decide == UseUpMoves ? Next::Offer : Next::Win);
    }
  }
}

TEST(Interruption, TheHelpForAVideoIsGivenAndItsMovesAreNotFreeSwaps) {
  const auto choose = [](Player& player, const char* help) {
    HeaderMoves::current->ShowAdGiftViewBack();
    player.world.Run(1);
    const std::string picture = SceneObject::Find(help)->Child("Picture")->Get<engine::Image>()->sprite;
    EXPECT_TRUE(player.hand.Tap(help));
    return picture;
  };
  {
    Player player;
    choose(player, "Help1");
    EXPECT_TRUE(player.world.RunUntil([] { return Game().GameMode == GameModes::Spawn; }, 2));
  }
  Player player;
  const int before = Moves();
  const std::string promise = choose(player, "Help3");
  ASSERT_TRUE(player.world.RunUntil([] { return static_cast<bool>(Game().BeginItemWinObject); }, 1));
  EXPECT_EQ(Game().BeginItemWinObject->GetInChildren<JewelForwardUseControl>()->Bomb->sprite, promise);
  while (Moves() < before + 3 && !HasFailure()) {
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
    player.world.Run(0.1);
  }
  EXPECT_TRUE(player.world.RunUntil([] { return Game().TakesGestures(); }, 2));
  EXPECT_EQ(Moves(), before + 3);
}

}  // namespace
