#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/offer/LoadingBoard.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

namespace {

constexpr int kPaid = 26;  // in this level going on has its price

GameManager& Game() { return *GameManager::current; }
LoadingBoard& Board() { return *Game().loadingBoradObj->Get<LoadingBoard>(); }

// A player who has run out of moves.
struct Player {
  int level = kPaid;
  int coins = 0, boosters = 0;
  bool hasGoneOnBefore = true;  // in this level
};

struct Loser {
  explicit Loser(const Player& player, const std::string& folder = {})
      : world{{.seed = 3, .dataFolder = folder, .templates = AddRooms}} {
    LevelFactory::CurrentLevel = player.level;
    GameData& data = *GameData::instance();
    data.openedLevel = player.level;
    data.playerCoin = player.coins;
    data.fiveMoves = player.boosters;
    engine::scenes().Load("PlayNew");
    EXPECT_TRUE(world.RunUntil([] { return GameManager::current && Game().GameMode == GameModes::Play; }));
    for (const char* key : {"IsFirstUseFive", "has_paid_continue"}) {
      if (player.hasGoneOnBefore) engine::store().SetInt(key, 1);
    }
    RunOutOfMoves();
  }

  void RunOutOfMoves() {
    Game().GM_FailLevel();
    EXPECT_TRUE(world.RunUntil([] { return static_cast<bool>(Game().loadingBoradObj); }));
    world.Run(0.5);
  }
  void PlayOn() {
    engine::Hand().Tap("Button_Continue");
    EXPECT_TRUE(world.RunUntil([] { return Game().GameMode == GameModes::Play; }, 10));
  }

  engine::World world;
};

// In coins, as the golden button has it.
int ShownPrice() {
  const bool costsCoins = Board().noFreeObj->ActiveInScene() && Board().priceIcon->sprite == "ui/coin";
  return costsCoins ? std::stoi(Board().BuyCostText->text) : 0;
}

void GiveUp() { engine::Hand().Tap("GiveUpBtn"); }
void Finish() {
  HeaderScore::current->score = 9999;
  Level& level = *Game().level;
  level.ObstacleNum = level.ObstacleNum2 = level.ObstacleNum3 = level.ObstacleNum4 = 0;
}

TEST(Continue, EveryWayOutEndsInOneMode) {
  const struct {
    std::string name;
    Player player;
    std::function<void()> act;
    GameModes mode;
    int coins = 0;
  } kCases[] = {
      {"gives up", {}, GiveUp, GameModes::OutOfMoves},
      {"has won after all", {}, Finish, GameModes::LevelCleared},
      {"pays for a level that is won by then",
       {.coins = 100},
       [] {
         Finish();
         engine::Hand().Tap("Button_Continue");
       },
       GameModes::LevelCleared,
       100},
      {"has watched a video", {}, [] { Board().AdServiceVideoBack(); }, GameModes::Play},
      {"an advert of somebody else closes",
       {},
       [] { Board().EventProcess("EVENT_CLOSE_SHOWADS2", {}); },
       GameModes::Paused},
      {"has too few coins",
       {.coins = 79},
       [] { engine::Hand().Tap("Button_Continue"); },
       GameModes::Paused,
       79},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.name);
    Loser loser(row.player);
    row.act();
    loser.world.Run(1.5);
    EXPECT_EQ(Game().GameMode, row.mode);
    EXPECT_EQ(static_cast<bool>(Game().loadingBoradObj), row.mode == GameModes::Paused);
    EXPECT_EQ(GameData::instance()->playerCoin, row.coins);
  }
}

TEST(Continue, IsPaidForOnceAndBringsItsMoves) {
  const struct {
    std::string name;
    Player player;
    int coins, boosters;
  } kCases[] = {
      {"an early level", {.level = 3, .coins = 100, .boosters = 2}, 100, 2},
      {"coins", {.coins = 100, .boosters = 2}, 20, 2},
      {"the first time in a level", {.coins = 100, .hasGoneOnBefore = false}, 100, 0},
      {"a booster of one's own", {.coins = 100, .boosters = 2, .hasGoneOnBefore = false}, 100, 1},
  };
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.name);
    Loser loser(row.player);
    const auto press = [] { engine::Hand().Tap("Button_Continue"); };
    press();
    press();
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
    EXPECT_TRUE(loser.world.RunUntil([] { return Game().GameMode == GameModes::Play; }, 10));
    loser.world.Run(3);
    EXPECT_EQ(Game().GameMode, GameModes::Play);
    EXPECT_FALSE(Game().loadingBoradObj);
    EXPECT_EQ(HeaderMoves::current->GetMovesLeft(), 5);
    EXPECT_EQ(GameData::instance()->playerCoin, row.coins);
    EXPECT_EQ(GameData::instance()->fiveMoves, row.boosters);
    if (row.player.level != kPaid) continue;  // before that the slot is locked
    EXPECT_EQ(Header::current->fiveMovesAmount->text, std::to_string(row.boosters));
    for (const int task : {12, 21})
      EXPECT_EQ(GameData::instance()->TasksNumList[task], row.player.boosters - row.boosters) << task;
  }
}

TEST(Continue, TakesWhatItsButtonShowsAndOnlyTheFirstOfAPlayersLifeIsAGift) {
  const engine::PrivateFolder folder;
  for (const auto& [coins, price] : {std::pair{79, 0}, {100, 80}, {180, 80}}) {
    Loser loser({.coins = coins, .hasGoneOnBefore = false}, folder.Path().string());
    EXPECT_EQ(ShownPrice(), price);
    loser.PlayOn();
    EXPECT_EQ(GameData::instance()->playerCoin, coins - price);
    EXPECT_NE(engine::ReadFile(folder / "store")->find("has_paid_continue\t1"), std::string::npos)
        << "a kill would bring it again";
  }
}

TEST(Continue, CostsMoreEachTimeAndTheFirstPriceAgainInTheNextLevel) {
  Loser loser({.coins = 5000});
  std::vector<int> prices;
  for (const bool isNextLevel : {false, false, true}) {
    prices.push_back(ShownPrice());
    const int coins = GameData::instance()->playerCoin;
    loser.PlayOn();
    EXPECT_EQ(GameData::instance()->playerCoin, coins - prices.back());
    if (isNextLevel) {
      engine::scenes().Load("PlayNew");
      loser.world.Step();
      EXPECT_TRUE(
          loser.world.RunUntil([] { return GameManager::current && Game().GameMode == GameModes::Play; }));
    }
    loser.world.Run(1);
    loser.RunOutOfMoves();
  }
  EXPECT_LT(prices[0], prices[1]);
  EXPECT_LT(prices[1], prices[2]);
  EXPECT_EQ(ShownPrice(), prices[0]);
}

TEST(Continue, WhoHasGoneOnMayPauseAtOnceAndForLong) {
  for (const double later : {0.0, 0.1, 0.2}) {
    Loser loser({});
    Board().AdServiceVideoBack();
    loser.world.Run(later);
    engine::Hand().Back();
    loser.world.Run(8);
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
    engine::Hand().Back();
    loser.world.Run(1);
    EXPECT_EQ(Game().GameMode, GameModes::Play);
  }
}

TEST(Continue, APuzzleWhoseTokenStillFliesIsNotMissing) {
  Loser loser({.level = 2690});
  Level& level = *Game().level;
  level.PuzzleLeft = level.GetMapContainsPuzzle() + 1;
  for (const bool shown : {false, true}) Game().loadingBoradObj->SetActive(shown);
  EXPECT_EQ(Board().objectives[5]->Count, level.GetMapContainsPuzzle());
}

// "You only need" the snowmen, and then their snow?
TEST(Continue, NamesWhatIsYetToComeWithoutANumber) {
  Loser loser({.level = 901});
  const FruitCounter& snow = *Board().objectives[1];
  EXPECT_TRUE(snow.Object().ActiveInScene());
  EXPECT_EQ(snow.TargetNumber->text, "");
}

TEST(Continue, IsNotOfferedOnABoardThatCanHaveNoMove) {
  engine::World world({.templates = AddRooms});
  LevelFactory::Add({.first = 9901, .last = 9901, .GetLevel = [](int) {
                       LevelData level;
                       level.Columns = level.Rows = 7;
                       level.Map = level.MapTop = level.MapDown = level.MapPath = Grid<int>(7, 7);
                       for (const int column : {3, 4}) level.Map.Set(column, 6, 1);
                       return level;
                     }});
  LevelFactory::CurrentLevel = 9901;
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(world.RunUntil(
      [] { return GameManager::current && (Game().loadingBoradObj || Game().IsAgainWin); }, 20));
  EXPECT_FALSE(Game().loadingBoradObj);
}

TEST(Continue, ThePlayerMayLookAtTheLevelFirst) {
  Loser loser({});
  const Ref<SceneObject> board = Game().loadingBoradObj;
  for (const std::string_view back : {"ReturnChessBoard(Clone)", "Lightening", "FiveMoves", "Pause", ""}) {
    EXPECT_TRUE(engine::Hand().Tap("LookChessBoard(Clone)"));
    EXPECT_FALSE(board->ActiveInScene());
    loser.world.Run(3);
    EXPECT_EQ(Game().GameMode, GameModes::Paused);
    back.empty() ? engine::Hand().Back() : static_cast<void>(engine::Hand().Tap(back));
    EXPECT_TRUE(board->ActiveInScene()) << back;
    EXPECT_LT(board->LocalScale().x, 0.5f) << "it pops up";
    loser.world.Run(1);
    EXPECT_EQ(board->LocalScale().x, 1);
  }
  Game().CloseGuideManager_Cost_Move();
  for (const bool isThere : {true, false}) {  // it shrinks first
    loser.world.Run(0.15);
    EXPECT_EQ(static_cast<bool>(SceneObject::Find("LookChessBoard(Clone)")), isThere);
  }
}

TEST(Continue, ATouchThatWasMeantForTheBoardNeitherGivesUpNorPays) {
  for (const char* button : {"GiveUpBtn", "Button_Continue"}) {
    Loser loser({.coins = 200});
    Board().AdServiceVideoBack();
    loser.world.Run(2);
    EXPECT_EQ(Game().GameMode, GameModes::Play);
    Game().GM_FailLevel();
    ASSERT_TRUE(loser.world.RunUntil([] { return static_cast<bool>(Game().loadingBoradObj); }));
    loser.world.Run(0.1);
    engine::Hand().Tap(button);
    loser.world.Run(1);
    EXPECT_TRUE(Game().loadingBoradObj) << button;
    EXPECT_EQ(GameData::instance()->playerCoin, 200) << button;
  }
}

TEST(Continue, WhoTapsOnAndOnAtTheBoardNeitherGivesUpNorPays) {
  for (const char* button : {"GiveUpBtn", "Button_Continue"}) {
    Loser loser({.coins = 200});
    const engine::Vec2 place = engine::SceneToPixels().Apply(SceneObject::Find(button)->Position()).xy();
    Board().AdServiceVideoBack();
    loser.world.Run(4);
    Game().GM_FailLevel();
    for (int tap = 0; tap < 15; ++tap) {
      engine::Hand().TapPixel(place);
      loser.world.Run(0.2);
    }
    EXPECT_TRUE(Game().loadingBoradObj) << button;
    loser.world.Run(0.2);
    engine::Hand().TapPixel(place);
    EXPECT_TRUE(loser.world.RunUntil([] { return !Game().loadingBoradObj; }, 1)) << button;
  }
}

TEST(Continue, WhoHasAStreakIsWarnedOnce) {
  Loser loser({});
  GameData::instance()->SaveWinbuffCoin(2);
  const Ref<engine::Text> answer = SceneObject::Find("GiveUpBtn")->GetInChildren<engine::Text>();
  const std::string before = answer->Shown();
  GiveUp();
  loser.world.Run(1);
  EXPECT_TRUE(Game().loadingBoradObj);
  EXPECT_NE(answer->Shown(), before) << "the button itself answers";
  GiveUp();
  loser.world.Run(1);
  EXPECT_FALSE(Game().loadingBoradObj);
  EXPECT_EQ(GameData::instance()->winbuffCoin, 0);
}

TEST(Continue, MakesRoomSoftlyForTheCardOfABoss) {
  Loser loser({});
  GameData::instance()->SaveWinbuffCoin(8);
  ChooseLevel({.kind = LevelKind::Boss, .number = kPaid, .bossAward = "9#60"});
  const float before = Board().panel->place.at.y;
  Board().CloseWin();
  float last = before;
  for (int frame = 0; frame < 20; ++frame) {
    loser.world.Step();
    EXPECT_NEAR(Board().panel->place.at.y, last, 40) << "it leaps";
    last = Board().panel->place.at.y;
  }
  EXPECT_LT(last, before - 100);
}

}  // namespace
