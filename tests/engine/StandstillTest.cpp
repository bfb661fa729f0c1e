#include <fmt/format.h>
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
  void Resumed() override {
    Note("window back");
    After(0.2, [this] { Note("a moment later"); });
  }
  void Destroyed() override { Note("gone"); }
};

struct Guest : Component {
  int updates = 0;
  void Update() override { ++updates; }
};

// Meanwhile the window is hidden and comes back, which everybody hears at once.
std::string Travel(int stops) {
  std::string diary;
  engine::World world;
  SceneObject::Make("Traveller").Add<Traveller>().diary = &diary;
  const auto hideWindow = [&world] { world.Pause(), world.Resume(); };
  if (stops == 0) hideWindow();
  for (int stop = 0; stop < stops; ++stop) {
    SceneObject& object = SceneObject::Make("Guest");
    Guest& guest = object.Add<Guest>();
    engine::objects().standstill.Begin(object);
    const std::string before = diary;
    world.Run(1);
    EXPECT_EQ(guest.updates, 60);
    EXPECT_EQ(diary, before);
    if (stop == 0) hideWindow();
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
