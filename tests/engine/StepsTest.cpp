#include <gtest/gtest.h>

#include <set>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sequences.h"
#include "engine/scene/Steps.h"
#include "engine/scene/Templates.h"
#include "support/Log.h"

namespace {

struct Actor : Component {
  std::string heard;
  int guards = 0;

  struct Guard {
    Ref<Actor> actor;
    explicit Guard(Ref<Actor> of) : actor(of) { ++of->guards; }
    ~Guard() {
      if (actor) --actor->guards;
    }
  };

  Steps Wait(double seconds, std::string word) {
    const Guard guard(this);
    co_await Seconds(seconds);
    heard += word;
  }
  Steps Sing() {
    heard += "a";
    co_await Wait(0.1, "b");
    co_await Wait(0, "c");
    heard += "d";
  }
  Steps Fail() {
    co_await NextFrame();
    throw std::runtime_error("lost my voice");
  }
  Steps LeaveAndGoOn(std::shared_ptr<std::string> diary) {
    const Guard guard(this);
    Object().DestroyNow();
    *diary += IsLeaving() ? "gone " : "WRONG ";
    co_await NextFrame();
    *diary += "WRONG";
  }
  Steps OnController(std::shared_ptr<std::string> diary) {
    co_await Seconds(0.1);
    heard += "x";  // its memory is kept although every reference reads as none
    *diary += IsLeaving() ? "removed meanwhile" : "WRONG";
  }
};

class StepsTest : public testing::Test {
 protected:
  int FramesUntilEnd(const Running& running) {
    int frames = 0;
    for (; running && frames < 1000; ++frames) _world.Step();
    return frames;
  }

  engine::World _world;
  Ref<Actor> _actor = SceneObject::Make("actor").Add<Actor>();
};

Steps Sleep(engine::Wait wait) { co_await wait; }

TEST(Clock, TakesAsManyFramesForAWaitWheneverItBegins) {
  engine::Clock clock;
  std::set<int> lengths;
  for (int wait = 0; wait < 1000; ++wait) {
    const double begun = clock.Now();
    int frames = 0;
    for (; clock.Now() - begun < 0.5; ++frames) clock.Advance();
    lengths.insert(frames);
  }
  EXPECT_EQ(lengths.size(), 1u);
}

TEST_F(StepsTest, WaitsLastExactlyAsManyFramesAsTheySay) {
  struct Case {
    const char* what;
    engine::Wait wait;
    int frames;
  };
  for (const Case& row :
       {Case{"next frame", NextFrame(), 1}, Case{"0 s", Seconds(0), 1}, Case{"0.2 s", Seconds(0.2f), 12},
        Case{"1 s", Seconds(1), 60}, Case{"0.1 s unscaled", UnscaledSeconds(0.1), 6},
        Case{"end of frame", EndOfFrame(), 1}, Case{"true already", Until([] { return true; }), 0}}) {
    EXPECT_EQ(FramesUntilEnd(_actor->Start(Sleep(row.wait))), row.frames) << row.what;
  }
  engine::clock().SetScale(3);
  EXPECT_EQ(FramesUntilEnd(_actor->Start(Sleep(Seconds(0.2)))), 4);
  engine::clock().SetScale(0);
  EXPECT_EQ(FramesUntilEnd(_actor->Start(Sleep(UnscaledSeconds(0.2)))), 12);
}

TEST_F(StepsTest, FivePhysicsStepsFillSixFrames) {
  int steps = 0;
  const auto count = [](Ref<Actor> actor, int* counted) -> Steps {
    for (;;) {
      co_await NextPhysicsStep();
      ++*counted;
    }
  };
  _actor->Start(count(_actor, &steps));
  _world.Run(1.2);
  EXPECT_EQ(steps, 60);
}

TEST_F(StepsTest, PhysicsStepsFallAlikeInASceneThatBeginsSomeFramesLater) {
  engine::templates().AddScene("map", [] {});
  std::set<std::string> patterns;
  for (int begun = 0; begun < 6; ++begun) {
    for (int frame = 0; frame < begun; ++frame) _world.Step();
    engine::scenes().Load("map");
    std::string pattern;
    for (int frame = 0; frame < 12; ++frame) {
      const long before = engine::clock().PhysicsStep();
      _world.Step();
      pattern += std::to_string(engine::clock().PhysicsStep() - before);
    }
    patterns.insert(pattern);
  }
  EXPECT_EQ(patterns.size(), 1u) << testing::PrintToString(patterns);
}

TEST_F(StepsTest, RunAtOnceToTheirFirstWaitAndInsideEachOther) {
  const Running song = _actor->Start(_actor->Sing());
  EXPECT_EQ(_actor->heard, "a");
  EXPECT_EQ(FramesUntilEnd(song), 7);
  EXPECT_EQ(_actor->heard, "abcd");
  EXPECT_EQ(_actor->guards, 0);
}

TEST_F(StepsTest, EndWithoutGoingOnWhenTheirOwnerIsHiddenOrStopsThem) {
  _actor->Start(_actor->Sing(), "song");
  EXPECT_EQ(_actor->guards, 1);
  _actor->Stop("song");
  EXPECT_EQ(_actor->guards, 0);
  const Running song = _actor->Start(_actor->Sing());
  _actor->Object().SetActive(false);
  EXPECT_EQ(_actor->guards, 0);
  EXPECT_FALSE(song);
  EXPECT_FALSE(_actor->Start(_actor->Sing()));
  EXPECT_EQ(_actor->heard, "aa");
}

TEST_F(StepsTest, MayDestroyTheirOwnerAndRunOnToTheNextWait) {
  auto diary = std::make_shared<std::string>();
  SceneObject& stage = SceneObject::Make("stage");
  const Ref<Actor> controller = stage.Add<Actor>();
  controller->Start(_actor->OnController(diary));
  _actor->Start(_actor->LeaveAndGoOn(diary));
  EXPECT_FALSE(_actor);
  _world.Run(0.5);
  EXPECT_EQ(*diary, "gone removed meanwhile");
  EXPECT_EQ(engine::sequences().Count(), 0);
}

TEST_F(StepsTest, AnErrorEndsOnlyTheStepsThatFailed) {
  const auto parent = [](Ref<Actor> actor) -> Steps {
    co_await actor->Fail();
    co_await actor->Start(actor->Fail());
    actor->heard += "goes on";
  };
  _actor->Start(parent(_actor));
  _world.Run(0.1);
  EXPECT_EQ(_actor->heard, "goes on");
  EXPECT_EQ(support::TakeErrors().size(), 2u);
}

TEST_F(StepsTest, ALoopThatNeverWaitsCannotFreezeTheGame) {
  const auto loop = [](int* rounds) -> Steps {
    for (;;) {
      co_await Until([] { return true; });
      ++*rounds;
    }
  };
  int rounds = 0;
  _actor->Start(loop(&rounds));
  EXPECT_EQ(rounds, 1000);
  _actor->StopAll();
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST_F(StepsTest, RepeatedCallsCatchUpWithinAFrame) {
  int calls = 0;
  _actor->Every(0.005, [&calls] { ++calls; });
  _world.Run(1);
  EXPECT_NEAR(calls, 200, 1);
  _actor->After(0.1, [this] { _actor->heard += "later"; });
  _world.Run(0.1);
  EXPECT_EQ(_actor->heard, "later");
}

// The arguments of an awaited call die once, whatever their form.
TEST_F(StepsTest, ArgumentsOfAwaitedCallsAreDestroyedOnce) {
  struct Flight {
    std::string name;
    std::shared_ptr<int> cargo;
    std::function<void()> landed{};
  };
  const auto fly = [](Flight flight) -> Steps {
    co_await NextFrame();
    if (flight.landed) flight.landed();
  };
  auto cargo = std::make_shared<int>(0);
  const auto travel = [](auto flyer, std::shared_ptr<int> load) -> Steps {
    const std::string home = "a name too long to live inside the text object itself";
    co_await flyer({.name = "a name that needs memory of its own, to be freed once", .cargo = load});
    co_await flyer(
        {.name = home, .cargo = load, .landed = [home, load] { *load += static_cast<int>(home.size()); }});
  };
  _actor->Start(travel(fly, cargo));
  _world.Run(0.1);
  EXPECT_EQ(*cargo, 53);
  EXPECT_EQ(cargo.use_count(), 1);
}

}  // namespace
