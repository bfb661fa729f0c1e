#include <gtest/gtest.h>

#include <string_view>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "obstacles/Block.h"
#include "obstacles/floor/Regrowth.h"
#include "play/GameManager.h"

namespace {

TEST(Flight, ACounterFallsWhenItsTokenLands) {
  engine::World world{{.templates = AddRooms}};
  LevelFactory::CurrentLevel = 8;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  Header& bar = *Header::current;
  bar.ShowTargetFun();
  world.Run(1);
  Level& level = *GameManager::current->level;
  ASSERT_EQ(bar.blocksCounter->Count, 34);

  level.GetBlockAtLocation(0, 0)->OnHit({.powerup = 1, .DirectDestruction = true});
  world.Run(0.5);
  EXPECT_EQ(bar.GetTragetNumByname("Crate"), 33);
  EXPECT_EQ(bar.blocksCounter->Count, 34);
  EXPECT_EQ(bar.blocksCounter->onTheWay, 1);
  world.Run(1.5);
  EXPECT_EQ(bar.blocksCounter->Count, 33);
}

TEST(Flight, AFruitIsSeenUntilItsCounterFalls) {
  engine::World world{{.templates = AddRooms}};
  LevelFactory::CurrentLevel = 16;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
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
TEST(Flight, ARecountKnowsWhatIsOnItsWay) {
  engine::World world{{.templates = AddRooms}};
  LevelFactory::CurrentLevel = 1;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->level; }));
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
TEST(Flight, LeavesThatAreAboutToGrowKeepTheirCounterOpen) {
  engine::World world{{.templates = AddRooms}};
  LevelFactory::CurrentLevel = 1;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current && GameManager::current->level; }));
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

// Whatever an objective is called, its token has a picture and moves on the board before it sets off.
TEST(Flight, TokensKnowTheirObjectives) {
  engine::World world{{.templates = AddRooms}};
  LevelFactory::CurrentLevel = 1;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil([] { return PoolManager::current != nullptr; }));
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
