#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "core/ControlKit.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/ui/Build.h"
#include "engine/ui/Button.h"

namespace {

// A finger's way: it comes down, goes there in equal steps, one a frame, and is lifted.
struct Stroke {
  engine::Vec2 way{};  // in parts of the screen's width
  double seconds = 0.05;
  double rest = 0;  // before the next one
  int finger = 0;   // the mouse
};

void Draw(engine::World& world, const Stroke& stroke) {
  const engine::Vec2 start = engine::screen().Size() * 0.5f;
  const int frames = static_cast<int>(stroke.seconds * 60 + 0.5);
  engine::input().Press(start, stroke.finger);
  for (int i = 1; i <= frames; ++i) {
    world.Step();
    const float part = static_cast<float>(i) / static_cast<float>(frames);
    if (stroke.way != engine::Vec2{}) {
      engine::input().Move(start + stroke.way * (engine::screen().width * part), stroke.finger);
    }
  }
  world.Step();
  engine::input().Release(stroke.finger);
  world.Run(stroke.rest);
}

TEST(ControlKit, TellsWhatTheFingerDid) {
  const std::vector<std::string> names = {"Left", "Right",     "Up",     "Down",
                                          "Tap",  "DoubleTap", "Escape", "Touch"};
  struct Case {
    const char* what;
    std::vector<Stroke> strokes;
    std::string told;
  };
  const Case cases[] = {
      {"a careful drag", {{.way = {1.f / 9, 0}, .seconds = 0.5}}, "Touch Right "},
      {"a long one is one swipe", {{.way = {-0.4f, 0.1f}, .seconds = 0.2}}, "Touch Left "},
      {"as far across as up", {{.way = {0.1f, -0.1f}, .seconds = 0.1}}, "Touch Down "},
      {"a mouse may take its time", {{.way = {0.09f, 0}, .seconds = 3}}, "Touch Right "},
      {"a finger may not, but that is no tap", {{.way = {0.09f, 0}, .seconds = 1, .finger = 1}}, "Touch "},
      {"a trembling click", {{.way = {0.01f, 0}}}, "Touch Tap "},
      {"clicks 0.25 s apart", {{.rest = 0.2}, {.rest = 0.1}, {}}, "Touch Tap Touch DoubleTap Touch Tap "},
      {"0.35 s apart", {{.rest = 0.3}, {}}, "Touch Tap Touch Tap "},
      {"a swipe between them", {{}, {.way = {0, 0.1f}}, {}}, "Touch Tap Touch Up Touch Tap "},
  };
  for (const float width : {540.f, 1080.f}) {
    for (const Case& each : cases) {
      engine::World world;
      engine::screen().Resize(width, width * 16 / 9);
      std::string told;
      SceneObject::Make("Hand").Add<ControlKit>().OnSwipe = [&](Actions action) {
        told += names[static_cast<std::size_t>(action)] + " ";
      };
      for (const Stroke& stroke : each.strokes) Draw(world, stroke);
      world.Run(0.1);
      EXPECT_EQ(told, each.told) << each.what << ", " << width << " pixels wide";
    }
  }
}

TEST(ControlKit, HearsASwipeButNoTapWhereAClickHasJustClosedAWindow) {
  engine::World world;
  std::vector<Actions> told;
  SceneObject::Make("Hand").Add<ControlKit>().OnSwipe = [&](Actions action) { told.push_back(action); };
  for (const engine::Vec2 way : {engine::Vec2{}, {0.1f, 0}}) {
    engine::Button& button =
        engine::ui::AddButton(engine::ui::AddCanvas("Window"), "Continue", {.size = {200, 200}});
    button.onClick.Add([&] { button.Object().SetActive(false); });
    Draw(world, {.rest = 0.1});
    told.clear();
    Draw(world, {.way = way, .rest = 0.5});
    EXPECT_EQ(told, way == engine::Vec2{} ? std::vector<Actions>{} : std::vector{Actions::Right});
  }
}

TEST(ControlKit, WaitsUntilOneFingerIsLeft) {
  engine::World world;
  int swipes = 0;
  SceneObject::Make("Hand").Add<ControlKit>().OnSwipe = [&](Actions action) {
    swipes += action != Actions::Touch;
  };
  for (const int finger : {1, 2}) engine::input().Press({100, 100}, finger);
  world.Step();
  for (const int finger : {1, 2}) engine::input().Move({200, 100}, finger);
  world.Step();
  engine::input().Release(1);
  world.Step();
  engine::input().Move({300, 100}, 2);
  world.Step();
  engine::input().Release(2);
  world.Step();
  EXPECT_EQ(swipes, 0) << "two fingers came down, and no press began with one";
  engine::input().PressBack();
  world.Step();
  EXPECT_EQ(swipes, 1);
}

}  // namespace
