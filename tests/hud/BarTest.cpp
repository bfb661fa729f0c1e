#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/files/Store.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/bar/HeaderTimer.h"
#include "hud/bar/ObjectiveSlot.h"
#include "hud/bar/StarFlyControl.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "support/Mode.h"
#include "support/WindowSize.h"

namespace {

constexpr int kNumber = 9902;

// A level with a few free cells, in the real scene.
class Bar : public testing::Test {
 protected:
  struct Goals {
    int MaxMoves = 30, TimeLimit = 0;
    int TargetScore = 0, Score2Star = 2000, Score3Star = 3000;
    std::vector<DropLocation> AllDrop{};
  };
  void Play(const Goals& goals) {
    LevelData level;
    level.MaxMoves = goals.MaxMoves;
    level.TimeLimit = goals.TimeLimit;
    level.AllDrop = goals.AllDrop;
    level.TargetScore = goals.TargetScore;
    level.Score2Star = goals.Score2Star;
    level.Score3Star = goals.Score3Star;
    level.LevelNumber = kNumber;
    level.Columns = level.Rows = 7;
    level.Map = level.MapTop = level.MapDown = level.MapPath = Grid<int>(7, 7);
    for (int cell = 0; cell < 49; ++cell) level.Map.Set(cell % 7, cell / 7, 1);
    level.ObstacleName = {"blue", "999"};
    LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [level](int) { return level; }});
    LevelFactory::CurrentLevel = kNumber;
    engine::scenes().Load("PlayNew");
    world.Step();  // the level before this one has gone
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && Game().GameMode == GameModes::Play; }));
  }
  static GameManager& Game() { return *GameManager::current; }

  engine::World world{{.templates = AddRooms}};
};

TEST_F(Bar, CountsPointsUpToThreeStars) {
  Play({.TargetScore = 1000, .Score2Star = 2000, .Score3Star = 3000});
  HeaderScore& bar = *HeaderScore::current;
  const int before = bar.score;
  constexpr struct {
    Points points;
    int combo, brings;
  } kCases[] = {
      {{.addition = 20}, 0, 20},
      {{.addition = 20}, 6, 80},
      {{.addition = 20}, 9, 100},  // never more
      {{.addition = -5}, 0, 10},   // and never less
      {{.addition = 500}, 9, 500},
      {{.addition = 700, .hidden = true}, 9, 700},
      {{.addition = 700, .IsProcessMatchBomb = true}, 0, 0},
  };
  for (const auto& row : kCases) {
    Game().ComboCount = row.combo;
    const int score = bar.score;
    bar.AddScore(row.points);
    EXPECT_EQ(bar.score - score, row.brings) << row.points.addition << " after " << row.combo;
  }
  EXPECT_EQ(bar.score - before, 1410);
  world.Run(2);
  EXPECT_EQ(bar.displayScore, bar.score);
  EXPECT_EQ(bar.ScoreNumber->text.substr(0, 2), "1 ");
  EXPECT_TRUE(bar.Stars[0]->ActiveSelf());
  EXPECT_FALSE(bar.Stars[1]->ActiveSelf());

  for (const auto& [score, share] : {std::pair{500, 0.1f}, {1500, 0.35f}, {2500, 0.69f}, {3500, 1.f}}) {
    bar.UpdateProgressBar(score, {});
    EXPECT_FLOAT_EQ(bar.progress, share);
  }
}

TEST_F(Bar, OneBlowMayLightSeveralStars) {
  Play({.Score2Star = 2000, .Score3Star = 3000});
  HeaderScore& bar = *HeaderScore::current;
  bar.AddScore({.addition = 2500, .hidden = true});
  EXPECT_FALSE(bar.Stars[0]->ActiveSelf());  // it is on its way
  world.Run(1);
  EXPECT_TRUE(bar.Stars[0]->ActiveSelf() && bar.Stars[1]->ActiveSelf());
  EXPECT_FALSE(bar.Stars[2]->ActiveSelf());
  bar.AddScore({.addition = 500});
  EXPECT_TRUE(SceneObject::FindFirst<StarFlyControl>());
  Header::current->SlideOut();
  EXPECT_FALSE(SceneObject::FindFirst<StarFlyControl>()) << "the bar has gone";
}

TEST_F(Bar, EmptyBandsOfTheScoreArePassed) {
  Play({.Score2Star = 0, .Score3Star = 0});
  HeaderScore::current->AddScore({.addition = 50});
  EXPECT_FLOAT_EQ(HeaderScore::current->progress, 1.12f);
  world.Run(1);
  EXPECT_FLOAT_EQ(HeaderScore::current->progess->Value(), 1);
}

// "Clear these", and a 0 below it?
TEST_F(Bar, TheBannerAsksForNoneOfWhatIsYetToCome) {
  for (const auto& [level, slot] : {std::pair{40001, 0}, {901, 1}}) {  // coins, and snow of the snowmen
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    world.Run(0.5);
    ASSERT_TRUE(Header::current->TargetObj->ActiveInScene());
    EXPECT_EQ((*Header::current.*kObjectiveSlots[slot].bannerCounter)->TargetNumber->text, "") << level;
  }
}

TEST_F(Bar, AMoveIsSpent) {
  Play({.MaxMoves = 7});
  HeaderMoves& moves = *HeaderMoves::current;
  moves.OnMove(false);
  EXPECT_EQ(moves.MovesNumber->text, "6");
  EXPECT_FALSE(Game().moveNotEnough->ActiveSelf());
  moves.OnMove(false);
  EXPECT_FALSE(Game().moveNotEnough->ActiveSelf());  // the words over the board say it, and once is enough
  engine::store().SetInt("IsFirstUseFive", 1);
  moves.SetMoves(6, 0, false);
  moves.OnMove(false);
  EXPECT_TRUE(Game().moveNotEnough->ActiveSelf());
  for (int i = 0; i < 7; ++i) moves.OnMove(false);
  EXPECT_EQ(moves.GetMovesLeft(), 0);
  EXPECT_EQ(Game().UseStepNum, 10);
}

// Two neighbours that match nothing change places, or the first is tapped.
TEST_F(Bar, EveryMoveCostsOneAndASwapThatSlidesBackNone) {
  constexpr struct {
    const char* what;
    int piece, neighbor, cost;
    bool isTap = false;
  } kCases[] = {
      {"a swap that slides back", Jewel::kPlain, Jewel::kPlain, 0},
      {"a special goes off where it comes to", Jewel::kLine, Jewel::kPlain, 1},
      {"two lines", Jewel::kLine, Jewel::kLine, 1},
      {"two bombs", Jewel::kBomb, Jewel::kBomb, 1},
      {"a line and a bomb", Jewel::kLine, Jewel::kBomb, 1},
      {"an orb and a jewel", Jewel::kOrb, Jewel::kPlain, 1},
      {"an orb and a bomb", Jewel::kOrb, Jewel::kBomb, 1},
      {"two orbs", Jewel::kOrb, Jewel::kOrb, 1},
      {"a tap on a special", Jewel::kBomb, Jewel::kPlain, 1, true},
      {"a tap on a jewel", Jewel::kPlain, Jewel::kPlain, 0, true},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.what);
    Play({.MaxMoves = 9});
    ASSERT_TRUE(world.RunUntil([] { return Game().TakesGestures(); }));
    const Level& level = *Game().level;
    int left = 0;
    while (level.checkPossibleMoveByTwoJewel(level.GetJewel(left, 3), level.GetJewel(left + 1, 3))) ++left;
    const auto change = [&](int column, int power) {
      if (power != Jewel::kPlain) level.GetJewel(column, 3)->SetPowerUp({.powerup = power});
    };
    change(left, row.piece);
    change(left + 1, row.neighbor);
    world.Run(1);
    if (row.isTap) {
      engine::Hand().TapCell(left, 3);
    } else {
      Game().SwipeJewels(level.GetJewel(left, 3), level.GetJewel(left + 1, 3));
    }
    world.Run(1);
    EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 9 - row.cost);
  }
}

// While moves are counted up the board waits, and then does what it did before.
TEST_F(Bar, AddedMovesHoldTheLevel) {
  constexpr struct {
    GameModes before, meanwhile, after;
  } kCases[] = {
      {GameModes::Play, GameModes::Paused, GameModes::Play},
      {GameModes::Spawn, GameModes::Paused, GameModes::Spawn},
      {GameModes::Play, GameModes::LevelCleared, GameModes::LevelCleared},
  };
  Play({.MaxMoves = 10});
  for (const auto& row : kCases) {
    AnyMode::Set(row.before);
    HeaderMoves::current->SetMoves(4, 3, true);
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
    EXPECT_TRUE(Configure::instance()->IsAddMoving);
    world.Run(1);
    AnyMode::Set(row.meanwhile);
    world.Run(2);
    EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 7);
    EXPECT_EQ(Game().GameMode, row.after);
    EXPECT_FALSE(Configure::instance()->IsAddMoving);
  }
}

// One lies there from the beginning, and of the new ones every third, twice.
TEST_F(Bar, PiecesBringMoves) {
  Play({.MaxMoves = 20, .AllDrop = {{.column = 3, .row = 3, .dropName = "TimeBonus"}}});
  Level& level = *Game().level;
  level.TimeBonusInterval = level.TimeBonusLeft = level.TimeBonusType = 3;
  level.TimeBonusMax = 2;
  for (int column = 0; column < 7; ++column) level.GetJewel(column, 0)->OnHit({});
  for (int turn = 0; turn < 4; ++turn) {
    world.Run(3);
    for (const Ref<Jewel>& piece : std::vector(PoolManager::current->GetJewels())) {
      if (piece && piece->IsActive && piece->TimeBonus) piece->OnHit({});
    }
  }
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 20 + 5 + 2 * 3);
  EXPECT_EQ(HeaderMoves::current->MovesNumber->text, "31");
}

// An armed booster dims all but the board; its neighbours can still be chosen.
TEST_F(Bar, TapsReachWhatTheyAimAt) {
  Play({});
  const auto tapped = [](engine::Vec3 place) {
    const Ref<engine::Collider> collider = engine::Collider::At(place.xy());
    return collider ? collider->Object().Name() : "";
  };
  const engine::Vec3 bar = Header::current->LevelNumberObj->Position();
  EXPECT_NE(tapped(bar), "MaskBg");
  Header::current->MaskBgObj->SetActive(true);
  EXPECT_EQ(tapped(bar), "MaskBg");
  EXPECT_NE(tapped({3, 3}), "MaskBg");
  ResizeWindow(1920, 1080);
  world.Step();
  for (const engine::Vec3 beside : {engine::Vec3{-3, 3}, {12, 3}, {-3, 8}})
    EXPECT_EQ(tapped(beside), "MaskBg");
  EXPECT_NE(tapped({0, 3}), "MaskBg");
  for (const char* name : {"Lightening", "SilverBooster", "GoldBooster", "Storm", "FiveMoves", "Pause"})
    EXPECT_EQ(tapped(SceneObject::Find(name)->Position()), name);

  EXPECT_TRUE(engine::Hand().Tap("Star2bg"));
  EXPECT_TRUE(HeaderScore::current->ScoreObj2->ActiveInScene());
  EXPECT_TRUE(engine::Hand().Tap("Star3bg"));
  EXPECT_FALSE(HeaderScore::current->ScoreObj2->ActiveInScene());
  EXPECT_TRUE(HeaderScore::current->ScoreObj3->ActiveInScene());
  world.Run(2);
  EXPECT_FALSE(HeaderScore::current->ScoreObj3->ActiveInScene());
}

TEST_F(Bar, SecondsReplaceMoves) {
  Play({.MaxMoves = 0, .TimeLimit = 700});
  EXPECT_FALSE(Game().HeaderMovesObj->ActiveSelf());
  HeaderTimer& timer = *HeaderTimer::current;
  EXPECT_EQ(timer.TimerNumber->text, "9:59");
  EXPECT_EQ(timer._anim->Speed(), 0);
  timer.SetTime(90.5f);
  world.Run(0.1);
  EXPECT_EQ(timer.TimerNumber->text, "1:30");
  EXPECT_EQ(timer._anim->Speed(), 1);
  AnyMode::Set(GameModes::Paused);
  world.Run(5);
  EXPECT_EQ(timer.GetSecondsLeft(), 90);
}

TEST_F(Bar, EveryTwoSecondsThatAreLeftBecomeABomb) {
  Play({.MaxMoves = 0, .TimeLimit = 60});
  HeaderTimer::current->SetTime(6.5f);
  Game().GM_PassLevel();
  std::ptrdiff_t bombs = 0;
  ASSERT_TRUE(world.RunUntil([&] {
    const auto isBomb = [](const Ref<Jewel>& piece) {
      return piece && piece->IsActive && piece->PowerUp == Jewel::kBomb;
    };
    bombs = std::max(bombs, std::ranges::count_if(PoolManager::current->GetJewels(), isBomb));
    return Game().GameMode == GameModes::ShowTime;
  }));
  EXPECT_EQ(bombs, 3);
  EXPECT_EQ(HeaderTimer::current->GetSecondsLeft(), 0);
}

TEST_F(Bar, TheDragonFeelsWithThePlayer) {
  Play({.MaxMoves = 8});
  const Ref<Animator> dragon = SceneObject::Find("Mascot")->Get<Animator>();
  using enum DragonAniControl::DragonAni;
  const auto show = [&](DragonAniControl::DragonAni mood, double seconds) {
    DragonAniControl::Ask(mood);
    world.Run(seconds);
    return dragon->State();
  };
  EXPECT_EQ(show(Praise, 0.2), "D_Praise");
  EXPECT_EQ(show(StapeLess, 0.2), "D_StapeLess");
  EXPECT_EQ(show(StapeLess, 1), "D_StapeLess_Loop");
  EXPECT_EQ(show(StapeLess, 0.2), "D_StapeLess_Loop");
  EXPECT_EQ(show(Praise, 2), "D_StapeLess_Loop") << "there are still few moves";
  EXPECT_EQ(show(Win, 0.2), "D_Win");
  EXPECT_EQ(show(Praise, 2), "D_Idle1") << "a won level is nothing to fret about";
  EXPECT_EQ(show(Idle1, 0.2), "D_Idle1");
  EXPECT_EQ(show(Praise, 2), "D_Idle1");
  world.Run(12);
  EXPECT_EQ(dragon->State(), "D_Idle2");
  HeaderMoves::current->SetMoves(7, 0, false);
  world.Run(1);
  EXPECT_EQ(dragon->State(), "D_Idle1") << "a move wakes it";
  EXPECT_EQ(show(Failloop, 0.2), "D_failloop");
}

}  // namespace
