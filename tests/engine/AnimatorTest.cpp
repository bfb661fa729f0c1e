#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Templates.h"
#include "support/Log.h"

namespace {

using engine::AtEnd;
using engine::Clip;
using engine::ClipTable;
using engine::Motion;
using engine::Track;

// Hears what the clips call.
struct Listener : Component {
  static inline std::string heard;
  void StarsFlyToBtn() { heard += "StarsFlyToBtn "; }
  void PlayAniEnd() { heard += "PlayAniEnd "; }
  void Half() { heard += "half "; }
};

class AnimatorTest : public testing::Test {
 protected:
  SceneObject& Make(const ClipTable& clips, const std::string& automatic = {}) {
    return *engine::Instantiate("effect", [&](SceneObject& object) {
      object.Add<Listener>();
      object.AddChild("Lid");
      object.Add<Animator>().Use(clips, automatic);
    });
  }
  // Runs until the condition holds and counts the frames.
  int FramesUntil(const std::function<bool()>& condition) {
    int frames = 0;
    for (; !condition() && frames < 1000; ++frames) _world.Step();
    return frames;
  }

  engine::World _world;
};

TEST_F(AnimatorTest, EveryClipComesToItsEnd) {
  using engine::Call;
  const ClipTable clips = {
      {.name = "Timeover", .length = 1.2, .end = AtEnd::Destroy},
      {.name = "CollectBonus", .length = 0.5, .end = AtEnd::Hide},
      {.name = "LevelStarsEffect", .length = 0.8, .call = Call(&Listener::StarsFlyToBtn)},
      {.name = "Gift_A", .length = 0.6, .call = Call(&Listener::PlayAniEnd)},
      {.name = "Fish_Hit1", .length = 0.4, .call = Call(&Listener::Half), .end = AtEnd::Destroy},
      {.name = "without a length"},
  };
  struct Row {
    const char* clip;
    const char* end;
    int frames;
  };
  for (const Row& row : {
           Row{"Timeover", "destroyed", 72},
           Row{"CollectBonus", "hidden", 30},
           Row{"LevelStarsEffect", "StarsFlyToBtn ", 48},
           Row{"Gift_A", "PlayAniEnd ", 36},
           Row{"Fish_Hit1", "half destroyed", 24},
           Row{"without a length", "", 18},
       }) {
    const Ref<Listener> listener = Make(clips).Get<Listener>();
    int ended = 0;
    Listener::heard.clear();
    listener->Get<Animator>()->Play(row.clip, [&] { ++ended; });
    EXPECT_EQ(FramesUntil([&] { return ended > 0; }), row.frames) << row.clip;
    if (!listener) {
      Listener::heard += "destroyed";
    } else if (!listener->Object().ActiveInScene()) {
      Listener::heard += "hidden";
    } else {
      EXPECT_EQ(listener->Get<Animator>()->State(), row.clip) << "it stays the current state";
      EXPECT_EQ(listener->Get<Animator>()->Progress(), 1);
    }
    EXPECT_EQ(Listener::heard, row.end) << row.clip;
    _world.Run(0.5);
    EXPECT_EQ(ended, 1) << row.clip;
  }
  EXPECT_EQ(engine::animations().Count(), 0);
}

TEST_F(AnimatorTest, AClipThatIsNotThereEndsAtOnceAndIsLoggedOnce) {
  const Ref<Animator> animator = Make({{.name = "Idle", .loop = true}}, "Idle").Get<Animator>();
  Look<Animator> nothing;
  int ends = 0;
  std::function<void()> again = [&] {
    ++ends;
    animator->Play("Missing", again);  // must not freeze the game
  };
  animator->Play("Missing", again);
  nothing->Play("Missing", [&] { ends += 100; });
  nothing->SetTrigger("Missing");
  _world.Step();
  EXPECT_GE(ends, 101);
  EXPECT_LE(ends, 102);
  EXPECT_TRUE(animator->IsPlaying("Idle"));
  EXPECT_EQ(animator->Length("Missing"), 0);
  EXPECT_EQ(support::LogLines(), std::vector<std::string>{"effect(Clone): there is no clip Missing"});
}

TEST_F(AnimatorTest, TheLastCallsOfAClipAreMadeAlthoughItsEffectGoesALittleEarly) {
  const ClipTable clips = {
      {.name = "Shot",
       .length = 0.5,
       .events = {{0.49, engine::Call(&Listener::Half)}},
       .call = engine::Call(&Listener::PlayAniEnd),
       .end = AtEnd::Destroy},
      {.name = "Other"},
  };
  struct Row {
    const char* what;
    double after;
    std::function<void(SceneObject&)> act;
    const char* heard;
  };
  for (const Row& row : {
           Row{"hidden early", 0.3, [](SceneObject& effect) { effect.SetActive(false); }, ""},
           Row{"hidden", 0.48, [](SceneObject& effect) { effect.SetActive(false); }, "half PlayAniEnd "},
           Row{"replaced", 0.48, [](SceneObject& effect) { effect.Get<Animator>()->Play("Other"); },
               "half PlayAniEnd "},
           Row{"destroyed", 0.48, [](SceneObject& effect) { effect.Destroy(); }, "half PlayAniEnd "},
       }) {
    SceneObject& effect = Make(clips, "Shot");
    const Ref<Listener> listener = effect.Get<Listener>();
    Listener::heard.clear();
    SceneObject& judge = SceneObject::Make("judge");
    judge.Add<Listener>().After(row.after, [&] { row.act(effect); });
    _world.Run(row.after - 0.001);  // steps run before clips, so the frame's clips still see it
    EXPECT_EQ(Listener::heard, row.heard) << row.what;
    const bool destroyed = std::string_view(row.what) == "destroyed";
    _world.Run(0.5);
    EXPECT_EQ(static_cast<bool>(listener), !destroyed) << row.what;
  }
}

TEST_F(AnimatorTest, TracksAndEventsHoldWithoutAWindow) {
  SceneObject& chest = Make({{.name = "Open",
                              .length = 0.2,
                              .motion = {Motion::Pop(), Motion::FadeOut()},
                              .tracks = {Track::Scale("", {{0, 0}, {0.2, 1, engine::Ease::OutBack}}),
                                         Track::Place("Lid", {{0, {0, 0}}, {0.1, {0, 1}}})},
                              .events = {{0.1, engine::HideChild("Lid")}}}});
  chest.SetLocalScale(0);
  chest.Get<Animator>()->Play("Open");
  SceneObject& lid = chest.Child(0);
  EXPECT_EQ(FramesUntil([&] { return !lid.ActiveSelf(); }), 6);
  EXPECT_EQ(lid.LocalPosition(), engine::Vec3(0, 1));
  EXPECT_GT(chest.Drawn().scale.x, 1.1f);
  EXPECT_NEAR(chest.Drawn().tint.a, 0.5f, 1e-3);
  _world.Run(0.1);
  EXPECT_EQ(chest.LocalScale(), engine::Vec3(1, 1, 1));
  EXPECT_EQ(chest.Drawn().tint.a, 0) << "the picture stays as the clip left it";
  chest.Get<Animator>()->Stop();
  EXPECT_EQ(chest.Drawn().tint.a, 1);
}

TEST_F(AnimatorTest, StatesFollowTriggersAndValues) {
  const ClipTable clips({{.name = "Idle", .loop = true},
                         {.name = "Eat", .length = 0.1, .next = "Idle"},
                         {.name = "Sleep", .loop = true},
                         {.name = "Wake", .length = 0.1}},
                        {{.from = "Idle", .to = "Sleep", .on = "isTired"},
                         {.from = "Sleep", .to = "Wake", .on = "Noise"},
                         {.from = "Wake", .to = "Idle", .on = "isTired", .equals = 0, .afterEnd = true}});
  const Ref<Animator> snake = Make(clips, "Idle").Get<Animator>();
  std::string way = snake->State();
  snake->onEnter = [&](const std::string& state) { way += " " + state; };
  snake->SetTrigger("Eat");  // no row speaks of it: the clip of that name plays
  _world.Run(0.1);
  snake->SetTrigger("Noise");
  snake->ResetTrigger("Noise");
  snake->SetBool("isTired", true);
  snake->SetTrigger("Noise");
  snake->SetBool("isTired", false);
  _world.Run(0.1);
  EXPECT_EQ(way, "Idle Eat Idle Sleep Wake Idle");
}

TEST_F(AnimatorTest, ClipsFollowEachOtherWithoutLosingTime) {
  const ClipTable clips = {{.name = "a", .length = 0.07}, {.name = "b", .length = 0.07}};
  const Ref<Animator> animator = Make(clips).Get<Animator>();
  animator->Play("a");
  for (int i = 0; i < 9; ++i) animator->Then(i % 2 ? "a" : "b");
  EXPECT_EQ(FramesUntil([&] { return !animator->IsPlaying() && animator->State() == "b"; }), 42);
}

Steps Perform(Look<Animator> animator, Look<Animator> nobody) {
  co_await animator->Play("Open");
  co_await animator->Loop("Open");
  co_await engine::ClipLength(animator, "Open");
  co_await animator->Play("Missing");
  co_await engine::ClipLength(animator, "Missing");
  co_await nobody->Play("Open");
  co_await engine::ClipEnd(nobody);
}

TEST_F(AnimatorTest, StepsWaitForTheEnd) {
  SceneObject& window = Make({{.name = "Open", .length = 0.2}});
  const Running performance =
      window.Get<Listener>()->Start(Perform(window.Get<Animator>(), Look<Animator>()));
  EXPECT_EQ(FramesUntil([&] { return !performance; }), 36);
}

TEST_F(AnimatorTest, TimeIsTheGamesUnlessTheCurtainMoves) {
  const ClipTable clips = {{.name = "Move", .length = 0.2}};
  const Ref<Animator> game = Make(clips, "Move").Get<Animator>();
  const Ref<Animator> curtain = Make(clips).Get<Animator>();
  curtain->SetUnscaled(true);
  curtain->Play("Move");
  engine::clock().SetScale(0);
  _world.Run(0.2);
  EXPECT_FALSE(curtain->IsPlaying());
  EXPECT_TRUE(game->IsPlaying());
  engine::clock().SetScale(1);
  game->SetSpeed(2);
  EXPECT_EQ(FramesUntil([&] { return !game->IsPlaying(); }), 6);

  game->Play();
  _world.Run(0.05);
  game->SetEnabled(false);
  _world.Run(1);
  game->SetEnabled(true);
  EXPECT_NEAR(game->Progress(), 0.5f, 1e-3) << "it stood still while it was off";
  game->Object().SetActive(false);
  game->Object().SetActive(true);
  EXPECT_TRUE(game->IsPlaying("Move")) << "it begins again each time it is shown";
}

// Effects of a pool go a little before the end of their clip.
TEST_F(AnimatorTest, TheLengthIsKnownWhenComponentsAreCreated) {
  struct Lifetime : Component {
    double seconds = 0;
    void Created() override { seconds = Get<Animator>()->Length(); }
  };
  const Ref<SceneObject> effect = engine::Instantiate("effect", [](SceneObject& object) {
    object.Add<Lifetime>();
    object.Add<Animator>().Use({{.name = "none"}, {.name = "Boom", .length = 0.7}}, "Boom");
  });
  EXPECT_EQ(effect->Get<Lifetime>()->seconds, 0.7);
}

}  // namespace
