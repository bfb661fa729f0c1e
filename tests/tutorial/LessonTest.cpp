#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/text/Localization.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/draw/DarkSheet.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "support/Log.h"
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
        const std::shared_ptr<Level> record = LevelFactory::GetLevel(level);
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

// LESSON_PICTURES=folder keeps a picture of every step.
void Photograph(std::string_view message, const Taught& taught) {
  if (const char* folder = std::getenv("LESSON_PICTURES"))
    engine::SavePng(engine::Renderer().Draw(),
                    fmt::format("{}/{:04}-{}-{}.png", folder, taught.level, taught.variant, message));
}

TEST(Lessons, EachIsGoneThroughWithTheMouse) {
  for (const Taught& taught : AllTaught()) {
    SCOPED_TRACE(taught.level);
    Pupil pupil(taught.level, taught.variant);
    for (const LessonStep& step : taught.Script().steps) {
      if (step.asks == Asks::Puzzle) {
        pupil.PlayUntilPuzzle();
        continue;
      }
      if (step.asks != Asks::Nothing && !LevelFactory::HasLayout(taught.level)) break;
      ASSERT_TRUE(pupil.AwaitStep());
      const std::string key = "IDS_COMMON_GUIDE_" + std::string(step.message);
      EXPECT_NE(Localization::Get(key), key);
      ExpectBubbleClearOf(step.move);
      Photograph(step.message, taught);
      pupil.Obey(step);
    }
    if (LevelFactory::HasLayout(taught.level)) pupil.ExpectFreeToPlay();
  }
}

TEST(Lessons, EachEndsInPlayWhenSkippedOrWaitedOut) {
  enum Way { kSkipAll, kSkipSteps, kWait };
  for (const Taught& taught : AllTaught()) {
    for (const Way way : {kSkipAll, kSkipSteps, kWait}) {
      SCOPED_TRACE(fmt::format("level {}, way {}", taught.level, static_cast<int>(way)));
      Pupil pupil(taught.level, taught.variant);
      while (pupil.AwaitStep()) {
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

TEST(Lessons, ATapThatEndsANoticeFiresNoSpecialBelowIt) {
  Pupil pupil(5);
  ASSERT_TRUE(pupil.AwaitStep());
  const int moves = MovesLeft();
  Hand().TapCell(3, 4);
  pupil.ExpectFreeToPlay();
  EXPECT_EQ(MovesLeft(), moves);
}

TEST(Lessons, ALentBoosterCostsNothingLosesNothingAndIsTakenBack) {
  using EnumAll::ITEM_ID;
  for (const auto& [level, item] :
       {std::pair{8, ITEM_ID::Item1}, {14, ITEM_ID::Item2}, {17, ITEM_ID::Item3}, {19, ITEM_ID::Item4}}) {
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

    player.isTenFree = true;
    pupil.Enter(3);
    EXPECT_FALSE(player.isSevenFree || player.isFourTeenFree || player.isTwenty_threeFree ||
                 player.isTwenty_EightFree || player.isTenFree);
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
    GameManager::current->GameMode = GameModes::Hint;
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

}  // namespace
