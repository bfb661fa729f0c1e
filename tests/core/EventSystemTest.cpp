#include <gtest/gtest.h>

#include <algorithm>

#include "core/bus/EventSystem.h"
#include "core/bus/EventSystemMan.h"
#include "core/bus/Subscriber.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "support/Log.h"

namespace {

constexpr std::string_view kCoin = EventNameConfig::EVENT_UPDATE_COIN;
constexpr std::string_view kTask = EventNameConfig::EVENT_UPDATE_TASK;
constexpr std::string_view kShop = EventNameConfig::EVENT_OPEN_SHOP;

std::string Write(const Value& value) {
  if (value.IsNone()) return "none";
  if (!value.IsList()) return "'" + value.Text() + "'";
  std::string text;
  for (const Value& item : value.Items()) text += Write(item);
  return "[" + text + "]";
}

// Writes down what it hears, and in which frame.
struct Listener : Subscriber<> {
  Listener() : Subscriber({kCoin, kTask, kShop}, Hears::SinceCreated) {}
  void EventProcess(std::string_view cmd, const Value& p) override {
    heard += std::to_string(engine::clock().Frame() - since) +
             (cmd == kCoin   ? "coin"
              : cmd == kTask ? "task"
                             : "shop") +
             Write(p) + " ";
    if (then) std::exchange(then, {})();
  }
  std::string heard;
  long since = 0;
  std::function<void()> then;
};

Listener& Listen(std::string_view name) { return SceneObject::Make(name).Add<Listener>(); }

class Events : public testing::Test {
 protected:
  engine::World _world;
  Listener& _first = Listen("first");
  Listener& _second = Listen("second");
};

TEST_F(Events, ArriveInTheirFrameWithTheirPayload) {
  struct Case {
    const char* what;
    std::function<void()> post;  // before frame 1
    const char* heard;
  };
  const Case cases[] = {
      {"quick, nothing", [] { EventSystem::PushEvent(kCoin); }, "1coin'' "},
      {"quick, one", [] { EventSystem::PushEvent(kCoin, {5}); }, "1coin'5' "},
      {"quick, two", [] { EventSystem::PushEvent(kCoin, {5, "x"}); }, "1coin['5''x'] "},
      {"quick, twice", [] { EventSystem::PushEvent(kCoin), EventSystem::PushEvent(kCoin); },
       "1coin'' 1coin'' "},
      {"at once", [] { EventSystem::PushSynchronizationEvent(kCoin, {true}); }, "0coin'true' "},
      {"delayed, one", [] { EventSystem::PushDelayEvent(kCoin, 2.5f); }, "1coin'2.5' "},
      {"delayed, a list of one", [] { EventSystem::PushDelayEvent(kCoin, Value::List{5}); }, "1coin['5'] "},
      {"delayed, twice", [] { EventSystem::PushDelayEvent(kCoin, 1), EventSystem::PushDelayEvent(kCoin, 2); },
       "1coin'1' "},
      {"delayed, three",
       [] {
         for (std::string_view id : {kShop, kCoin, kTask}) EventSystem::PushDelayEvent(id);
       },
       "1shop'' 2coin'' 3task'' "},
      {"known, but without listeners",
       [] { EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_TASK_PRO); }, ""},
  };
  for (const Case& each : cases) {
    _first.since = engine::clock().Frame();
    _first.heard.clear();
    each.post();
    for (int i = 0; i < 4; ++i) _world.Step();
    EXPECT_EQ(_first.heard, each.heard) << each.what;
  }
}

TEST_F(Events, AListenerMayPostJoinAndLeave) {
  Ref<Listener> late;
  _first.then = [&] {
    EventSystem::PushEvent(kTask);       // still in this frame
    EventSystem::PushDelayEvent(kCoin);  // waits already: dropped
    _second.UnRegistEventHandle();       // hears this one, but no more
    late = Listen("late");               // hears the next one
  };
  EventSystem::PushDelayEvent(kCoin);
  for (int i = 0; i < 3; ++i) _world.Step();
  EXPECT_EQ(_first.heard, "1coin'' 1task'' ");
  EXPECT_EQ(_second.heard, "1coin'' ");
  EXPECT_EQ(late->heard, "1task'' ");
}

TEST_F(Events, AnErrorCostsOneLineAndNobodyElseTheirTurn) {
  for (const bool delayed : {false, true}) {
    _first.then = [] { throw std::runtime_error("no coins"); };
    _second.heard.clear();
    delayed ? EventSystem::PushDelayEvent(kCoin) : EventSystem::PushEvent(kCoin);
    EventSystem::PushEvent(kTask);
    _world.Step();
    EXPECT_EQ(std::ranges::count(_second.heard, ' '), 2);
    EXPECT_EQ(support::TakeErrors().size(), 1u);
  }
  _first.then = [] { throw std::runtime_error("no coins"); };
  EXPECT_THROW(EventSystem::PushSynchronizationEvent(kCoin, {}), std::runtime_error);
}

TEST_F(Events, AnEventThatPostsItselfDoesNotHoldTheFrame) {
  std::function<void()> again = [&] {
    EventSystem::PushEvent(kCoin);
    _first.then = again;
  };
  _first.then = again;
  EventSystem::PushEvent(kCoin);
  _world.Step();
  EXPECT_EQ(std::ranges::count(_first.heard, ' '), 1000);
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST_F(Events, WhoHasGoneIsNotCalled) {
  struct Forgetful : Component, EventListener {
    void EventProcess(std::string_view, const Value&) override { ADD_FAILURE(); }
  };
  const int before = EventSystem::Instance()->ListenerCount();
  auto& forgetful = SceneObject::Make("forgetful").Add<Forgetful>();
  EventSystem::RegisterEventHandle(kCoin, Ref<Forgetful>(forgetful));
  EventSystem::RegisterEventHandle(kCoin, Ref<Forgetful>(forgetful));
  EXPECT_EQ(EventSystem::Instance()->ListenerCount(), before + 1);
  forgetful.Object().DestroyNow();
  EventSystem::PushEvent(kCoin);
  _world.Step();
  EXPECT_EQ(EventSystem::Instance()->ListenerCount(), before);
}

TEST_F(Events, AMisspeltOneIsReportedOnce) {
  EventSystem::PushEvent("EVENT_TILE_CREATE");
  EventSystem::PushEvent("EVENT_TILE_CREATE");
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST(SceneSingletons, AreMadeOnceAndFoundAgain) {
  struct Clerk : SceneSingleton<Clerk> {
    void Init() override { ++inits; }
    int inits = 0;
  };
  engine::World world;
  const Ref<Clerk> clerk = Clerk::Instance();
  EXPECT_EQ(clerk->inits, 1);
  EXPECT_EQ(Clerk::Instance(), clerk);
  EXPECT_EQ(clerk->inits, 2);
  EXPECT_EQ(EventSystemMan::Instance()->Object().Name(), "Singleton ofEventSystemMan");
}

}  // namespace
