#include <fmt/format.h>

#include "../map/Traveller.h"
#include "Customer.h"
#include "engine/World.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "shop/lives/Life.h"
#include "shop/lives/Lives.h"

namespace {

using engine::TimeSpan;
using EnumAll::ITEM_ID;

void Spend(int lives) { GameData::instance()->ItemsUpdate(ITEM_ID::Life, EnumAll::OutputType::none, -lives); }

// One life is left, the next comes in 30 minutes, and lives are unlimited for an hour. It is ten to midnight.
TEST(Lives, AJumpOfTheClockCountsOnceAndAJumpBackTakesNothing) {
  constexpr double kAges = 7900 * 365 * 86400.0;
  const struct {
    std::vector<double> jumps;
    int life;
    float timer, unlimited;
  } kCases[] = {{{900}, 1, 900, 2700},          {{900, 10}, 1, 890, 2690},
                {{1800}, 2, 1800, 1800},        {{5000}, 3, 400, 0},
                {{-86400}, 1, 1800, 3600},      {{-86400, 600}, 1, 1200, 3000},
                {{2000, -2000}, 2, 1600, 3600}, {{kAges}, 5, 0, 0},
                {{kAges, -kAges}, 5, 0, 3600}};
  for (const auto& it : kCases) {
    for (const std::string_view where : {"without a bar", "with the bar", "hidden", "closed"}) {
      const engine::PrivateFolder folder;
      std::optional<Customer> game(std::in_place, folder.Path());
      Spend(4);
      Rewards::Grant("11#1", EnumAll::OutputType::none);
      if (where == "with the bar" || where == "hidden") AddLifeBar(*SceneObject::Find("Canvas"), {});
      for (const double jump : it.jumps) {
        const engine::DateTime now = engine::wallClock().Utc().AddSeconds(jump);
        if (where == "closed") game.reset();
        if (where == "closed") game.emplace(folder.Path(), now);
        if (where == "hidden") game->world.Pause();
        engine::wallClock().Fix(now);
        if (where == "hidden") game->world.Resume();
        game->world.Run(3);
      }
      SCOPED_TRACE(fmt::format("{}, {} s, ...", where, it.jumps[0]));
      EXPECT_EQ(game->settings.life, it.life);
      EXPECT_NEAR(game->settings.timer, it.timer, 6);
      EXPECT_NEAR(game->settings.timerInfinite, it.unlimited, 6);
    }
  }
}

void StartLevel(Traveller& traveller) {
  traveller.Arrive();
  ASSERT_TRUE(traveller.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
  traveller.world.Run(0.5);
  EXPECT_TRUE(traveller.hand.Tap("PlayBtn"));
  ASSERT_TRUE(traveller.world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
}

// The level has taken the last life. What a jump brings in it, the map's bar does not bring again.
TEST(Lives, AJumpOfTheClockInALevelCountsOnce) {
  const std::pair<double, int> kJumps[] = {{-86400, 0}, {3700, 2}, {7900 * 365 * 86400.0, 5}};
  for (const auto& [jump, lives] : kJumps) {
    SCOPED_TRACE(jump);
    Traveller traveller(26);
    Spend(4);
    StartLevel(traveller);
    engine::wallClock().Fix(engine::wallClock().Utc().AddSeconds(jump));
    traveller.world.Run(2);
    EXPECT_EQ(traveller.settings.life, lives);
    EXPECT_EQ(GameManager::current->GameMode, GameModes::Play);
    traveller.Arrive();
    traveller.world.Run(2);
    EXPECT_EQ(SceneObject::FindFirst<Life>()->lifeText->text, std::to_string(lives));
  }
}

TEST(Lives, ALevelThatIsNotWonCostsOne) {
  for (const bool wins : {true, false}) {
    Traveller traveller(26);
    StartLevel(traveller);
    EXPECT_EQ(engine::store().GetInt(Configure::stringLife), 4);
    wins ? GameManager::current->GM_PassLevel() : GameManager::current->GM_FailLevel();
    traveller.world.RunUntil([] { return IsOpen("LevelEndWindow") || IsOpen("LoadingBoard"); }, 90);
    traveller.world.Run(3);
    EXPECT_EQ(engine::store().GetInt(Configure::stringLife), wins ? 5 : 4);
  }
}

TEST(Lives, WhatWasNotTakenIsNotGivenBack) {
  const std::function<void(Customer&)> kFree[] = {
      [](Customer&) { Rewards::Grant("13#5", EnumAll::OutputType::none); },
      [](Customer& game) { game.player.LeveType = 3; },
      [](Customer& game) { game.settings.AutoRunLevel = true; }};
  for (const auto& makeFree : kFree) {
    Customer game;
    Spend(5);
    EXPECT_FALSE(Lives::PayForLevel());
    makeFree(game);
    EXPECT_TRUE(Lives::PayForLevel());
    Lives::LevelWon();
    EXPECT_EQ(game.settings.life, 0);
  }
}

TEST(Lives, ComeBackAsFastAsDesignersSay) {
  Customer game;
  Spend(2);  // a save from before may have a longer timer
  game.settings.lifeRecoveryMinute = 10;
  engine::wallClock().Fix(engine::wallClock().Utc().AddSeconds(650));
  game.world.Run(2);
  EXPECT_EQ(game.settings.life, 4);
}

TEST(Lives, AStoredCountIsRepairedBelowAndKeptAbove) {
  for (const auto& [stored, read] : {std::pair{-3, 5}, {40, 40}}) {
    engine::World world({.templates = AddRooms});
    engine::store().SetInt(Configure::stringLife, stored);
    GameData::instance()->CatchUpLives();
    EXPECT_EQ(Configure::instance()->life, read);
  }
}

TEST(Lives, TheBarShowsTheCountdownAndWaitsForALifeInFlight) {
  Customer game;
  const Life& bar = AddLifeBar(*SceneObject::Find("Canvas"), {});
  const auto shown = [&] {
    const engine::DateTime now = engine::wallClock().Utc();
    game.world.Run(0.3);
    engine::wallClock().Fix(now);
    return bar.lifeText->text + " " + (bar.fullText->ActiveSelf() ? "full" : bar.timerText->text);
  };
  EXPECT_EQ(shown(), "5 full");
  Spend(2);
  engine::wallClock().Pass(TimeSpan::Seconds(1));
  EXPECT_EQ(shown(), "3 29:59");
  Goods flying = Rewards::Grant("10#1", EnumAll::OutputType::ad);
  EXPECT_EQ(shown(), "3 29:59");
  flying.clear();
  EXPECT_EQ(shown(), "4 29:59");
  Rewards::Grant("13#90", EnumAll::OutputType::ad);
  EXPECT_EQ(shown(), " 01:30:00");
}

TEST(Lives, ARowOfWinsComesBackFromTheBackground) {
  const engine::PrivateFolder folder;
  {
    Customer game(folder.Path());
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(game.world.RunUntil(LevelLoss::IsStillPossible, 20));
    game.player.SaveWinbuffCoin(4);
    game.world.Pause();
    EXPECT_EQ(engine::store().GetInt(Configure::winbuff_coin), 0);
    game.world.Resume();
    EXPECT_EQ(game.player.winbuffCoin, 4);
  }
  EXPECT_TRUE(Customer(folder.Path(), kEvening.AddDays(4)).settings.returnGiftCanGet);
}

}  // namespace
