#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "map/Traveller.h"
#include "map/entry/BeginBoosterControl.h"
#include "shop/rewards/RewardPopups.h"
#include "tutorial/guide/HintManager.h"

namespace {

// The window of level 7 has just opened, and its lesson is about to begin.
void ComeToTheStartBoosters(Traveller& traveller) {
  traveller.Win(6, 2);
  traveller.Arrive();
  for (int tries = 0; tries < 20 && !traveller.world.RunUntil(ObjectivesNewControl::IsOpen, 1); ++tries) {
    if (RewardPopups::IsBusy()) traveller.hand.Back();
  }
}

TEST(MapLessons, TheStartBoostersAreShownOnceAndEveryWayOutLiftsTheMask) {
  for (const std::string way : {"SkipMaxBtn", "SkipBtn", "CloseBtn"}) {
    SCOPED_TRACE(way);
    Traveller traveller(6, {}, AddWholeGame);
    ComeToTheStartBoosters(traveller);
    traveller.world.Run(1);
    const Ref<ObjectivesNewControl> window = SceneObject::FindFirst<ObjectivesNewControl>();
    ASSERT_TRUE(window && HintManager::current);
    EXPECT_TRUE(window->MaskPic->ActiveInScene());
    const SceneObject& bubble = *HintManager::current->HintMessagesObj2;
    const float top = bubble.World().Apply({0, bubble.Get<engine::UiRect>()->Height() / 2}).y;
    const float half = top - bubble.Position().y;
    for (const float y : {window->StarBtnObj->Position().y, window->Boosters[0]->Object().Position().y})
      EXPECT_GT(std::abs(y - bubble.Position().y), half * 1.5f) << "the bubble covers what it speaks of";
    traveller.Tap(way, 1);
    EXPECT_FALSE(HintManager::current);
    EXPECT_FALSE(window && window->MaskPic->ActiveInScene());
  }
}

TEST(MapLessons, TheStartBoostersAreShownInTheWindowThatThePlayerHasOpenedMeanwhile) {
  Traveller traveller(6, {}, AddWholeGame);
  traveller.Win(6, 2);
  traveller.Arrive();
  ASSERT_TRUE(traveller.world.RunUntil(RewardPopups::IsBusy, 15));
  while (Pass::IsUnderWay()) {
    traveller.hand.Back();
    traveller.world.Step();
  }
  traveller.Tap("7", 0.1);
  const Ref<ObjectivesNewControl> window = SceneObject::FindFirst<ObjectivesNewControl>();
  ASSERT_TRUE(window);
  traveller.world.Run(1.5);
  EXPECT_TRUE(window) << "it closed, and opened again";
  EXPECT_TRUE(HintManager::current && window && window->MaskPic->ActiveInScene());
}

TEST(MapLessons, TheLoanEndsWithItsWindowInWhicheverFrameThatIsClosed) {
  for (const bool agrees : {false, true}) {
    for (int frames = 1; frames < 40; frames += 3) {
      SCOPED_TRACE(fmt::format("{} frames after {}", frames, agrees ? "OK" : "it opened"));
      Traveller traveller(6, {}, AddWholeGame);
      ComeToTheStartBoosters(traveller);
      if (agrees) {
        traveller.world.Run(1);
        traveller.Tap("SkipMaxBtn", 0);
      }
      traveller.world.Run(frames / 60.);
      traveller.hand.Back();
      traveller.world.Run(1.5);
      if (ObjectivesNewControl::IsOpen()) traveller.hand.Back();  // the OK was heard first
      traveller.world.Run(0.5);
      EXPECT_FALSE(ObjectivesNewControl::IsOpen());
      EXPECT_FALSE(HintManager::current);
      EXPECT_FALSE(traveller.player.isTenFree);
    }
  }
}

// Nothing starts these today.
TEST(MapLessons, TheOthersRunToTheirEnd) {
  using Guide = HintManager;
  for (const auto script : {&Guide::ShowMain1, &Guide::ShowMain18, &Guide::ShowMain24, &Guide::ShowMain25,
                            &Guide::ShowLevelEnd1}) {
    Traveller traveller(30, {}, AddWholeGame);
    traveller.Arrive();
    ASSERT_TRUE(traveller.world.RunUntil(ObjectivesNewControl::IsOpen, 5));
    const SceneObject* const bars = Traveller::Map().Tops->Parent();
    const Ref<Guide> guide =
        engine::Instantiate(Configure::GuideManager(), {.parent = SceneObject::Find("CanvasH").get()})
            ->Get<Guide>();
    guide->Start((guide.get()->*script)());
    traveller.world.Run(1);
    if (guide) traveller.Tap("SkipMaxBtn");
    EXPECT_TRUE(traveller.world.RunUntil([] { return !Guide::current; }, 3));
    EXPECT_EQ(Traveller::Map().Tops->Parent(), bars);
  }
}

}  // namespace
