#include <gtest/gtest.h>

#include "board/Level.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/WallClock.h"
#include "engine/ui/Text.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderScore.h"
#include "map/Traveller.h"
#include "play/GameManager.h"

namespace {

struct Winner : Traveller {
  Winner(int opened, int streak) : Traveller(opened) { player.SaveWinbuffCoin(streak); }

  void Play() {
    ASSERT_TRUE(world.RunUntil(ObjectivesNewControl::IsOpen, 5));
    world.Run(0.5);
    Tap("PlayBtn");
    ASSERT_TRUE(world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  }

  void EndWon(int score) {
    GameManager& game = *GameManager::current;
    HeaderScore::current->score = score;
    game.GameMode = GameModes::LevelCleared;
    game.LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
    world.Run(2);
  }
};

}  // namespace

TEST(Streak, ABossComesAtEveryFifthWinFromTheEighth) {
  Winner w(45, 0);
  std::vector<int> bosses;
  for (int wins = 0; wins < 20; ++wins) {
    w.player.winbuffCoin = wins;
    EXPECT_FALSE(w.player.IsPirateBossOpen(LevelFactory::GetLevel(44).get(), false));
    if (w.player.IsPirateBossOpen(LevelFactory::GetLevel(45).get(), false)) bosses.push_back(wins);
  }
  EXPECT_EQ(bosses, (std::vector{8, 13, 18}));
}

TEST(Streak, FromItsButtonToTheBossAndHisReward) {
  Winner w(45, 8);
  const int moves = LevelFactory::GetLevel(45)->MaxMoves;
  w.Rest();
  w.Tap("WinBuffBtn");
  w.Tap("StreakPlayBtn");
  w.Play();
  ASSERT_TRUE(w.player.IsWinBuffBossLevel());
  EXPECT_LT(GameManager::current->level->MaxMoves, moves);
  EXPECT_TRUE(w.Sees("EvilGround") && w.Sees("WinBuffBossView"));
  const int coins = w.player.playerCoin;
  w.EndWon(1);
  EXPECT_EQ(w.player.playerCoin, coins + 60);
  EXPECT_EQ(w.player.winbuffCoin, 9);

  w.Arrive();
  const auto shown = [&] { return w.Map().WinBuffBtn->Child("Plate/Text")->Get<engine::Text>()->text; };
  EXPECT_EQ(shown(), "8/10");
  EXPECT_TRUE(w.world.RunUntil([&] { return shown() == "9/10"; }, 20));
}

TEST(Streak, QuittingSendsTheBossAway) {
  Winner w(45, 8);
  w.Rest();
  w.Map().NodeOf(45)->OpenLevelWin();
  w.Play();
  w.hand.Back();
  w.world.Run(0.5);
  w.Tap("QuitBtn");
  w.Tap("QuitBtn", 1);
  EXPECT_FALSE(w.player.IsWinBuffBossLevel());
  EXPECT_FALSE(w.Sees("TipsWindow"));
}

TEST(Streak, EndsWithItsRun) {
  Winner w(45, 0);
  w.settings.UpdateSystemOpen(R"({"winbuff": {"end": "2099/01/01", "duration": 1}})");
  w.Arrive();
  w.player.SaveWinbuffCoin(2);
  ASSERT_TRUE(w.Sees("WinBuffBtn"));
  engine::wallClock().SetOffset(engine::TimeSpan::Days(1));
  w.world.Run(1.1);
  EXPECT_FALSE(w.Sees("WinBuffBtn"));
  EXPECT_EQ(w.player.winbuffCoin, 0);
}

TEST(StarUp, OnlyALevelThatIsPlayedAgainGetsTheStar) {
  for (const auto& [level, stars] : {std::pair{44, 2}, {45, 1}}) {
    Winner w(45, 0);
    w.player.SaveLevelStatistics(44, 1, 1, true);
    w.settings.UpdateSystemOpen(R"({"starup": {"level": 1, "end": "2099/01/01", "duration": 1}})");
    w.Rest();
    w.Tap("StarUpBtn");
    w.Tap("StarMoreBtn");
    EXPECT_TRUE(w.Sees("StarMore(Clone)"));
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    w.world.Run(0.2);
    EXPECT_EQ(w.Sees("StarPic"), stars == 2);
    w.EndWon(2);
    EXPECT_EQ(w.player.GetLevelStar(level), stars);
  }
}
