#include <gtest/gtest.h>

#include "engine/World.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

TEST(State, LivesAsLongAsItsWorld) {
  for (int run = 0; run < 2; ++run) {
    engine::World world({.templates = AddStateTemplates});
    EXPECT_FALSE(GameData::current);
    EXPECT_EQ(GameData::instance()->openedLevel, 1);
    EXPECT_EQ(GameData::instance(), GameData::instance());
    EXPECT_EQ(Configure::instance()->maxLevel, 4100);
    GameData::instance()->openedLevel = 7;
    world.Quit();
  }
}
