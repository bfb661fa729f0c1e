#include <gtest/gtest.h>

#include "core/util/URLManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Button.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "spare/AdjustRenderLayer.h"
#include "spare/AdjustRenderQueue.h"
#include "spare/CanvasMatch.h"
#include "spare/CanvaseSet.h"
#include "spare/EffectDestroy.h"
#include "spare/MusicPlay.h"
#include "spare/MyScrollRect.h"
#include "spare/UIEventHandler.h"
#include "spare/UIGray.h"
#include "spare/skin.h"

namespace {

TEST(AnimatedButton, DoesNothingInAWindowThatClosedDuringItsPress) {
  engine::World world;
  SceneObject& window = SceneObject::Make("window");
  AnimatedButton& button = window.AddChild("button").Add<AnimatedButton>();
  button.onClick.Add([] { ADD_FAILURE(); });
  button.Press();
  window.Add<Popup>().Close();
  world.Run(0.5);
}

TEST(AnimatedButton, CountsHastyClicksOnceAndSurvivesBeingHidden) {
  engine::World world;
  SceneObject& window = SceneObject::Make("window");
  AnimatedButton& button = window.AddChild("button").Add<AnimatedButton>();
  int clicks = 0;
  button.onClick.Add([&clicks] { ++clicks; });
  const auto click = [&](double wait) {
    button.Press();
    world.Run(wait);
  };
  click(0.05);
  click(0.1);
  EXPECT_EQ(clicks, 1);
  click(0.06);  // 0.15 s after the first, which is over by now
  click(0.3);
  EXPECT_EQ(clicks, 2);

  click(0.05);
  window.SetActive(false);
  world.Run(0.5);
  window.SetActive(true);
  EXPECT_EQ(clicks, 2);
  click(0.2);
  EXPECT_EQ(clicks, 3);
}

TEST(Button, ComesBackToItsSize) {
  engine::World world;
  SceneObject& object = SceneObject::Make("button");
  Button& button = object.Add<Button>();
  button.ShowClickEffect2();
  world.Run(8. / 60);
  EXPECT_NEAR(object.LocalScale().x, 0.84f, 0.001f);
  object.SetActive(false);
  EXPECT_NEAR(object.LocalScale().x, 1, 0.001f);
  object.SetActive(true);
  button.Pulse = true;
  world.Run(31. / 60);
  EXPECT_NEAR(object.LocalScale().x, 1.1f, 0.001f);
  button.Pulse = false;
  world.Step();
  EXPECT_EQ(object.LocalScale().x, 1);
}

TEST(CanvasMatch, FollowsTheShapeOfTheScreen) {
  engine::World world;
  SceneObject& object = SceneObject::Make("Canvas");
  const engine::Canvas& canvas = object.Add<engine::Canvas>();
  object.Add<CanvasMatch>();
  for (const auto& [height, match] : {std::pair{2048.f, 0.8f}, {2731.f, 0.f}}) {
    engine::screen().Resize(1536, height);
    world.Step();
    EXPECT_EQ(canvas.match, match);
  }
}

}  // namespace
