#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/text/Localization.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/draw/DarkSheet.h"
#include "engine/draw/Renderer.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "obstacles/Block.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/groups/Puzzle.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Log.h"
#include "support/Mode.h"
#include "support/WindowSize.h"
#include "tutorial/guide/HintHand.h"
#include "tutorial/guide/HintManager.h"
#include "tutorial/lessons/Lessons.h"

namespace {

using Asks = LessonStep::Asks;
using engine::Hand;

engine::Vec2 PlaceOf(Cell cell) { return {static_cast<float>(cell.Column), static_cast<float>(cell.Row)}; }
int MovesLeft() { return HeaderMoves::current->GetMovesLeft(); }

// A player whose newest level this is.
class Pupil {
 public:
  explicit Pupil(int level, int variant = 0) {
    Configure::instance()->s5_ab_level = variant;
    GameData::instance()->openedLevel = level;
    Enter(level);
  }

  void Enter(int level) {
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    world.Run(0.2);
  }

  // False: the lesson is over.
  bool AwaitStep() {
    const auto asks = [](const HintManager& guide) {
      return !guide.correctMove || !guide.AllowedBooster.empty() || guide.waitNextTimeProgress >= 0;
    };
    world.RunUntil([&] { return !HintManager::current || asks(*HintManager::current); });
    world.Run(0.45);
    return static_cast<bool>(HintManager::current);
  }

  void Obey(const LessonStep& step) {
    if (step.asks == Asks::Nothing) {
      EXPECT_TRUE(Hand().Tap("SkipMaxBtn"));
      world.Run(0.55);
    } else if (step.asks == Asks::Booster) {
      EXPECT_TRUE(Hand().Tap(std::string(HintManager::current->AllowedBooster)));
    } else if (step.asks == Asks::Tap) {
      Hand().TapCell(step.move[0].Column, step.move[0].Row);
    } else {
      const int moves = MovesLeft();
      Hand().Swipe(PlaceOf(step.move[0]), PlaceOf(step.move[1]));
      EXPECT_TRUE(world.RunUntil([moves] { return MovesLeft() < moves; }, 2))
          << "the guided swap makes no match";
    }
  }

  void PlayUntilPuzzle() {
    GameManager& game = *GameManager::current;
    ASSERT_TRUE(world.RunUntil([] { return Header::current->puzzleWait; }));
    for (int second = 0; second < 200 && Header::current->puzzleWait; ++second) {
      if (game.NotNeedWait()) game.MakeMove(game.level->GetHintList());
      world.Run(1);
    }
    EXPECT_FALSE(Header::current->puzzleWait);
  }

  void ExpectFreeToPlay() {
    EXPECT_TRUE(world.RunUntil([] { return !HintManager::current; }));
    world.Run(0.35);
    EXPECT_NE(GameManager::current->GameMode, GameModes::Hint);
    EXPECT_FALSE(SceneObject::Find("HintMessagesObj"));
    EXPECT_FALSE(SceneObject::FindFirst<engine::DarkSheet>());
    if (const Ref<HintHand> hand = HintHand::current) {
      EXPECT_FALSE(hand->HandSprite->ActiveInScene() || hand->ArrowSprite->ActiveInScene());
    }
    EXPECT_EQ(GameManager::current->dragonHead->LocalScale().x, 1);
  }

  engine::World world{{.seed = 4, .templates = AddWholeGame}};
};

struct Taught {
  int level, variant = 0;
  const Lesson& Script() const {
    return LessonOf(level == 8 ? 7 : level == 17 ? 23 : level == 19 ? 28 : level);
  }
};

// Every record that asks for a lesson, the trial's variants too.
const std::vector<Taught>& AllTaught() {
  static const std::vector<Taught> all = [] {
    const engine::World world({.templates = AddWholeGame});
    std::vector<Taught> found;
    for (const int variant : {0, 1}) {
      Configure::instance()->s5_ab_level = variant;
      for (int level = 1; level <= (variant ? 100 : LevelFactory::TotalLevels); ++level) {
        const std::shared_ptr<Level> record = LevelFactory::GetLevelToPlay(level);
        if (record->ShowHint && (!variant || record->IsAB)) found.push_back({level, variant});
      }
    }
    return found;
  }();
  return all;
}

void ExpectBubbleClearOf(const std::vector<Cell>& cells) {
  const SceneObject& bubble = *HintManager::current->HintMessagesObj2;
  const engine::Rect area = bubble.Get<engine::UiRect>()->Area();
  const float low = bubble.World().Apply({0, area.y}).y,
              high = bubble.World().Apply({0, area.y + area.height}).y;
  for (const Cell cell : cells) EXPECT_TRUE(PlaceOf(cell).y + 0.5f <= low || PlaceOf(cell).y - 0.5f >= high);
}

// The dark has a hole over each place that the step lights.
void ExpectLightsOn(const LessonStep& step) {
  const engine::DarkSheet& dark = *HintManager::current->MaskBg;
  for (const std::vector<Cell>* cells : {&step.lit, &step.move}) {
    for (const Cell cell : *cells) {
      const engine::Vec2 place = dark.Object().World().Undo(PlaceOf(cell)).xy();
      EXPECT_TRUE(
          std::ranges::any_of(dark.holes, [&](const engine::Rect& hole) { return hole.Contains(place); }));
    }
  }
}

// The names of all that stands, lies or hangs on a cell.
std::string ThingsOn(Cell cell) {
  const Level& level = *GameManager::current->level;
  const auto [column, row] = cell;
  std::string names = level.GetLeavesSpreadAtLocation(column, row) ? "LeavesSpread " : "";
  const auto name = [&names](const auto& thing) {
    if (thing) names += std::string(thing->Object().Name()) + " ";
  };
  const PenguinLocation below = level.GetPenguinCoverAtLocation(column, row);
  if (below.isSet) name(level.GetPenguinAtLocation(below.column, below.row));
  name(level.GetLeavesAtLocation(column, row));
  const Ref<Block> block = level.BlockMap.Get(column, row);
  name(block);
  if (block && block->Get<Puzzle>()) names += "Puzzle ";
  name(level.BlockMapTop.Get(column, row));
  name(level.GetGhostAtLocation(column, row));
  const Ref<Jewel> piece = PoolManager::current->GetJewelAtCoordination(column, row);
  name(piece);
  return piece ? names + fmt::format("Special{}", piece->PowerUp) : names;
}

// What a message speaks of, and on how many of its lit cells that stands.
struct Subject {
  std::string_view message, name;
  int cells;
};
constexpr Subject kSubjects[] = {{"1_2", "red", 3},
                                 {"5_1", "Leaves", 30},
                                 {"7_2", "Special2", 1},
                                 {"11_1", "GemBox", 12},
                                 {"14_2", "Special0", 1},
                                 {"16_1", "Fruit", 1},
                                 {"21_1", "Sunflower", 22},
                                 {"23_2", "Special0", 1},
                                 {"26_1", "Special3", 2},
                                 {"31_1", "Lilipad", 32},
                                 {"41_1", "Snake", 8},
                                 {"51_1", "Reinforce", 28},
                                 {"51_2", "Reinforce", 8},
                                 {"61_1", "Tortoise", 8},
                                 {"71_1", "HardRock", 10},
                                 {"81_1", "TrophyYellow", 5},
                                 {"91_1", "TrophyPufferfish", 2},
                                 {"91_1", "random", 6},
                                 {"101_1", "Penguin", 6},
                                 {"121_1", "CurFe", 2},
                                 {"141_1", "ColorJar", 16},
                                 {"161_1", "Skull", 48},
                                 {"181_1", "ColorCrate", 32},
                                 {"201_1", "HairBall", 12},
                                 {"221_1", "TrophyButterfly", 2},
                                 {"241_1", "ButtonBlack", 24},
                                 {"261_1", "RubberDuck", 16},
                                 {"281_1", "GiftBox", 12},
                                 {"301_1", "lockbox", 24},
                                 {"341_1", "MulticoloredFlower", 4},
                                 {"381_1", "Bird_G", 4},
                                 {"401_1", "Puzzle", 8},
                                 {"401_2", "Puzzle", 8},
                                 {"441_1", "LilipadHard", 32},
                                 {"481_1", "Bird_R", 4},
                                 {"501_1", "Darts_", 6},
                                 {"501_1", "TrophyDarts", 2},
                                 {"541_1", "Lawn", 4},
                                 {"581_1", "Bird_Y", 4},
                                 {"601_1", "LeavesSpread", 4},
                                 {"641_1", "Bomb", 12},
                                 {"681_1", "Bird_P", 4},
                                 {"701_1", "WanderingSpider", 2},
                                 {"741_1", "RG_", 4},
                                 {"781_1", "Bird_B", 4},
                                 {"801_1", "QV_", 2},
                                 {"901_1", "Snowman", 16},
                                 {"1001_1", "GluttonousSnake", 54},
                                 {"1101_1", "Battery", 8},
                                 {"1201_1", "LotteryMachine", 16},
                                 {"1301_1", "Clouds", 72},
                                 {"1401_1", "LilipadStrong", 63},
                                 {"1501_1", "Pumpkin", 25},
                                 {"1601_1", "GiftBlindBox", 18},
                                 {"1701_1", "GrassBall", 18},
                                 {"1801_1", "Mine", 16},
                                 {"1901_1", "Coffer", 16},
                                 {"2001_1", "Diglett", 28},
                                 {"2101_1", "BombMachine", 58},
                                 {"2201_1", "TileObj", 45},
                                 {"2301_1", "Leaves", 49},
                                 {"2401_1", "Golf", 2},
                                 {"2501_1", "MacaronBox", 27},
                                 {"2601_1", "IceLocker", 32},
                                 {"2701_1", "Fossil", 12}};

void ExpectLitToHoldItsSubject(const LessonStep& step) {
  std::vector<std::string> lit;
  for (const auto* cells : {&step.lit, &step.move})
    std::ranges::transform(*cells, std::back_inserter(lit), ThingsOn);
  EXPECT_TRUE(lit.empty() || std::ranges::count(kSubjects, step.message, &Subject::message)) << step.message;
  for (const auto& [message, name, cells] : kSubjects) {
    if (message != step.message) continue;
    const auto holdsIt = [name](const std::string& things) { return things.find(name) != things.npos; };
    EXPECT_EQ(std::ranges::count_if(lit, holdsIt), cells) << name;
  }
}

// LESSON_PICTURES=folder keeps a picture of every step.
void Photograph(std::string_view message, const Taught& taught) {
  const char* folder = std::getenv("LESSON_PICTURES");
  if (!folder) return;
  std::filesystem::create_directories(folder);
  engine::SavePng(engine::Renderer().Draw(),
                  fmt::format("{}/{:04}-{}-{}.png", folder, taught.level, taught.variant, message));
}

TEST(Lessons, EachSubjectIsTaught) {
  for (const Subject& subject : kSubjects) {
    const auto names = [&subject](const Taught& taught) {
      return std::ranges::count(taught.Script().steps, subject.message, &LessonStep::message) > 0;
    };
    EXPECT_TRUE(std::ranges::any_of(AllTaught(), names))
        << "nobody sees " << subject.message << ": does its level say \"ShowHint\": true?";
  }
}

// The player may change the window at any moment.
TEST(Lessons, EachIsGoneThroughWithTheMouse) {
  bool wide = false;
  for (const Taught& taught : AllTaught()) {
    SCOPED_TRACE(taught.level);
    Pupil pupil(taught.level, taught.variant);
    for (const LessonStep& step : taught.Script().steps) {
      if (step.asks == Asks::Puzzle) {
        pupil.PlayUntilPuzzle();
        continue;
      }
      ASSERT_TRUE(pupil.AwaitStep());
      ExpectLightsOn(step);
      wide = !wide;
      wide ? ResizeWindow(1920, 1080) : ResizeWindow(540, 960);
      pupil.world.Step();
      ExpectLightsOn(step);
      const std::string key = "IDS_COMMON_GUIDE_" + std::string(step.message);
      EXPECT_NE(Localization::Get(key), key);
      ExpectBubbleClearOf(step.move);
      ExpectBubbleClearOf(step.lit);
      ExpectLitToHoldItsSubject(step);
      Photograph(step.message, taught);
      pupil.Obey(step);
    }
    pupil.ExpectFreeToPlay();
  }
}

TEST(Lessons, BeginAsSoonAsTheBannerHasGone) {
  Pupil pupil(5);
  for (int tap = 0; tap < 200 && Header::current->TargetObj->ActiveInScene(); ++tap)
    engine::Hand().TapPixel({270, 480});  // else a touch sends it away
  EXPECT_TRUE(
      pupil.world.RunUntil([] { return HintManager::current->HintMessagesObj->ActiveInScene(); }, 0.2))
      << "the board seems ready, and takes no move";
}

// A special that is clicked leaves the hand of the last hint where it is.
TEST(Lessons, TheWindowMayChangeWhenAHandIsThereThatNoStepHasShown) {
  Pupil pupil(401);
  ASSERT_TRUE(pupil.AwaitStep());
  GameManager::current->HintHandObj->SetActive(true);
  ResizeWindow(1920, 1080);
  pupil.world.Step();
}

TEST(Lessons, EachEndsInPlayWhenSkippedOrWaitedOut) {
  enum Way { kSkipAll, kSkipSteps, kWait };
  for (const Taught& taught : AllTaught()) {
    for (const Way way : {kSkipAll, kSkipSteps, kWait}) {
      SCOPED_TRACE(fmt::format("level {}, way {}", taught.level, static_cast<int>(way)));
      Pupil pupil(taught.level, taught.variant);
      for (std::size_t steps = 1; pupil.AwaitStep(); ++steps) {
        ASSERT_LE(steps, taught.Script().steps.size());
        HintManager& guide = *HintManager::current;
        if (way == kSkipAll) {
          ASSERT_TRUE(Hand().Tap("SkipBtn"));
        } else if (way == kWait && guide.waitNextTimeProgress >= 0) {
          pupil.world.Run(14.1);
        } else {
          guide.Close_GuideMax();
        }
        pupil.world.Run(0.55);
        Header::current->puzzleWait = false;
      }
      pupil.ExpectFreeToPlay();
      EXPECT_TRUE(GameManager::current->TakesGestures()) << "the first move after it is refused";
    }
  }
}

TEST(Lessons, AForcedStepTakesOnlyItsSwapInEitherDirectionAndByTwoClicks) {
  for (const bool byClicks : {false, true}) {
    Pupil pupil(1);
    ASSERT_TRUE(pupil.AwaitStep());
    const int moves = MovesLeft();
    const Ref<Jewel> bystander = GameManager::current->level->GetJewel(3, 5);
    Hand().Swipe({3, 5}, {4, 5});
    EXPECT_EQ(bystander->Object().Position().x, 3);
    pupil.world.Run(1);
    EXPECT_FALSE(HintManager::current->correctMove);
    if (byClicks) {
      Hand().TapCell(3, 4);
      Hand().TapCell(3, 5);
    } else {
      Hand().Swipe({3, 4}, {3, 5});
    }
    pupil.ExpectFreeToPlay();
    EXPECT_EQ(MovesLeft(), moves - 1);
  }
}

// "Tap a rocket to set it off!" A tap on a plain jewel, or on a bomb in the dark, only ends the notice.
TEST(Lessons, ATapOnARocketThatANoticeLightsSetsItOff) {
  const struct {
    int level;
    Cell cell;
    bool fires;
  } kTaps[] = {{5, {3, 4}, true}, {5, {3, 5}, false}, {161, {1, 0}, false}};
  for (const auto& [level, cell, fires] : kTaps) {
    Pupil pupil(level);
    ASSERT_TRUE(pupil.AwaitStep());
    const int moves = MovesLeft();
    Hand().TapCell(cell.Column, cell.Row);
    pupil.ExpectFreeToPlay();
    EXPECT_EQ(MovesLeft(), moves - fires) << level;
  }
}

constexpr std::pair<int, EnumAll::ITEM_ID> kLoans[] = {{8, EnumAll::ITEM_ID::Item1},
                                                       {14, EnumAll::ITEM_ID::Item2},
                                                       {17, EnumAll::ITEM_ID::Item3},
                                                       {19, EnumAll::ITEM_ID::Item4}};

bool AnythingIsLent() {
  const GameData& player = *GameData::instance();
  return player.isSevenFree || player.isFourTeenFree || player.isTwenty_threeFree ||
         player.isTwenty_EightFree || player.isTenFree;
}

TEST(Lessons, ALentBoosterCostsNothingLosesNothingAndIsTakenBack) {
  for (const auto& [level, item] : kLoans) {
    SCOPED_TRACE(level);
    Pupil pupil(level);
    GameData& player = *GameData::instance();
    const int stock = player.GetItemNum(item);
    for (const LessonStep& step : Taught{level}.Script().steps) {
      ASSERT_TRUE(pupil.AwaitStep());
      if (step.asks == Asks::Tap) Hand().TapCell(1, 6);  // not there
      EXPECT_TRUE(HintManager::current);
      player.ItemsUpdate(item, EnumAll::OutputType::none, 1);
      pupil.Obey(step);
    }
    pupil.ExpectFreeToPlay();
    EXPECT_EQ(player.GetItemNum(item), stock + std::ssize(Taught{level}.Script().steps));
    player.ItemsUpdate(item, EnumAll::OutputType::none, -player.GetItemNum(item));
    EXPECT_TRUE(Hand().Tap(Header::current->Boosters.at(Taught{level}.Script().steps[0].booster)->Name()));
    pupil.world.Run(0.3);
    EXPECT_FALSE(SceneObject::Find("ShopProp(Clone)")) << "it is free all through the level";

    player.isTenFree = true;
    pupil.Enter(3);
    EXPECT_FALSE(AnythingIsLent());
  }
}

// By "Skip", where it is there, and into another level. EVERY_FRAME=1 leaves none out.
TEST(Lessons, LeaveNothingBehindInWhicheverFrameTheyAreLeft) {
  const bool every = std::getenv("EVERY_FRAME");
  for (const auto& [level, item] : kLoans) {
    const std::vector<LessonStep>& steps = Taught{level}.Script().steps;
    for (std::size_t obeyed = 0; obeyed <= steps.size(); ++obeyed) {
      const int stride = every ? 1 : obeyed == 0 ? 47 : 11;
      for (int frames = 0; frames < (obeyed == 0 ? 210 : 30); frames += stride) {
        for (const bool skips : {false, true}) {
          SCOPED_TRACE(fmt::format("level {}, {} frames after step {}, {}", level, frames, obeyed, skips));
          Pupil pupil(level);
          GameData& player = *GameData::instance();
          player.ItemsUpdate(item, EnumAll::OutputType::none, 2);
          const int stock = player.GetItemNum(item);
          for (std::size_t step = 0; step < obeyed && pupil.AwaitStep(); ++step) pupil.Obey(steps[step]);
          pupil.world.Run(frames / 60.);
          if (skips && HintManager::current && HintManager::current->SkipBtn->ActiveInScene()) {
            HintManager::current->Close_Guide();
            pupil.ExpectFreeToPlay();
            EXPECT_EQ(Header::current->ActiveBooster, "");
          }
          pupil.Enter(3);
          pupil.ExpectFreeToPlay();
          EXPECT_FALSE(AnythingIsLent());
          EXPECT_EQ(player.GetItemNum(item), stock);
        }
      }
    }
  }
}

TEST(Lessons, ComeOnlyOnTheNewestLevelAndNeverInAutomaticPlay) {
  Pupil pupil(5);
  EXPECT_TRUE(HintManager::current);
  pupil.Enter(1);
  EXPECT_FALSE(HintManager::current);
  Configure::instance()->AutoRunLevel = true;
  pupil.Enter(5);
  EXPECT_FALSE(HintManager::current);
}

// No record asks for these today.
TEST(Lessons, ThoseOfOtherLevelsRunToTheirEndAndAMissingOneGivesTheBoardBack) {
  for (const int level : {2, 3, 4, 6, 7, 9, 10, 12}) {
    SCOPED_TRACE(level);
    Pupil pupil(level);
    pupil.world.RunUntil([] { return GameManager::current->GameMode == GameModes::Play; });
    AnyMode::Set(GameModes::Hint);
    GameData::instance()->beginChooseOne = 1;
    const Ref<HintManager> guide =
        engine::Instantiate(Configure::GuideManager(), {.parent = SceneObject::Find("Canvas").get()})
            ->Get<HintManager>();
    guide->HintHandObj = GameManager::current->HintHandObj;
    guide->ShowHintInLevel();
    EXPECT_EQ(support::TakeErrors().size(), level == 12 ? 1 : 0);
    for (int step = 0; pupil.AwaitStep(); ++step) {
      if (level <= 6) pupil.Obey(LessonOf(level).steps.at(step));
      if (level > 6) guide->Close_GuideMax();
      pupil.world.Run(0.55);
    }
    pupil.ExpectFreeToPlay();
  }
}

// In front of it, the hand would point at the window.
TEST(Lessons, AreReadBeforeTheNoticeThatNothingCanBeSaved) {
  Pupil pupil(1);
  const std::filesystem::path folder = engine::dataFolder().Root();
  std::filesystem::remove_all(folder);
  std::filesystem::create_symlink("/dev/null", folder);
  GameData::instance()->EarnPlayerCoin(1);
  ASSERT_TRUE(pupil.AwaitStep());
  EXPECT_FALSE(SceneObject::Find("ErrorShow(Clone)"));
  pupil.Obey(LessonOf(1).steps[0]);
  EXPECT_TRUE(pupil.world.RunUntil([] { return static_cast<bool>(SceneObject::Find("ErrorShow(Clone)")); }));
  std::filesystem::remove(folder);
  std::filesystem::create_directory(folder);
  support::TakeErrors();
}

TEST(Lessons, AnEndThatFollowsTheLastMoveBringsItsOffer) {
  Pupil pupil(7);
  ASSERT_TRUE(pupil.world.RunUntil([] { return GameManager::current->TakesGestures(); }));
  AnyMode::Set(GameModes::Hint);
  const Ref<HintManager> guide =
      engine::Instantiate(Configure::GuideManager(), {.parent = SceneObject::Find("Canvas").get()})
          ->Get<HintManager>();
  guide->HintHandObj = GameManager::current->HintHandObj;
  HeaderMoves::current->SetMoves(0, 0, false);
  guide->Close_Guide();
  EXPECT_TRUE(
      pupil.world.RunUntil([] { return static_cast<bool>(SceneObject::Find("LoadingBoard(Clone)")); }, 5));
}

}  // namespace
