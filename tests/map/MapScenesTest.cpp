#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

TEST(MapScenes, LeadToTheLevelAndBack) {
  engine::World world({.templates = AddRooms});
  GameData::instance()->openedLevel = 23;  // it has no board yet
  engine::scenes().Load("LevelMap 1");
  world.Run(0.1);
  int changes = 0;
  engine::scenes().onLoaded.push_back([&changes](const std::string&) { ++changes; });
  EXPECT_TRUE(engine::Hand().Tap("PlayBtn"));
  const Ref<SceneObject> button = SceneObject::Find("PlayBtn");
  for (int i = 0; i < 10; ++i) button->Get<engine::Button>()->onClick.Call("player", "click");
  world.Run(3);
  EXPECT_EQ(engine::scenes().Name(), "PlayNew");
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(LevelFactory::CurrentLevel, 20);
  ASSERT_TRUE(world.RunUntil([] { return GameManager::current->GameMode == GameModes::Play; }));
  EXPECT_TRUE(engine::Hand().Tap("Pause")) << "the curtain still catches fingers";
  world.Run(1);
  EXPECT_TRUE(SceneObject::Find("pause(Clone)"));
  GameManager::current->toMap->SetMapName("LevelMap 1");
  GameManager::current->toMap->PerformTransition();
  world.Run(3);
  EXPECT_EQ(engine::scenes().Name(), "LevelMap 1");
}

}  // namespace
