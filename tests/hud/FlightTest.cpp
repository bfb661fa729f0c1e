#include <gtest/gtest.h>

#include <string_view>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "obstacles/Block.h"
#include "obstacles/floor/Regrowth.h"
#include "obstacles/groups/Puzzle.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// A level of the road in the real scene.
class Flight : public testing::Test {
 protected:
  void Enter(int level) {
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->level; }));
  }
  void Play(int level) {
    Enter(level);
    ASSERT_TRUE(world.RunUntil([] { return GameManager::current->GameMode == GameModes::Play; }));
  }

  engine::World world{{.templates = AddRooms}};
};

TEST_F(Flight, ACounterFallsWhenItsTokenLands) {
  Play(8);
  Header& bar = *Header::current;
  bar.ShowTargetFun();
  world.Run(1);
  Level& level = *GameManager::current->level;
  ASSERT_EQ(bar.blocksCounter->Count, 34);

  level.GetBlockAtLocation(0, 0)->OnHit({.powerup = Hit::kLine, .DirectDestruction = true});
  world.Run(0.5);
  EXPECT_EQ(bar.GetTragetNumByname("Crate"), 33);
  EXPECT_EQ(bar.blocksCounter->Count, 34);
  EXPECT_EQ(bar.blocksCounter->onTheWay, 1);
  world.Run(1.5);
  EXPECT_EQ(bar.blocksCounter->Count, 33);
}

TEST_F(Flight, ASolvedTileOfAPictureIsCounted) {
  Play(402);
  const FruitCounter& tiles = *Header::current->puzzleCounter;
  const int before = tiles.Count;
  SceneObject::FindFirst<Puzzle>()->OnHit({.powerup = Hit::kForced});
  world.Run(3);
  EXPECT_EQ(tiles.Count, before - 1);
}

TEST_F(Flight, AFruitIsSeenUntilItsCounterFalls) {
  Play(16);
  Header& bar = *Header::current;
  const std::string before(bar.bananaCounter->TargetNumber->text);
  bar.OnBananaDrop(GameManager::current->Object());
  world.Run(0.1);
  const Ref<SceneObject> token = SceneObject::Find("FlyTarget2Effect(Clone)");
  ASSERT_TRUE(token);
  ASSERT_TRUE(world.RunUntil([&] { return !token->ActiveInScene(); }, 5));
  world.Run(0.2);
  EXPECT_NE(bar.bananaCounter->TargetNumber->text, before);
}

// Leaves that are torn in the frame in which more grow are not taken off twice.
TEST_F(Flight, ARecountKnowsWhatIsOnItsWay) {
  Enter(1);
  GameManager& game = *GameManager::current;
  game.level->ObstacleName = {"Leaves", "2"};
  game.level->SetObjectives();
  world.Run(5);

  ReportCleared(game.Object(), "Leaves");
  Recount("Leaves", 1);
  EXPECT_EQ(Header::current->blocksCounter->Count, 2);
  world.Run(2);
  EXPECT_EQ(game.level->Left("Leaves"), 1);
  EXPECT_EQ(Header::current->blocksCounter->Count, 1);
}

// The last lawn bursts together with the last leaf: the tick came, and went half a second later.
TEST_F(Flight, LeavesThatAreAboutToGrowKeepTheirCounterOpen) {
  Enter(1);
  GameManager& game = *GameManager::current;
  game.level->ObstacleName = {"Leaves", "1"};
  game.level->SetObjectives();
  world.Run(5);

  CreateObstacle("Lawn", 0, 0, 3);
  ReportCleared(game.Object(), "Leaves");
  const FruitCounter& leaves = *Header::current->blocksCounter;
  ASSERT_TRUE(world.RunUntil([&] { return leaves.Count == 0; }, 2.5));
  EXPECT_FALSE(leaves.TargetOk->ActiveSelf());
}

TEST_F(Flight, LeavesThatSpreadAreTickedOnceTheyAreEverywhere) {
  Enter(1);
  FruitCounter& leaves = *Header::current->blocksCounter;
  leaves.SetObstacleName("LeavesSpread");
  for (const int spread : {9, 10}) {
    GameManager::current->level->LeavesSpreadNum = spread;
    leaves.SetCount(10);
    EXPECT_EQ(leaves.TargetOk->ActiveSelf(), spread == 10);
  }
}

// Whatever an objective is called, its token has a picture and moves on the board before it sets off.
TEST_F(Flight, TokensKnowTheirObjectives) {
  Enter(1);
  for (const std::string_view name :
       {"Crate", "Icicle", "Thicket", "CurFe", "GiftBox", "Tile", "Golf", "Macaron", "Drinks"}) {
    const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect(name);
    ASSERT_TRUE(token) << name;
    FlyTargetControl& control = *token->Get<FlyTargetControl>();
    control.SetTargetPic(name);
    EXPECT_FALSE(control.targetPic->picture.empty()) << name;
    EXPECT_TRUE(control.FlyAni->IsPlaying()) << name;
    token->SetActive(false);
  }
  FlyTargetControl& hat = *PoolManager::current->GetFlyTargetEffect("Helmet")->Get<FlyTargetControl>();
  hat.SetTargetPic("Helmet");
  EXPECT_EQ(hat.targetPic->picture, "ui/objective_helmet") << "one, though the bar shows several";
}

}  // namespace
