#include <gtest/gtest.h>

#include "core/Templates.h"
#include "core/bus/Subscriber.h"
#include "core/sound/BackgroundMusic.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/Transition.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/device/Sounds.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sequences.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/start/LoadingImageControl.h"
#include "support/Log.h"
#include "support/WindowSize.h"

namespace {

void AddScenes(engine::Templates& templates) {
  for (const char* name : {"here", "there"}) {
    templates.AddScene(name, [] { SceneObject::Make("door").Add<SceneTransition>(); });
  }
}

void AddAll(engine::Templates& templates) {
  AddScenes(templates);
  AddLoadingTemplates(templates);
  templates.Add("Backdrop/there", [](SceneObject&) {});
}

void Go(std::string_view scene, std::string_view window = "") {
  const Ref<SceneTransition> door = SceneObject::FindFirst<SceneTransition>();
  door->scene = scene;
  door->PerformTransition(window);
}

void EnterFirstScene(engine::World& world) {
  engine::scenes().Load("here");
  world.Run(0.1);
  Configure::instance()->LoadingmaxWaitSeconds = 1.5f;
}

Ref<Transition> Curtain() { return SceneObject::FindFirst<Transition>(); }

TEST(SceneChange, TakesItsTimeAndLowersTheFlag) {
  struct Case {
    const char* what;
    std::function<void()> meanwhile;
    double seconds;  // until the scene is there; 0: never
    int logged = 0;
  };
  const Case cases[] = {
      {"plain", [] {}, 1.5 + 0.2},
      {"asked again", [] { Go("here"); }, 1.5 + 0.2},
      {"stopped", [] { engine::clock().SetScale(0); }, 1.5 + 0.2},
      {"fast", [] { engine::clock().SetScale(3); }, 1.5 + 0.2},

      {"picture taken away", [] { Curtain()->loadingImage->Destroy(); }, 0},
  };
  for (const Case& each : cases) {
    engine::World world({.templates = AddAll});
    EnterFirstScene(world);
    Go("there");
    EXPECT_TRUE(GameData::instance()->IsLoadingShow);
    each.meanwhile();
    const double start = engine::clock().Unscaled();
    const bool arrived = world.RunUntil([] { return engine::scenes().Name() == "there"; }, 5);
    EXPECT_EQ(arrived, each.seconds > 0) << each.what;
    if (arrived) EXPECT_NEAR(engine::clock().Unscaled() - start, each.seconds, 0.05) << each.what;
    EXPECT_FALSE(GameData::instance()->IsLoadingShow) << each.what;
    EXPECT_FALSE(SceneObject::Find("Ahead")) << each.what;
  }
}

TEST(SceneChange, ItsPictureFollowsTheWindow) {
  engine::World world({.templates = AddAll});
  EnterFirstScene(world);
  ResizeWindow(2560, 1080);
  Go("there");
  world.Run(0.1);
  ResizeWindow(1280, 720);
  world.Run(0.1);
  const Ref<SceneObject> logo = Curtain()->loadingImage->Child("LoadingBg/Content/Logo");
  EXPECT_LT(engine::SceneToPixels().Apply(logo->World().Apply({0, 256})).y, 720);
}

// Else each tap on "Play" would freeze the game for a moment.
TEST(SceneChange, ItsPictureIsDrawnOnlyOnce) {
  engine::World world({.templates = AddAll});
  EnterFirstScene(world);
  SceneObject& camera = SceneObject::Make("Camera");
  camera.Add<engine::Camera>();
  camera.KeepAcrossScenes();
  engine::screen().Resize(1080, 1920);
  engine::Renderer window;
  window.Hurry();
  const auto waits = [&] {
    int pictures = 0;
    for (int frame = 0; frame < 30; ++frame) {
      world.Step();
      for (window.Draw(); window.pictures.Awaits(); window.Draw()) ++pictures;
    }
    return pictures;
  };
  Go("there");
  EXPECT_GT(waits(), 0);
  world.Run(3);
  EXPECT_EQ(engine::scenes().Name(), "there");
  EXPECT_EQ(waits(), 0) << "nobody sees it now";
  Go("here");
  EXPECT_EQ(waits(), 0);
}

TEST(SceneChange, ShowsTheBarOnceAndWaitsForTheJewel) {
  engine::World world({.templates = AddAll});
  EnterFirstScene(world);
  Configure::instance()->LoadingmaxWaitSeconds = 0.5f;
  for (const bool first : {true, false}) {
    Go("there");
    const Ref<LoadingImageControl> picture = Curtain()->loadingImage->Get<LoadingImageControl>();
    EXPECT_EQ(picture->LoadingProgressBar->ActiveInScene(), first);
    world.Run(0.5);
    EXPECT_NEAR(picture->LoadingProgressBarValue, first ? 0.9 : 0.02, 0.01);
    world.Run(0.45);
    EXPECT_TRUE(GameData::instance()->IsLoadingShow) << "the jewel's clip takes a second";
    world.Run(0.1);
    EXPECT_FALSE(GameData::instance()->IsLoadingShow);
    world.Run(1);
  }
}

TEST(SceneChange, GoesOnWithoutAnyPicture) {
  engine::World world({.templates = AddScenes});
  EnterFirstScene(world);
  Go("there");
  EXPECT_TRUE(world.RunUntil([] { return engine::scenes().Name() == "there"; }, 3));
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST(SceneChange, TheMusicEndsFirstAndTheNextBegins) {
  engine::World world({.templates = [](engine::Templates& templates) {
    AddLoadingTemplates(templates);
    for (const char* name : {"here", "there"}) {
      templates.AddScene(name, [] {
        SceneObject::Make("door").Add<SceneTransition>();
        BackgroundMusic::Make("MapMusic");
      });
    }
  }});
  const auto volume = [] { return BackgroundMusic::Instance->Get<engine::SoundSource>()->volume; };
  EnterFirstScene(world);
  world.Run(2);
  EXPECT_EQ(volume(), 1);
  Go("there");
  world.Run(1.5);
  EXPECT_EQ(engine::scenes().Name(), "here");
  EXPECT_EQ(volume(), 0);
  world.Run(2.5);
  EXPECT_EQ(engine::scenes().Name(), "there");
  EXPECT_EQ(volume(), 1);

  Go("here");
  world.Run(1);
  Curtain()->loadingImage->Destroy();  // the change is off
  world.Run(3);
  EXPECT_EQ(engine::scenes().Name(), "there");
  EXPECT_EQ(volume(), 1);
}

TEST(SceneChange, TellsTheNewSceneThatLivesAreWanted) {
  struct Shop : Subscriber<> {
    Shop() : Subscriber({EventNameConfig::EVENT_LIFEBUTTON_CLICK}) {}
    void EventProcess(std::string_view, const Value& p) override { opened = p.Bool(); }
    bool opened = false;
  };
  engine::World world({.templates = [](engine::Templates& templates) {
    AddAll(templates);
    templates.AddScene("map", [] { SceneObject::Make("shop").Add<Shop>(); });
  }});
  EnterFirstScene(world);
  Go("map", "ShopLife");
  world.Run(2);
  EXPECT_TRUE(SceneObject::FindFirst<Shop>()->opened);
}

TEST(SceneChange, LeavesNothingBehind) {
  engine::World world({.templates = AddAll});
  EnterFirstScene(world);
  Configure::instance()->LoadingmaxWaitSeconds = 0;
  int objects = 0, sequences = 0, listeners = 0;
  for (int i = 0; i < 200; ++i) {
    Go(i % 2 ? "here" : "there");
    world.Run(1.7);
    if (i == 0) {
      objects = engine::objects().Count();
      sequences = engine::sequences().Count();
      listeners = EventSystem::Instance()->ListenerCount();
    }
  }
  EXPECT_EQ(engine::objects().Count(), objects);
  EXPECT_EQ(engine::sequences().Count(), sequences);
  EXPECT_EQ(EventSystem::Instance()->ListenerCount(), listeners);
}

}  // namespace
