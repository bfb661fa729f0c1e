#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/ObstacleBuilder.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/LockTips.h"
#include "hud/entry/JewelForwardUseControl.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

class Boosters : public testing::Test {
 protected:
  void Play(int number) {
    GameData::instance()->openedLevel = number;
    LevelFactory::CurrentLevel = number;
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  }

  engine::World world{{.seed = 4, .templates = AddRooms}};
};

TEST_F(Boosters, OpenOneByOne) {
  GameData::instance()->SaveSingleBreaker(2);
  GameData::instance()->SaveRowBreaker(0);
  Play(14);
  const Header& bar = *Header::current;
  for (int slot = 0; slot < Header::kBoosters; ++slot)
    EXPECT_EQ(bar.BoosterLocks.at(slot)->ActiveSelf(), slot > 1) << slot;
  EXPECT_EQ(bar.singleAmount->text, "2");
  EXPECT_FALSE(bar.BoosterAdd[0]->ActiveSelf());
  EXPECT_TRUE(bar.BoosterAdd[1]->ActiveSelf());
  EXPECT_FALSE(bar.BoosterAdd[2]->ActiveSelf());

  LockTips& tips = *bar.DownView->Get<LockTips>();
  EXPECT_TRUE(engine::Hand().Tap("LockBg3"));
  EXPECT_EQ(tips.TipsShow, 2);
  tips.ShowTips(3);  // the other one closes meanwhile
  world.Run(0.5);
  EXPECT_EQ(tips.TipsShow, 3);
  tips.ShowTips(3);
  world.Run(0.5);
  EXPECT_EQ(tips.TipsShow, -1);
  EXPECT_FALSE(tips.TipsObj);
  tips.ShowTips(3);
  engine::Hand().Back();
  world.Run(0.5);
  EXPECT_FALSE(tips.TipsObj) << "it would shine in front of the pause";
}

TEST_F(Boosters, AHammerThatCanHarmNothingIsKept) {
  GameData::instance()->SaveSingleBreaker(2);
  Play(20);
  GameManager& game = *GameManager::current;
  const Ref<Jewel> piece = game.level->GetRandomNonePowerUpJewel();
  for (bool Jewel::* kind : {&Jewel::IsFruit, &Jewel::IsPowerHit}) {
    piece.get()->*kind = true;
    game.processBooster(piece, "Lightening");
    piece.get()->*kind = false;
  }
  EXPECT_EQ(GameData::instance()->singleBreaker, 2);
  game.processBooster(piece, "Lightening");
  EXPECT_EQ(GameData::instance()->singleBreaker, 1);
}

TEST_F(Boosters, AShuffleThatWouldChangeNothingIsKept) {
  GameData::instance()->SaveRainbowBreaker(2);
  Play(30);
  GameManager& game = *GameManager::current;
  for (const bool stays : {true, false}) {
    for (int cell = 0; cell < game.level->Columns * game.level->Rows; ++cell) {
      if (const Ref<Jewel> piece =
              game.level->GetJewel(cell % game.level->Columns, cell / game.level->Columns))
        piece->IsFruit = stays;
    }
    Header::current->ActivateBooster("Storm");
    EXPECT_EQ(GameData::instance()->GetRainbowBreaker(), stays ? 2 : 1);
    EXPECT_EQ(game.UseItemNum[3], stays ? 0 : 1);
  }
}

TEST_F(Boosters, AreArmedAndSpent) {
  GameData& player = *GameData::instance();
  player.SaveSingleBreaker(2);
  player.SaveFiveMoves(2);
  Play(20);
  Header& bar = *Header::current;
  GameManager& game = *GameManager::current;
  world.Run(1);  // the bar hears taps once the board rests
  EXPECT_TRUE(engine::Hand().Tap("Lightening"));
  EXPECT_TRUE(bar.MaskBgObj->ActiveSelf());
  bar.ActivateBooster("Lightening");
  EXPECT_EQ(bar.ActiveBooster, "");
  EXPECT_FALSE(bar.MaskBgObj->ActiveSelf());

  bar.ActivateBooster("Lightening");
  game.processBooster(0, 0, bar.ActiveBooster);
  EXPECT_EQ(bar.ActiveBooster, "");
  EXPECT_EQ(player.GetSingleBreaker(), 1);
  EXPECT_EQ(bar.singleAmount->text, "1");

  bar.ActivateBooster("FiveMoves");  // locked at this level
  EXPECT_EQ(player.GetFiveMoves(), 2);
  bar.BoosterLocks[4]->SetActive(false);
  const int moves = HeaderMoves::current->GetMovesLeft();
  bar.ActivateBooster("FiveMoves");
  bar.ActivateBooster("FiveMoves");  // the second tap comes too soon
  EXPECT_TRUE(world.RunUntil([moves] { return HeaderMoves::current->GetMovesLeft() > moves; }, 5));
  EXPECT_FALSE(SceneObject::FindFirst<JewelForwardUseControl>()) << "they count before they have arrived";
  world.Run(2);
  EXPECT_EQ(player.GetFiveMoves(), 1);
  EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), moves + 5);
  EXPECT_EQ(game.GameMode, GameModes::Play);
}

TEST_F(Boosters, ThatMakeASpecialAreSpentOnAJewelAndKeptOnASpecial) {
  GameData& player = *GameData::instance();
  player.SaveRowBreaker(2);
  player.SaveColumnBreaker(2);
  Play(26);
  GameManager& game = *GameManager::current;
  const struct {
    const char* name;
    int makes;
    int (GameData::*left)();
  } kBoosters[] = {{"SilverBooster", Jewel::kLine, &GameData::GetRowBreaker},
                   {"GoldBooster", Jewel::kBomb, &GameData::GetColumnBreaker}};
  for (const auto& booster : kBoosters) {
    const Ref<Jewel> piece = game.level->GetRandomNonePowerUpJewel();
    for (int use = 0; use < 2; ++use) {
      Header::current->ActivateBooster(booster.name);
      game.processBooster(piece, booster.name);
      EXPECT_EQ(piece->PowerUp, booster.makes);
      EXPECT_EQ((player.*booster.left)(), 1) << booster.name;
    }
  }
}

// It beckons with jewels to be swapped, and a touch on one would smash it.
TEST_F(Boosters, AreAimedWithoutAHint) {
  GameData::instance()->SaveSingleBreaker(1);
  Configure::instance()->hint_tips = 1;
  Play(20);
  const auto beckons = [] { return GameManager::current->HintHandObj->ActiveInScene(); };
  EXPECT_TRUE(world.RunUntil(beckons, 8));
  EXPECT_TRUE(engine::Hand().Tap("Lightening"));
  world.Step();
  EXPECT_FALSE(world.RunUntil(beckons, 8));
  engine::Hand().Back();
  EXPECT_TRUE(world.RunUntil(beckons, 8));
}

}  // namespace
