#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

class Pause : public testing::Test {
 protected:
  Pause() {
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  }
  static GameModes Mode() { return GameManager::current->GameMode; }
  bool IsOpen() {
    world.Run(0.6);
    return static_cast<bool>(SceneObject::Find("pause(Clone)"));
  }
  static void PressGear() { Header::current->ShowPauseMenu(); }

  engine::World world{{.seed = 3, .templates = AddRooms}};
  engine::Hand hand;
};

TEST_F(Pause, EveryWayInHasEveryWayOut) {
  const std::function<void()> gear = PressGear;
  const std::function<void()> twice = [&] {
    PressGear();
    world.Run(0.1);
    PressGear();
  };
  const std::function<void()> back = [&] { hand.Back(); };
  const std::function<void()> button = [&] { hand.Tap("PlayBtn"); };
  for (const auto& in : {gear, twice, back}) {
    for (const auto& out : {gear, twice, back, button}) {
      in();
      EXPECT_TRUE(IsOpen());
      EXPECT_EQ(Mode(), GameModes::Paused);
      out();
      EXPECT_FALSE(IsOpen());
      EXPECT_EQ(Mode(), GameModes::Play);
    }
  }
}

// The developers' panel lets the level go on.
TEST_F(Pause, TheGearHearsNoTapOnAWindowInFrontOfIt) {
  const engine::Vec2 gear = engine::SceneToPixels().Apply(SceneObject::Find("Pause")->Position()).xy();
  Configure::instance()->versionDebug = Configure::debug_marker;
  Header::current->OpenGM();
  world.Run(0.5);
  hand.TapPixel(gear);
  EXPECT_FALSE(IsOpen());
  hand.Back();
  world.Run(0.5);
  hand.TapPixel(gear);
  EXPECT_TRUE(IsOpen());
}

// At no moment does a pause swallow the end of the level.
TEST_F(Pause, AfterTheLastMoveThePlayerIsStillAskedToGoOn) {
  int pauses = 0;
  for (const double moment : {0.0, 0.2, 0.5, 0.9, 1.4, 2.0}) {
    SCOPED_TRACE(moment);
    engine::scenes().Load("PlayNew");
    world.Run(0.1);
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && Mode() == GameModes::Play; }));
    HeaderMoves::current->SetMoves(1, 0, false);
    const Match move = GameManager::current->level->GetHintList();
    GameManager::current->SwipeJewels(move.jewels[0], move.jewels[1]);
    world.Run(moment);
    PressGear();
    if (IsOpen()) {
      ++pauses;
      world.Run(4);
      EXPECT_FALSE(SceneObject::Find("LoadingBoard(Clone)"));
      EXPECT_EQ(Mode(), GameModes::Paused);
      PressGear();
    }
    EXPECT_TRUE(
        world.RunUntil([] { return static_cast<bool>(SceneObject::Find("LoadingBoard(Clone)")); }, 20));
    const Level& level = *GameManager::current->level;
    for (int column = 0; column < level.Columns; ++column)
      EXPECT_FALSE(level.IsCellEmpty(column, level.Rows - 1)) << "what still falls may win the level";
    EXPECT_FALSE(IsOpen());
  }
  EXPECT_GE(pauses, 3);
}

TEST_F(Pause, WhoQuitsIsAskedOnceWhereMoreThanALifeIsLost) {
  GameData::instance()->SaveWinbuffCoin(2);
  PressGear();
  ASSERT_TRUE(IsOpen());
  const Ref<engine::Text> words = SceneObject::Find("AtStake")->Child("Info")->Get<engine::Text>();
  const std::string told = words->text;
  hand.Tap("QuitBtn");
  world.Run(0.3);
  hand.Tap("QuitBtn");
  EXPECT_TRUE(IsOpen()) << "a double click has read no question";
  EXPECT_EQ(Mode(), GameModes::Paused);
  EXPECT_NE(words->text, told);
  hand.Tap("QuitBtn");
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(Mode(), GameModes::Quit);
  EXPECT_TRUE(SceneObject::Find("ObjectivesNew(Clone)"));
}

TEST_F(Pause, TheLifeIsNamedWhereLeavingCostsIt) {
  const int lives = Configure::instance()->life;
  for (const bool unlimited : {true, false}) {
    engine::store().SetFloat(Configure::stringTimerInfinite, unlimited ? 60 : 0);
    ASSERT_TRUE(Lives::PayForLevel());
    PressGear();
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(SceneObject::Find("Life") != nullptr, !unlimited);
    if (unlimited) hand.Back();
    EXPECT_EQ(IsOpen(), !unlimited);
  }
  hand.Tap("QuitBtn");
  EXPECT_FALSE(IsOpen()) << "a life alone is no second question";
  EXPECT_EQ(SceneObject::Find("LivesLeft")->Child("Count")->Get<engine::Text>()->text,
            std::to_string(lives - 1));
}

}  // namespace
