#include <gtest/gtest.h>

#include <array>

#include "board/Level.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/WallClock.h"
#include "engine/ui/Text.h"
#include "events/streak/StarUpActivityControl.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderScore.h"
#include "map/Traveller.h"
#include "map/hard/HardLevel.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "support/Mode.h"

namespace {

struct Winner : Traveller {
  Winner(int opened, int streak) : Traveller(opened) { player.SaveWinbuffCoin(streak); }

  void Play() {
    ASSERT_TRUE(world.RunUntil(ObjectivesNewControl::IsOpen, 5));
    world.Run(0.5);
    Tap("PlayBtn");
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); }));
  }

  void EndWon(int score) {
    GameManager& game = *GameManager::current;
    HeaderScore::current->score = score;
    AnyMode::Set(GameModes::LevelCleared);
    game.LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
    world.Run(2);
  }
};

}  // namespace

TEST(Streak, BringsSpecialsAndEndsWhenTheGameIsClosedInALevel) {
  for (const auto& [wins, lines, bombs, orbs] :
       {std::array{0, 0, 0, 0}, {1, 2, 0, 0}, {2, 2, 1, 0}, {3, 2, 1, 1}, {7, 2, 1, 1}}) {
    SCOPED_TRACE(wins);
    Winner w(24, wins);
    w.settings.s5_ab_winbuff_ten = 0;
    w.Arrive();
    w.Play();
    w.world.Run(12);
    const Level& level = *GameManager::current->level;
    std::array<int, 5> found{};
    for (int cell = 0; cell < level.Columns * level.Rows; ++cell) {
      const Ref<Jewel> piece = level.GetJewel(cell % level.Columns, cell / level.Columns);
      if (piece) ++found.at(piece->PowerUp);
    }
    EXPECT_EQ(found[Jewel::kLine], lines);
    EXPECT_EQ(found[Jewel::kBomb], bombs);
    EXPECT_EQ(found[Jewel::kOrb], orbs);
    w.world.Quit();
    EXPECT_EQ(w.player.winbuffCoin, 0);
  }
}

TEST(Streak, ABossComesAtEveryFifthWinFromTheEighth) {
  Winner w(52, 0);
  std::vector<int> bosses;
  for (int wins = 0; wins < 20; ++wins) {
    w.player.winbuffCoin = wins;
    EXPECT_FALSE(w.player.IsPirateBossOpen(LevelFactory::GetLevel(51).get(), false));
    if (w.player.IsPirateBossOpen(LevelFactory::GetLevel(52).get(), false)) bosses.push_back(wins);
  }
  EXPECT_EQ(bosses, (std::vector{8, 13, 18}));
}

TEST(Streak, FromItsButtonToTheBossAndHisReward) {
  Winner w(52, 8);
  const int moves = LevelFactory::GetLevel(52)->MaxMoves;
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

TEST(Streak, ABossInSightTurnsNobodyFromTheStarChestOrTheBay) {
  for (const bool fromTheBay : {false, true}) {
    Winner w(95, 8);
    if (fromTheBay) {
      w.player.AddPiratekingNum();
    } else {
      ChooseLevel({.number = 92, .forStars = true});
      w.Win(92, 3);
    }
    w.Arrive();
    EXPECT_TRUE(w.Sees(fromTheBay ? "PirateKing(Clone)" : "Gift(Clone)", 2));
    w.world.Run(3);
    w.hand.Back();
    w.world.Run(3);
    EXPECT_FALSE(ObjectivesNewControl::IsOpen());
  }
}

TEST(Streak, QuittingSendsTheBossAway) {
  Winner w(52, 8);
  w.Arrive();
  w.Play();
  ASSERT_TRUE(w.player.IsWinBuffBossLevel()) << "also from the window that opens by itself";
  w.hand.Back();
  w.world.Run(0.5);
  w.Tap("QuitBtn", 1);
  w.Tap("QuitBtn", 1);
  EXPECT_FALSE(w.player.IsWinBuffBossLevel());
  EXPECT_FALSE(w.Sees("TipsWindow"));
}

TEST(Streak, LosingToTheBossEndsItAndGivesNothing) {
  Winner w(52, 8);
  w.Rest();
  w.Map().NodeOf(52)->OpenLevelWin();
  w.Play();
  const int coins = w.player.playerCoin;
  w.world.Run(8);  // the streak lays its specials
  GameManager::current->GM_FailLevel();
  for (int window = 0; window < 8 && !MapScene::instance; ++window) {
    w.world.Run(4);
    for (const char* wayOut : {"GiveUpBtn", "QuitBtn", "CloseBtn"}) {
      if (!w.Sees(wayOut)) continue;
      w.Tap(wayOut);
      break;
    }
  }
  ASSERT_TRUE(MapScene::instance);
  EXPECT_EQ(w.player.winbuffCoin, 0);
  EXPECT_EQ(w.player.playerCoin, coins);
  EXPECT_FALSE(w.player.IsWinBuffBossLevel());
}

TEST(Streak, EndsWithItsRun) {
  Winner w(52, 0);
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
  for (const auto& [level, stars] : {std::pair{51, 2}, {52, 1}}) {
    Winner w(52, 0);
    w.player.SaveLevelStatistics(51, 1, 1, true);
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
    const Ref<SceneObject> result = SceneObject::Find("LevelEndWindow(Clone)");
    EXPECT_EQ(result->GetInChildren<StarUpActivityControl>()->StarPic->ActiveInScene(), stars == 2)
        << "the result shows that it was used up";
  }
}

TEST(StarUp, ItsWindowPromisesNoStarAfterItsEnd) {
  Winner w(52, 0);
  w.player.SaveLevelStatistics(51, 1, 1, true);
  w.settings.UpdateSystemOpen(R"({"starup": {"level": 1, "end": "2099/01/01", "duration": 1}})");
  w.Rest();
  w.Tap("StarUpBtn");
  engine::wallClock().SetOffset(engine::TimeSpan::Days(1));
  w.world.Run(2);
  EXPECT_FALSE(w.Sees("StarMoreBtn"));
}

// Whose road's level of the same number was won long ago.
TEST(StarUp, ATrailCountsItsOwnStars) {
  for (const int stars : {0, 1, 3}) {
    Winner w(52, 0);
    w.player.SaveLevelStatistics(15, 1, 1, true);
    w.settings.UpdateSystemOpen(R"({"starup": {"level": 1, "end": "2099/01/01", "duration": 1}})");
    const auto trail = w.player.HardLevelDict.at(1);
    trail->star = {stars, 0, 0};
    ChooseLevel({.kind = LevelKind::Hard, .number = 15, .name = "1-1", .chapter = trail});
    engine::scenes().Load("PlayNew");
    w.world.Run(0.2);
    EXPECT_EQ(w.Sees("StarPic"), stars == 1);
    w.EndWon(2);
    EXPECT_EQ(trail->star[0], stars == 0 ? 1 : stars == 1 ? 2 : 3);
  }
}
