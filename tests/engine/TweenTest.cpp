#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/motion/Tintable.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Clock.h"
#include "support/Log.h"

namespace {

using engine::Ease;
using engine::Tween;

struct Lamp : Component, engine::Tintable, engine::Fillable, engine::Anchored {
  engine::Color color;
  engine::Vec2 anchored;
  float fill = 0;

  engine::Color GetColor() const override { return color; }
  void SetColor(engine::Color value) override { color = value; }
  float GetFill() const override { return fill; }
  void SetFill(float share) override { fill = share; }
  engine::Vec2 GetAnchoredPosition() const override { return anchored; }
  void SetAnchoredPosition(engine::Vec2 position) override { anchored = position; }
};

class TweenTest : public testing::Test {
 protected:
  int FramesUntilEnd(const Tween& tween) {
    int frames = 0;
    for (; tween.IsRunning() && frames < 1000; ++frames) _world.Step();
    return frames;
  }

  engine::World _world;
  SceneObject& _parent = SceneObject::Make("parent");
  SceneObject& _object = _parent.AddChild("object");
  Ref<Lamp> _lamp = _object.Add<Lamp>();
};

TEST_F(TweenTest, ArrivesExactlyAfterAsManyFramesAsItSays) {
  _parent.SetLocalPosition({0.1f, 0.7f});
  EXPECT_EQ(FramesUntilEnd(Tween::Move(_lamp, {3, 0.3f}, 0.2)), 12);
  EXPECT_EQ(_object.Position(), engine::Vec3(3, 0.3f));
  EXPECT_EQ(FramesUntilEnd(Tween::MoveLocal(_object, {0.1f, 0.3f, -1}, 0).Ease(Ease::OutBack)), 1);
  EXPECT_EQ(_object.LocalPosition(), engine::Vec3(0.1f, 0.3f, -1));
  EXPECT_EQ(FramesUntilEnd(Tween::MoveLocalX(_object, 2, 0.1).Delay(0.1)), 12);
  EXPECT_EQ(_object.LocalPosition(), engine::Vec3(2, 0.3f, -1));

  engine::clock().SetScale(3);
  EXPECT_EQ(FramesUntilEnd(Tween::Scale(_object, 2, 0.2)), 4);
  engine::clock().SetScale(0);
  EXPECT_EQ(FramesUntilEnd(Tween::Rotate(_object, 90, 0.2).Unscaled()), 12);
  EXPECT_EQ(_object.LocalScale(), engine::Vec3(2, 2, 2));
  EXPECT_EQ(_object.LocalRotation(), 90);
}

TEST_F(TweenTest, ChangesWhatComponentsOffer) {
  float counted = 0;
  Tween::Tint(_object, engine::Color{0, 0.5f, 1, 1}, 0.1);
  Tween::Fill(_lamp, 0.75f, 0.1);
  Tween::MoveAnchored(_lamp, {10, 20}, 0.1);
  Tween::Value(_object, 10, 20, 0.1, [&](float value) { counted = value; }).Ease(Ease::Linear);
  _world.Run(0.05);
  EXPECT_NEAR(counted, 15, 1e-3);
  _world.Run(0.05);
  Tween::Fade(_lamp, 0, 0.1);
  _world.Run(0.1);
  EXPECT_EQ(_lamp->color, (engine::Color{0, 0.5f, 1, 0}));
  EXPECT_EQ(_lamp->fill, 0.75f);
  EXPECT_EQ(_lamp->anchored, (engine::Vec2{10, 20}));
  EXPECT_EQ(counted, 20);
  EXPECT_EQ(FramesUntilEnd(Tween::Fade(_parent, 0, 0.1)), 6) << "nothing to fade: it ends all the same";
}

TEST_F(TweenTest, JumpsAndPathsPassWhereTheyShould) {
  Tween::JumpLocal(_object, {0, 0}, 0.5f, 0.2).Ease(Ease::Linear);
  _world.Run(0.1);
  EXPECT_NEAR(_object.LocalPosition().y, 0.5f, 1e-3);
  _world.Run(0.1);
  EXPECT_EQ(_object.LocalPosition(), engine::Vec3());
  Tween::Path(_object, {{1, 0}, {1, 1}}, 0.2).Ease(Ease::Linear);
  _world.Run(0.1);
  EXPECT_NEAR(engine::Distance(_object.Position(), {1, 0}), 0, 1e-3);
  _world.Run(0.1);
  EXPECT_EQ(_object.Position(), engine::Vec3(1, 1));
}

TEST_F(TweenTest, LegsOfAChainPassOnWhatIsLeftOfAFrame) {
  int arrivals = 0;
  Tween chain = Tween::MoveLocalX(_object, 1, 0.07);
  for (int leg = 2; leg <= 10; ++leg) {
    chain = chain.Then(Tween::MoveLocalX(_object, static_cast<float>(leg), 0.07));
  }
  chain.OnDone([&] { ++arrivals; });
  EXPECT_EQ(FramesUntilEnd(chain), 42);
  EXPECT_EQ(_object.LocalPosition().x, 10);
  EXPECT_EQ(arrivals, 1);

  Tween::MoveLocalX(_object, 0, 0.1).Then(Tween::MoveLocalX(_object, 5, 0.1)).Kill();
  _world.Run(0.3);
  EXPECT_EQ(_object.LocalPosition().x, 10) << "killing the end of a chain stops all of it";
}

TEST_F(TweenTest, EndsAreToldWhateverHappens) {
  std::string heard;
  const auto follow = [&](Tween tween, const std::string& name) {
    tween.OnDone([&heard, name] { heard += name + " arrived. "; });
    tween.OnEnded([&heard, name] { heard += name + " ended. "; });
  };
  follow(Tween::MoveX(_object, 1, 0), "the short one");
  EXPECT_EQ(heard, "") << "never inside the starting call";
  _object.SetActive(false);
  _world.Step();
  EXPECT_EQ(std::exchange(heard, ""), "the short one arrived. the short one ended. ");

  follow(Tween::MoveX(_object, 1, 1), "the killed one");
  Tween::KillBelow(_parent);
  EXPECT_EQ(std::exchange(heard, ""), "the killed one ended. ");

  follow(Tween::MoveX(_object, 1, 0.1).Then(Tween::MoveX(_object, 2, 0.1)), "the orphan");
  _object.Destroy();
  _world.Run(0.5);
  EXPECT_EQ(std::exchange(heard, ""), "the orphan ended. ");

  follow(Tween::MoveX(_lamp, 1, 1), "a move of nothing");
  _world.Step();
  EXPECT_EQ(heard, "a move of nothing ended. ");
  EXPECT_EQ(engine::tweens().Count(), 0);
}

TEST_F(TweenTest, CallbacksMayStartAndKillTweensAndFail) {
  SceneObject& starter = SceneObject::Make("starter");
  Component* owner = &starter.Add<Lamp>();
  Tween::MoveX(_object, 1, 0.1).OnDone([this] {
    Tween::KillAll(_object);
    for (int i = 0; i < 100; ++i) Tween::MoveX(_object, 2, 0.1);
    throw std::runtime_error("ouch");
  });
  Tween::MoveY(_object, 1, 5).OnDone(owner, [] { ADD_FAILURE() << "killed"; });
  Tween::Scale(_parent, 1, 0.1).OnDone(owner, [] { ADD_FAILURE() << "its owner has gone"; });
  starter.Destroy();
  _world.Run(0.2);
  EXPECT_EQ(_object.LocalPosition().x, 2);
  EXPECT_EQ(support::TakeErrors(), std::vector<std::string>{"object: tween's OnDone: ouch"});
}

Steps Travel(Ref<SceneObject> object) {
  co_await Tween::MoveX(object, 1, 0.1);
  co_await Tween::MoveX(object, 2, 0.1);
}

TEST_F(TweenTest, StepsWaitForThem) {
  const Running travel = _lamp->Start(Travel(&_object));
  _world.Run(0.2);
  EXPECT_FALSE(travel);
  EXPECT_EQ(_object.Position().x, 2);
}

TEST_F(TweenTest, AShakeMovesThePictureOnly) {
  Tween::Shake(_object, {0.2f, 0.2f}, 0.5, {.count = 20});
  float widest = 0;
  for (int frame = 0; frame < 30; ++frame) {
    _world.Step();
    EXPECT_EQ(_object.Position(), engine::Vec3());
    widest = std::max(widest, engine::Length(_object.Drawn().offset));
  }
  EXPECT_GT(widest, 0.1f);
  EXPECT_EQ(_object.Drawn().offset, engine::Vec2());
}

TEST(EaseTest, CurvesPassThroughTheirKeysAndEasesEndAtOne) {
  for (int ease = 0; ease <= static_cast<int>(Ease::SmoothStep); ++ease) {
    const auto each = static_cast<Ease>(ease);
    EXPECT_EQ(engine::Eased(each, 0), 0);
    EXPECT_EQ(engine::Eased(each, 1), 1);
    EXPECT_NEAR(engine::Eased(each, 0.999f), 1, 0.02) << ease;
    EXPECT_NEAR(engine::Eased(each, 0.001f), 0, 0.02) << ease;
  }
  const engine::Curve bump({{0, 0, 0, 2}, {0.5f, 1}, {1, 0, -2, 0}});
  EXPECT_EQ(bump.At(0.5f), 1);
  EXPECT_NEAR(bump.At(0.25f), 0.625f, 1e-5);
  EXPECT_EQ(bump.At(2), 0);
  EXPECT_NEAR(engine::Curve::Through({{0, 0}, {1, 1}, {2, 2}}).At(0.3f), 0.3f, 1e-5);
}

}  // namespace
