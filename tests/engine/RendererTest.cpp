#include <gmock/gmock.h>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Brush.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DarkSheet.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Surroundings.h"
#include "engine/motion/Animator.h"

namespace engine {
namespace {

std::vector<std::string> drawn;  // in the order of the last frame

class Mark : public Visual {
 public:
  void Draw(Brush& brush) const override { drawn.push_back(Object().Name()); }
};

class CanvasMark : public Mark {
 public:
  bool OnCanvas() const override { return true; }
};

class Canvas : public Surrounding {
 public:
  int order = 0;
  void Enter(DrawScope& scope) const override {
    scope.group = {.layer = SortingLayer::UILayer, .order = order, .canvas = true};
  }
};

int Difference(std::uint32_t a, std::uint32_t b) {
  const auto part = [&](int at) { return std::abs(int(a >> at & 255) - int(b >> at & 255)); };
  return std::max({part(0), part(8), part(16)});
}
bool Alike(std::uint32_t a, std::uint32_t b) { return Difference(a, b) < 3; }

class RendererTest : public testing::Test {
 protected:
  RendererTest() { SceneObject::Make("Camera").Add<Camera>(); }

  template <class T = Mark>
  static T& Add(const char* name, SceneObject* parent = nullptr) {
    return SceneObject::Make(name, parent).Add<T>();
  }
  std::vector<std::string> Order() {
    drawn.clear();
    world.Step();
    Renderer().Draw();
    return drawn;
  }

  World world;
};

TEST_F(RendererTest, SortsByLayerThenOrderThenDepthThenAge) {
  Add("lit").layer = SortingLayer::Cage;
  Add("mask").layer = SortingLayer::Effect;
  Add("raised").order = 200;
  Add("near").Object().SetPosition({0, 0, -1});
  Add("old");
  Add("young");
  Add("hidden").Object().SetActive(false);
  Add("faded").color.a = 0;
  EXPECT_THAT(Order(), testing::ElementsAre("old", "young", "near", "raised", "mask", "lit"));
}

TEST_F(RendererTest, NothingComesBetweenThePartsOfAGroup) {
  SceneObject& group = SceneObject::Make("group");
  group.Add<SortingGroup>().order = 1;
  Add("top part", &group).order = 9;
  Add("low part", &group).order = -9;
  Add("between").order = 5;
  Add("below");
  EXPECT_THAT(Order(), testing::ElementsAre("below", "low part", "top part", "between"));
}

TEST_F(RendererTest, AWindowIsNotSeenBeforeItIsFilledIn) {
  SceneObject& canvas = SceneObject::Make("canvas");
  canvas.Add<Canvas>();
  Add<CanvasMark>("label", &canvas);
  drawn.clear();
  Renderer().Draw();
  EXPECT_THAT(drawn, testing::IsEmpty());
  EXPECT_THAT(Order(), testing::ElementsAre("label"));
}

TEST_F(RendererTest, ACanvasDrawsItsElementsInTreeOrderAndLetsSpritesSortThemselves) {
  SceneObject& upper = SceneObject::Make("upper canvas");
  upper.Add<Canvas>().order = 1;
  SceneObject& canvas = SceneObject::Make("canvas");
  canvas.Add<Canvas>();
  Add<CanvasMark>("button", &upper);
  Add<CanvasMark>("panel", &canvas).order = 99;
  Add<CanvasMark>("label", &canvas);
  Add("sparkle", &canvas).layer = SortingLayer::Effect;
  canvas.Child("label")->SetSiblingIndex(0);
  EXPECT_THAT(Order(), testing::ElementsAre("sparkle", "label", "panel", "button"));
}

TEST_F(RendererTest, AnInnerClipNeverShowsMoreThanItsOuter) {
  struct Flood : Visual {
    void Draw(Brush& brush) const override { brush.Fill({-100, -100, 200, 200}, color); }
  };
  Camera::main->size = 4;
  Camera::main->background = {0, 0, 0, 1};
  screen().Resize(8, 8);
  SceneObject& outer = SceneObject::Make("outer");
  outer.Add<ClipArea>().area = {-1, -1, 2, 2};
  SceneObject& inner = outer.AddChild("inner");
  inner.Add<ClipArea>().area = {0, -3, 9, 9};
  inner.Add<Flood>();
  world.Step();
  Renderer renderer;
  const Bitmap& frame = renderer.Draw();
  EXPECT_EQ(std::ranges::count(frame.pixels, 0xffffffff), 2);
  EXPECT_EQ(frame.Row(3)[4], 0xffffffff);
  EXPECT_EQ(frame.Row(4)[4], 0xffffffff);
}

TEST_F(RendererTest, PaintsOnlyWhatHasChangedAndShowsTheSame) {
  Sprite &mover = Add<Sprite>("mover"), &rester = Add<Sprite>("rester");
  mover.picture = rester.picture = "jewels/jewel_red";
  DarkSheet& sheet = Add<DarkSheet>("sheet");
  sheet.color = {0, 0, 0, 0.3f};
  Renderer renderer;
  renderer.Draw();
  renderer.Draw();
  EXPECT_TRUE(renderer.Changed().empty());

  const std::function<void()> changes[] = {
      [&] { mover.Object().SetPosition({0.4f, 0.3f}); },
      [&] { mover.picture = "jewels/jewel_blue"; },
      [&] { mover.order = 1; },
      [&] { mover.Object().SetRotation(30); },
      [&] { mover.color.a = 0.5f; },
      [&] { mover.additive = true; },
      [&] { rester.filled = 0.6f, rester.fillFrom = FillFrom::Clock; },
      [&] { sheet.holes = {{0, 0, 1, 1}}; },
      [&] { mover.Object().SetActive(false); },
      [&] { screen().Resize(300, 500); },
  };
  for (const auto& change : changes) {
    change();
    EXPECT_TRUE(std::ranges::equal(renderer.Draw().pixels, Renderer().Draw().pixels, Alike))
        << &change - changes;
    ASSERT_FALSE(renderer.Changed().empty());
    if (&change == changes) EXPECT_LT(renderer.Changed().front().Height(), screen().height / 3);
  }
}

// It is kept turned while something moves behind it.
TEST_F(RendererTest, ALargePictureThatRestsAskewShowsEachOfItsChanges) {
  Sprite &large = Add<Sprite>("large"), &mover = Add<Sprite>("mover");
  large.picture = mover.picture = "jewels/jewel_red";
  large.Object().SetRotation(12);
  large.Object().SetLocalScale(2);
  large.order = 1;
  SceneObject& other = SceneObject::Make("other");
  const std::function<void()> changes[] = {
      [] {},
      [&] { large.picture = "jewels/jewel_blue"; },
      [&] { large.color = {1, 0.5f, 1, 0.7f}; },
      [&] { large.additive = true; },
      [&] { large.Object().SetRotation(13); },
      [&] { large.Object().SetPosition({0.3f, 0.1f}); },
      [&] { large.mirrored = true; },
      [&] { large.Object().SetParent(&other), other.Add<ClipArea>(); },
      [&] { large.filled = 0.5f; },
      [&] { screen().Resize(900, 1600); },
  };
  Renderer renderer;
  for (const auto& change : changes) {
    change();
    for (int frame = 0; frame < 6; ++frame) {
      mover.Object().SetPosition({0.1f * static_cast<float>(frame), 0});
      EXPECT_TRUE(std::ranges::equal(renderer.Draw().pixels, Renderer().Draw().pixels, Alike))
          << &change - changes << " " << frame;
    }
  }
}

TEST_F(RendererTest, WhatLiesUnderAnOpaquePictureIsPaintedOnceItShows) {
  screen().Resize(540, 960);
  Bitmap wood(400, 400, 0xff805020);
  for (int y = 0; y < 30; ++y) std::fill_n(wood.Row(y), 200, 0u);  // a notch
  Pictures::Make("door", std::move(wood));
  Sprite &door = Add<Sprite>("door"), &mover = Add<Sprite>("mover");
  door.picture = "door";
  door.size = {5, 5};
  door.order = 1;
  mover.picture = "jewels/jewel_red";
  Renderer renderer;
  renderer.Draw();
  mover.Object().SetPosition({0.5f, 0.5f});
  renderer.Draw();
  EXPECT_TRUE(renderer.Changed().empty());

  const std::function<void()> changes[] = {
      [&] { mover.Object().SetPosition({-2, 2.3f}); },  // behind the notch
      [&] { door.Object().SetPosition({2, -1.03f}); },
      [&] { door.mirrored = true; },
      [&] { door.filled = 0.4f; },
      [&] { door.filled = 1, door.color.a = 0.9f; },
      [&] { door.color.a = 1, door.additive = true; },
      [&] { door.additive = false, door.Object().SetRotation(5); },
      [&] { door.Object().SetRotation(0), door.order = -1; },
      [&] { door.order = 1, door.size = {4.1f, 7.7f}; },
      [&] { door.Object().SetActive(false); },
  };
  for (const auto& change : changes) {
    change();
    EXPECT_TRUE(std::ranges::equal(renderer.Draw().pixels, Renderer().Draw().pixels, Alike))
        << &change - changes;
  }
}

// Also when it stands upright for a moment.
TEST_F(RendererTest, SoftLightTurnsInEvenSteps) {
  struct Light : Visual {
    void Draw(Brush& brush) const override { brush.Picture("effects/rays", {-4, -4, 8, 8}, {.soft = true}); }
  };
  screen().Resize(540, 960);
  Light& light = Add<Light>("light");
  light.color.a = 0.5f;
  Renderer renderer;
  Pixels last = renderer.Draw().pixels;
  std::vector<double> steps;
  for (int frame = 0; frame < 24; ++frame) {
    light.Object().SetRotation(-3 + 0.25f * static_cast<float>(frame));
    const Pixels& shown = renderer.Draw().pixels;
    if (frame > 1 && !renderer.Changed().empty()) {
      steps.push_back(0);
      for (std::size_t i = 0; i < last.size(); ++i) steps.back() += Difference(shown[i], last[i]);
    }
    last = shown;
  }
  EXPECT_NEAR(static_cast<double>(steps.size()), 11, 1);
  EXPECT_LT(std::ranges::max(steps), 1.2 * std::ranges::min(steps));
}

TEST_F(RendererTest, InAHurryAPictureGetsSharpOnceItRests) {
  Sprite& sprite = Add<Sprite>("large");
  sprite.picture = "jewels/jewel_red";
  Renderer renderer;
  renderer.Hurry();
  for (const float scale : {4.0f, 4.2f, 1.0f}) {
    sprite.Object().SetLocalScale(scale);
    const Pixels sharp = Renderer().Draw().pixels;
    for (int frame = 0; renderer.Draw().pixels != sharp; ++frame) ASSERT_LT(frame, 100000) << scale;
  }
}

// It is drawn once, for the size in which it will rest.
TEST_F(RendererTest, InAHurryWhatAClipLetsGrowIsSharpWhenItArrives) {
  static const ClipTable shows = {{.name = "Show", .length = 0.2, .motion = {Motion::ScaleIn()}}};
  Sprite& sprite = Add<Sprite>("small");
  sprite.picture = "jewels/jewel_red";
  sprite.Object().Add<Animator>().Use(shows, "Show");
  Renderer renderer;
  renderer.Hurry();
  for (int frame = 0; frame < 13; ++frame) {
    renderer.Draw();
    world.Step();
  }
  EXPECT_EQ(renderer.Draw().pixels, Renderer().Draw().pixels);
}

TEST_F(RendererTest, CameraPointsConvertBothWays) {
  screen().Resize(540, 960);
  Camera& camera = *Camera::main;
  camera.size = 8;
  camera.Object().SetPosition({4, 5, -10});
  const struct {
    Vec2 world, screen, viewport;
  } cases[] = {
      {{4, 5}, {270, 480}, {0.5f, 0.5f}}, {{-0.5f, -3}, {0, 0}, {0, 0}}, {{8.5f, 13}, {540, 960}, {1, 1}}};
  for (const auto& c : cases) {
    EXPECT_EQ(camera.WorldToScreen(c.world), c.screen);
    EXPECT_EQ(camera.WorldToViewport(c.world), c.viewport);
    EXPECT_EQ(camera.ScreenToWorld(c.screen).xy(), c.world);
    EXPECT_EQ(camera.ViewportToWorld(c.viewport).xy(), c.world);
  }
}

TEST_F(RendererTest, ParticlesLiveByTheClockWithoutBeingDrawn) {
  Particles& burst = SceneObject::Make("burst").Add<Particles>();
  burst.life = 0.5f;
  Particles& glow = SceneObject::Make("glow").Add<Particles>();
  glow.count = 10;
  glow.life = 0.5f;
  glow.loops = true;
  EXPECT_GT(burst.Alive(), 0);
  world.Run(0.6);
  EXPECT_EQ(burst.Alive(), 0);
  EXPECT_EQ(glow.Alive(), 10);
  glow.Stop();
  EXPECT_EQ(glow.Alive(), 10);
  world.Run(0.6);
  EXPECT_EQ(glow.Alive(), 0);
}

}  // namespace
}  // namespace engine
