#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/entry/BeginItemWinControl.h"
#include "hud/entry/WinBuffItemWinControl.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "support/Mode.h"

using EnumAll::ITEM_ID;

namespace {

class Delivery : public testing::Test {
 protected:
  Delivery() {
    LevelFactory::CurrentLevel = 3;
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Game().GameMode == GameModes::Play; }));
    _before = Specials();
    jewels = Game().level->GetRandomNonePowerUpJewelList(4);
  }
  static GameManager& Game() { return *GameManager::current; }
  static int Specials(int atLeast = Jewel::kLine) {
    int count = 0;
    for (int cell = 0; cell < Game().level->Rows * Game().level->Columns; ++cell) {
      const Ref<Jewel> jewel =
          Game().level->GetJewel(cell % Game().level->Columns, cell / Game().level->Columns);
      if (jewel && jewel->PowerUp >= atLeast) ++count;
    }
    return count;
  }

  int Made() const { return Specials() - _before; }

  engine::World world{{.seed = 3, .templates = AddRooms}};
  std::vector<Ref<Jewel>> jewels;

 private:
  int _before = 0;
};

// A level waits for it, so it goes whatever it was given.
TEST_F(Delivery, TheTrayAlwaysCloses) {
  struct Row {
    std::string what;
    std::vector<ITEM_ID> items;
    std::vector<JewelChange> changes;
    double seconds;
  };
  const Row kCases[] = {
      {"a line for a jewel", {ITEM_ID::Item7}, {{.jewel = jewels[0], .Power = 1}}, 3.5},
      {"moves alone", {ITEM_ID::Item5}, {}, 3.5},
      {"an orb without a jewel", {ITEM_ID::Item9}, {{.Power = 3}}, 0.5},
      {"a record of another token", {ITEM_ID::Item7}, {{.jewel = jewels[0], .Power = 1, .Index = 7}}, 0.5},
      {"nothing that can be delivered", {ITEM_ID::Gold}, {}, 0.5},
  };
  for (const Row& row : kCases) {
    SCOPED_TRACE(row.what);
    for (const ITEM_ID item : row.items)
      Game().OpenBeginItemWin(item, 0, row.changes.empty() ? JewelChange{} : row.changes[0]);
    ASSERT_TRUE(Game().BeginItemWinObject);
    const Ref<BeginItemWinControl> window = Game().BeginItemWinObject->Get<BeginItemWinControl>();
    window->Start(window->PlayAction(row.changes), "PlayAction");
    world.Run(row.seconds);
    EXPECT_FALSE(Game().BeginItemWinObject);
    EXPECT_EQ(Made(), 0);  // made by whoever listed them
  }
}

TEST_F(Delivery, WhatGoingOnBringsChangesTheBoard) {
  AnyMode::Set(GameModes::Paused);
  Game().BuyMoveShowItem("4#2:1#1:6#1:8#1");
  world.Run(2.5);
  EXPECT_EQ(Made(), 0);
  world.Run(1.5);
  EXPECT_EQ(Made(), 5);
  EXPECT_EQ(Specials(Jewel::kOrb), 1);
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 10);
  EXPECT_EQ(Game().GameMode, GameModes::Play);
}

TEST_F(Delivery, EachGiftOfTheBoxReachesItsJewel) {
  const std::vector<JewelChange> changes = {{.jewel = jewels[0], .Power = 1, .Horizontal = true, .Index = 2},
                                            {.jewel = jewels[1], .Power = 1, .Index = 3},
                                            {.jewel = jewels[2], .Power = 2, .Index = 4},
                                            {.jewel = jewels[3], .Power = 3, .Index = 5}};
  const ITEM_ID items[] = {ITEM_ID::Item2, ITEM_ID::Item2, ITEM_ID::Item3};  // the last one has no token
  for (int i = 0; i < 3; ++i) Game().OpenWinBuffWin(items[i], changes[i].Index, changes[i]);
  const Ref<WinBuffItemWinControl> window = Game().WinBuffItemWinObject->Get<WinBuffItemWinControl>();
  Game().WinBuffGiftClose = false;
  Game().Start(window->PlayAction(changes), "PlayAction");
  world.Run(2);
  EXPECT_EQ(Made(), 0);
  ASSERT_TRUE(world.RunUntil([] { return Game().WinBuffGiftClose; }));
  EXPECT_EQ(Made(), 4);
  world.Run(2);
  EXPECT_FALSE(Game().WinBuffItemWinObject);
}

TEST_F(Delivery, TheBoxDoesNotBlinkAsItOpens) {
  const JewelChange change{.jewel = jewels[0], .Power = 1, .Index = 2};
  Game().OpenWinBuffWin(ITEM_ID::Item2, change.Index, change);
  const Ref<WinBuffItemWinControl> window = Game().WinBuffItemWinObject->Get<WinBuffItemWinControl>();
  Game().Start(window->PlayAction({change}), "PlayAction");
  const Ref<engine::Animator> box = window->WinBuffEffect->Get<engine::Animator>();
  engine::Renderer renderer;
  const auto front = [&renderer] { return renderer.Draw().Row(640)[200]; };
  world.Run(0.8);
  const std::uint32_t closed = front();
  ASSERT_TRUE(world.RunUntil([&] { return box->IsPlaying("Lidless"); }));
  EXPECT_EQ(front(), closed);
}

}  // namespace
