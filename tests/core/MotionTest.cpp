#include <gtest/gtest.h>

#include "engine/World.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "spare/AnimPlay.h"
#include "spare/CloudMove.h"
#include "spare/Move2D.h"

namespace {

TEST(Move2D, FollowsItsCurveAndEndsOnce) {
  engine::World world;
  struct Case {
    decltype(&Move2D::createMove_Bounce3) create;
    float at;  // seconds of two
    engine::Vec3 place;
  };
  const Case cases[] = {
      {&Move2D::createMove_CurveUp, 1, {2, 1.5f + 1.25f}},  // half the way of 3, and the arc's own height
      {&Move2D::createMove_CurveUpDown, 1, {2, 1.5f + 2}},
      {&Move2D::createMove_Bounce3, 0.7f, {1.4f, 1.05f + 2}},
      {&Move2D::createMove_Bounce3, 1.4f, {2.8f, 2.1f}},
      {&Move2D::createMove_Bounce3, 1.6f, {3.2f, 2.4f + 2.f / 3}},
  };
  for (const Case& each : cases) {
    SceneObject& ball = SceneObject::Make("ball");
    const Ref<Move2D> move = each.create(ball, {4, 3}, 2, 2, Move2D::DefaultCoefficient);
    int ends = 0;
    engine::Vec3 seen;
    move->OverMove = [&](SceneObject&) { ++ends; };
    move->RunTime = [&](SceneObject& object, const Move2D::RunTimeEventArgs& args) {
      if (std::abs(args.runTime - each.at) < 0.005f) seen = object.LocalPosition();
    };
    world.Run(3);
    EXPECT_NEAR(seen.x, each.place.x, 0.02);
    EXPECT_NEAR(seen.y, each.place.y, 0.02);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(move);
  }
}

TEST(CloudMove, ComesBackOnTheOtherSide) {
  engine::World world;
  CloudMove& cloud = SceneObject::Make("cloud").Add<CloudMove>();
  cloud.Object().SetPosition({9.99f, 3});
  world.Run(0.1);
  EXPECT_LT(cloud.Object().Position().x, -9.9f);
  EXPECT_EQ(cloud.Object().Position().y, 3);
}

TEST(AnimPlay, CallsBackInGameTimeUnlessTheOwnerHasGone) {
  engine::World world;
  SceneObject& object = SceneObject::Make("lamp");
  const Ref<engine::Animator> lamp = object.Add<engine::Animator>().Use({{.name = "Glow", .length = 0.5}});
  std::string heard;
  const auto say = [&heard](std::string what) { return [&heard, what] { heard += what + " "; }; };
  AnimPlay::PlayAnim(nullptr, "Glow", say("nobody"));
  EXPECT_EQ(heard, "nobody ");
  AnimPlay::PlayAnim(lamp, "Shine", say("unknown"));
  AnimPlay::PlayAnim(lamp, "Glow", say("glow"));
  AnimPlay::PlayAnim(lamp, "Glow", lamp.get(), say("owner"));
  world.Step();
  EXPECT_EQ(heard, "nobody unknown ");
  engine::clock().SetScale(0);
  world.Run(1);
  engine::clock().SetScale(1);
  object.Destroy();
  world.Run(0.45);
  EXPECT_EQ(heard, "nobody unknown ");
  world.Run(0.1);
  EXPECT_EQ(heard, "nobody unknown glow ");
}

}  // namespace
