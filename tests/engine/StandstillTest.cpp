#include <gtest/gtest.h>

#include <string>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/motion/Tween.h"
#include "engine/outside/Answer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Standstill.h"

namespace {

// Writes down what happens to it, and when.
struct Traveller : Component {
  std::string* diary = nullptr;

  void Note(std::string_view what) {
    *diary += fmt::format("{} {:.3f} {}\n", what, engine::clock().Now(), engine::clock().Frame());
  }
  void Started() override {
    Note("started");
    Every(0.1, [this] { Note("step"); });
    Start(AwaitEnds());
    engine::Tween::MoveX(Object(), 1, 0.5).OnDone(this, [this] { Note("arrived"); });
    engine::answers().Add([this] { Note("answer"); }, 0.4f);
    Object().Destroy(0.7);
  }
  Steps AwaitEnds() {
    co_await engine::EndOfFrame();
    Note("end of frame");
    co_await engine::UnscaledSeconds(0.3);
    Note("unscaled");
  }
  void Update() override { Note("update"); }
  void Destroyed() override { Note("gone"); }
};

struct Guest : Component {
  int updates = 0;
  void Update() override { ++updates; }
};

std::string Travel(int stops) {
  std::string diary;
  engine::World world;
  SceneObject::Make("Traveller").Add<Traveller>().diary = &diary;
  for (; stops > 0; --stops) {
    SceneObject& object = SceneObject::Make("Guest");
    Guest& guest = object.Add<Guest>();
    engine::objects().standstill.Begin(object);
    const std::string before = diary;
    world.Run(1);
    EXPECT_EQ(guest.updates, 60);
    EXPECT_EQ(diary, before);
    object.Destroy();
    world.Step();
    world.Step();
  }
  world.RunUntil([] { return engine::clock().Now() > 2; });
  return diary;
}

TEST(Standstill, OnlyItsObjectLivesAndTheOthersMissNothing) {
  const std::string way = Travel(0);
  EXPECT_NE(way.find("gone"), std::string::npos);
  EXPECT_EQ(Travel(20), way);
}

}  // namespace
