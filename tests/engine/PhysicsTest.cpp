#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Collider.h"
#include "engine/motion/Physics.h"
#include "engine/ui/Build.h"
#include "engine/ui/TouchHandlers.h"

namespace {

using engine::BoxCollider;
using engine::CircleCollider;
using engine::Collider;
using engine::PolygonCollider;
using engine::Vec2;

std::string NameAt(Vec2 point) {
  const Ref<Collider> collider = Collider::At(point);
  return collider ? collider->Object().Name() : "none";
}

TEST(Colliders, ShapesFollowTheirObject) {
  engine::World world;
  SceneObject& plate = SceneObject::Make("plate");
  plate.Add<BoxCollider>().size = {2, 1};
  plate.SetPosition({5, 5});
  SceneObject& ball = SceneObject::Make("ball");
  ball.Add<CircleCollider>();
  SceneObject& hook = SceneObject::Make("hook");
  hook.Add<PolygonCollider>().corners = {{0, 0}, {3, 0}, {3, 3}, {2, 3}, {2, 1}, {0, 1}};  // has a dent
  hook.SetPosition({0, -9});
  EXPECT_EQ(NameAt({5.9f, 5}), "plate");
  EXPECT_EQ(NameAt({0.4f, 0.4f}), "none");
  EXPECT_EQ(NameAt({0.3f, 0.3f}), "ball");
  EXPECT_EQ(NameAt({2.5f, -7}), "hook");
  EXPECT_EQ(NameAt({1, -7}), "none");
  plate.SetLocalRotation(90);
  ball.SetLocalScale(3);
  EXPECT_EQ(NameAt({5.9f, 5}), "none");
  EXPECT_EQ(NameAt({5, 5.9f}), "plate");
  EXPECT_EQ(NameAt({1.4f, 0}), "ball");
  plate.SetActive(false);
  EXPECT_EQ(NameAt({5, 5}), "none");
}

TEST(Colliders, TheFrontMostAnswers) {
  engine::World world;
  const auto make = [](const char* name, float depth, int order) {
    SceneObject& object = SceneObject::Make(name);
    object.Add<BoxCollider>();
    object.Add<engine::Sprite>().order = order;
    object.SetPosition({0, 0, depth});
  };
  make("raised", 5, 1);
  make("near", -1, 0);
  make("far", 1, 0);
  EXPECT_EQ(NameAt({0, 0}), "raised");
  SceneObject::Find("raised")->Destroy();
  EXPECT_EQ(NameAt({0, 0}), "near");
}

TEST(Colliders, ElementsOfAWindowLieAsTheyAreDrawn) {
  engine::World world;
  SceneObject::Make("piece").Add<BoxCollider>().size = {20, 20};
  SceneObject& canvas = SceneObject::Make("Canvas");
  canvas.Add<engine::Canvas>().layer = engine::SortingLayer::UILayer;
  engine::UiRect& window = engine::ui::AddRect(canvas, "LaserBg", {.size = {1080, 1920}});
  window.Object().Add<BoxCollider>();
  engine::UiRect& button = engine::ui::AddRect(window, "CloseButton", {.at = {300, 500}, .size = {100, 100}});
  button.Object().Add<BoxCollider>();
  EXPECT_EQ(NameAt(window.Object().Position().xy()), "LaserBg");
  EXPECT_EQ(NameAt(button.Object().Position().xy()), "CloseButton");
  canvas.SetActive(false);
  EXPECT_EQ(NameAt({0, 0}), "piece");
}

struct Bell : Component, engine::ClickHandler {
  int rings = 0;
  void OnClick() override { ++rings; }
};

TEST(Colliders, FingersReachThemWhereNoElementLies) {
  engine::World world;
  SceneObject& tower = SceneObject::Make("tower");
  Bell& bell = tower.Add<Bell>();
  tower.Add<BoxCollider>().size = {2, 2};
  engine::Hand().TapCell(0, 0);
  engine::Hand().TapCell(3, 0);
  EXPECT_EQ(bell.rings, 1);
}

struct Beam : Component, engine::AreaHandler {
  std::string heard;
  void OnAreaEnter(Collider& other) override { heard += "+" + other.Object().Name() + " "; }
  void OnAreaExit(Collider& other) override { heard += "-" + other.Object().Name() + " "; }
};

TEST(Areas, HearWhatEntersAndLeavesThem) {
  engine::World world;
  SceneObject& laser = SceneObject::Make("laser");
  Beam& beam = laser.Add<Beam>();
  BoxCollider& area = laser.Add<BoxCollider>();
  area.size = {10, 0.5f};
  area.area = true;
  for (const char* name : {"a", "b", "c"}) {
    SceneObject::Make(name).Add<CircleCollider>();
  }
  const auto heard = [&] {
    world.Run(0.05);
    return std::exchange(beam.heard, {});
  };
  SceneObject::Find("c")->SetPosition({0, 2});
  EXPECT_EQ(heard(), "+a +b ");
  EXPECT_EQ(heard(), "");
  SceneObject::Find("a")->SetPosition({0, 2});
  SceneObject::Find("c")->SetPosition({4, 0.7f});
  EXPECT_EQ(heard(), "-a +c ");
  SceneObject::Find("b")->Destroy();
  EXPECT_EQ(heard(), "-b ");
  laser.SetActive(false);
  EXPECT_EQ(heard(), "-c ");
}

}  // namespace
