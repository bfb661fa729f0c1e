#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/Hand.h"
#include "engine/draw/Renderer.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Store.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "events/collect/Festival.h"
#include "hud/bar/HeaderScore.h"
#include "hud/result/LevelEndWindow.h"
#include "map/hard/HardLevel.h"
#include "play/GameManager.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"
#include "support/Mode.h"

namespace {

// A player in a level. Those before it were won with the given stars.
struct Player {
  Player(int level, int opened, int stars) {
    GameData& player = *GameData::instance();
    player.SaveOpendedLevel(opened);
    for (int passed = 1; passed < opened; ++passed) player.SaveLevelStatistics(passed, 1000, stars, true);
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    world.Run(0.1);
  }

  LevelEndWindow& End(GameModes mode, int score) {
    GameManager& game = *GameManager::current;
    HeaderScore::current->score = score;
    AnyMode::Set(mode);
    game.LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);
    return *game.LevelEndWindowPopup->popup->Get<LevelEndWindow>();
  }
  LevelEndWindow& Win(int score) { return End(GameModes::LevelCleared, score); }

  // What the next start would find if the game were killed now.
  static engine::Store Saved() {
    const std::filesystem::path folder = engine::dataFolder().Root();
    std::filesystem::copy_file(folder / "store", folder / "copy",
                               std::filesystem::copy_options::overwrite_existing);
    return engine::Store(folder / "copy");
  }

  engine::World world{{.templates = AddRooms}};
};

TEST(Result, AWinIsSavedBeforeItIsShown) {
  constexpr struct {
    const char* name;
    int level, opened, oldStars, score;
    int nowOpened, stars, best, coins, hammers, startBoosters;
  } kCases[] = {
      {"one star", 1, 1, 0, 1499, 2, 1, 1499, 0, 0, 0},
      {"two stars", 1, 1, 0, 1500, 2, 2, 1500, 0, 0, 0},
      {"three stars pay", 1, 1, 0, 3000, 2, 3, 3000, 50, 0, 0},
      {"again, and better", 1, 5, 2, 3000, 5, 3, 3000, 50, 0, 0},
      {"again, and as good", 1, 5, 3, 4000, 5, 3, 4000, 0, 0, 0},
      {"again, and worse", 1, 5, 3, 10, 5, 3, 1000, 0, 0, 0},
      {"boosters for the start", 6, 6, 1, 10, 7, 1, 10, 0, 0, 3},
      {"hammers", 7, 7, 1, 10, 8, 1, 10, 0, 3, 0},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.name);
    Player player(row.level, row.opened, row.oldStars);
    const engine::Store before = Player::Saved();
    player.Win(row.score);
    player.world.Step();
    const engine::Store after = Player::Saved();
    const auto gained = [&](std::string_view key) { return after.GetInt(key) - before.GetInt(key); };
    const std::string level = "level" + std::to_string(row.level);
    EXPECT_EQ(after.GetInt("opened_level"), row.nowOpened);
    EXPECT_EQ(after.GetInt(level + "-stars"), row.stars);
    EXPECT_EQ(after.GetInt(level + "-score"), row.best);
    EXPECT_EQ(gained("player_coin"), row.coins);
    EXPECT_EQ(gained("single_breaker"), row.hammers);
    for (const char* booster : {"begin_five_moves", "begin_bomb_breaker", "begin_rainbow"}) {
      EXPECT_EQ(gained(booster), row.startBoosters) << booster;
    }
  }
}

TEST(Result, StarsAndCoinsAreCountedUp) {
  Player player(1, 1, 0);
  const LevelEndWindow& result = player.Win(3210);
  const std::string purse = result.GoldText->text;
  player.world.Run(0.5);
  EXPECT_EQ(result.GoldText->text, purse);
  EXPECT_FALSE(result.CoinNumberText->Object().ActiveInScene()) << "50 would fall to 0 first";
  player.world.Run(4);
  EXPECT_EQ(result.LevelNumber->text, "3 210");
  EXPECT_EQ(result.CoinNumberText->text, "50");
  EXPECT_EQ(result.GoldText->text, std::to_string(GameData::instance()->playerCoin));
  EXPECT_NE(result.GoldText->text, purse);
}

TEST(Result, PopsUpAfterThePiggyBank) {
  Player player(100, 100, 2);
  const SceneObject& panel = player.Win(60000).ShowAnimation->Object();
  player.world.Run(0.1);
  ASSERT_TRUE(SceneObject::Find("GoldenPigEffect(Clone)"));
  Festival::brought = 3;
  ASSERT_TRUE(player.world.RunUntil([&panel] { return panel.ActiveInScene(); }, 10));
  const SceneObject& lanterns = *SceneObject::Find("Lanterns");
  for (const SceneObject* part : {&panel, &lanterns}) EXPECT_LT(part->LocalScale().x, 0.5f) << part->Name();
  player.world.Run(0.5);
  for (const SceneObject* part : {&panel, &lanterns}) EXPECT_EQ(part->LocalScale().x, 1) << part->Name();
}

TEST(Result, TheParcelFadesWithItsCoins) {
  Player player(2, 2, 1);
  player.Win(10);
  const auto faded = [] {
    const Ref<SceneObject> coins = SceneObject::Find("UpNumText(Clone)");
    return coins && !coins->Get<Animator>()->IsPlaying("UpNumText");
  };
  ASSERT_TRUE(player.world.RunUntil(faded));
  engine::Renderer renderer;
  const engine::Pixels frame = renderer.Draw().pixels;
  SceneObject::Find("Parcel")->SetActive(false);
  EXPECT_TRUE(frame == renderer.Draw().pixels);
}

TEST(Result, TheCoinsOfABossFlyOffWhereTheyLie) {
  Player player(50, 50, 2);
  ChooseLevel({.kind = LevelKind::Boss, .number = 50, .bossAward = "9#60:0#1:13#15"});
  const LevelEndWindow& result = player.Win(10);
  ASSERT_TRUE(player.world.RunUntil([] { return SceneObject::Find("GoldFlyEffect(Clone)") != nullptr; }));
  player.world.Run(0.4);
  const auto& cells = result.EvilTips->GetInChildren<RewardRow>()->cells;
  const auto distance = [coin = SceneObject::Find("GoldFlyEffect(Clone)")](const auto& cell) {
    return engine::Distance(coin->Position(), cell->icon->Object().Position());
  };
  EXPECT_LT(distance(cells[0]), distance(cells[1]));
}

// The first levels follow each other; later the way goes over the map.
TEST(Result, OffersCoinsForThreeStarsOnlyWhereTheyArePaid) {
  constexpr int kLast = 9;
  for (const int level : {kLast - 1, kLast}) {
    Player game(level, kLast, 0);
    Configure::instance()->maxLevel = kLast;
    const int coins = GameData::instance()->playerCoin;
    const bool offers = game.Win(999999).Star3Gift->ActiveSelf();
    EXPECT_EQ(offers, level < kLast);
    EXPECT_EQ(GameData::instance()->playerCoin - coins, offers ? 50 : 0);
    EXPECT_EQ(GameData::instance()->PassLevelAddStarNum, offers ? 2 : 3) << "only a passed level has one";
  }
}

TEST(Result, LeadsOn) {
  constexpr struct {
    int level;
    const char* scene;
  } kCases[] = {{4, "PlayNew"}, {5, "LevelMap 1"}};
  for (const auto& row : kCases) {
    Player player(row.level, row.level, 1);
    player.Win(10);
    player.world.Run(1);
    EXPECT_TRUE(engine::Hand().Tap("NextBtn"));
    const auto arrived = [&] { return !SceneObject::Find("LevelEndWindow(Clone)"); };
    EXPECT_TRUE(player.world.RunUntil(arrived));
    EXPECT_EQ(engine::scenes().Name(), row.scene);
    EXPECT_EQ(GameData::instance()->openedLevel, row.level + 1);
  }
}

TEST(Result, ALostLevelIsTriedAgainOrLeft) {
  constexpr struct {
    const char *button, *scene;
  } kCases[] = {{"PlayBtn", "PlayNew"}, {"CloseBtn", "LevelMap 1"}};
  for (const auto& row : kCases) {
    Player player(3, 3, 1);
    player.End(GameModes::OutOfMoves, 500);
    player.world.Run(2);
    EXPECT_TRUE(engine::Hand().Tap("RetryBtn"));
    player.world.Run(1);
    EXPECT_FALSE(SceneObject::Find("LevelEndWindow(Clone)"));
    const Ref<SceneObject> window = SceneObject::Find("ObjectivesNew(Clone)");
    EXPECT_TRUE(engine::Hand().Tap(row.button));
    EXPECT_TRUE(player.world.RunUntil([&] { return !window; }));
    EXPECT_EQ(engine::scenes().Name(), row.scene);
    EXPECT_EQ(LevelFactory::CurrentLevel, 3);
    player.world.Run(0.5);
    if (HeaderScore::current) EXPECT_EQ(HeaderScore::current->score, 0);
  }
}

TEST(Result, AVideoDoublesTheCoinsOnce) {
  Player player(1, 1, 0);
  LevelEndWindow& result = player.Win(3000);
  player.world.Run(1);
  const int coins = GameData::instance()->playerCoin;
  result.GetDoubleByVideo();
  result.GetDoubleByVideo();
  EXPECT_EQ(GameData::instance()->playerCoin, coins + 50);
}

// Better stars pay what they bring more; the last level of a chapter opens its chest once.
TEST(Result, AHardLevelPaysOnlyWhatIsNew) {
  constexpr struct {
    int oldStars, coins;
    bool chest;
  } kCases[] = {{0, 50, true}, {1, 40, false}, {3, 0, false}};
  constexpr int kLadder = 1, kPoints = 7;
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.oldStars);
    Player player(1, 5, 1);
    JsonLoader::instance()->LevelDropList = {{kLadder, 1, "", 1, 0, 0, 0, 100, 0, 0, kPoints, 99}};
    GameData& data = *GameData::instance();
    const auto chapter = data.HardLevelDict.at(static_cast<std::size_t>(data.GetHardLevelShowId().front()));
    chapter->star = {3, 3, row.oldStars};
    data.CurHardLevelInfo = chapter;
    data.HardLevelId = engine::ToInt(engine::Split(chapter->levellist, ':').back());
    int prize = 0;
    for (const auto& [item, count] : RewardString::Read(chapter->award)) {
      if (row.chest && item == EnumAll::ITEM_ID::Gold) prize += count;
    }
    const int coins = data.playerCoin;
    player.Win(3000);
    EXPECT_EQ(data.playerCoin - coins, row.coins + prize);
    EXPECT_EQ(chapter->star[2], 3);
    EXPECT_EQ(chapter->isGet != 0, row.chest);
    EXPECT_EQ(data.GetCollectItemNumByType(kLadder), row.oldStars == 0 ? kPoints : 0);
    EXPECT_EQ(data.openedLevel, 5);
  }
}

TEST(Result, LossesOfOneLevelAreCounted) {
  Player player(3, 5, 1);
  Configure& settings = *Configure::instance();
  settings.LevelProtectionDict[0] = {3, 2, 1};  // help comes after the third
  for (const auto& [level, losses] : {std::pair{3, 1}, {3, 2}, {4, 1}}) {
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    player.world.Run(0.1);
    GameManager::current->OnMissionFailed(true);
    EXPECT_EQ(settings.OneLevelFailCur, losses) << level;
  }
  player.Win(10);
  EXPECT_EQ(settings.OneLevelFailCur, 0);
}

}  // namespace
