#include <gtest/gtest.h>

#include "core/effects/ShakeByTween.h"
#include "core/tables/ResourceManagerNew.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "pieces/Jewel.h"
#include "spare/EffectManager.h"

namespace {

SceneObject& MakeEffect(double clipLength, float timeTotal) {
  SceneObject& object = SceneObject::Make("effect");
  if (clipLength > 0) object.Add<Animator>().Use({{.name = "Burst", .length = clipLength}}, "Burst");
  object.Add<EffectManager>().TimeTotal = timeTotal;
  return object;
}

int FramesUntilHidden(engine::World& world, const Ref<SceneObject>& effect) {
  int frames = 0;
  for (; effect && effect->ActiveInScene() && frames < 300; ++frames) world.Step();
  return frames;
}

TEST(EffectManager, EndsWithItsClipOrItsTime) {
  engine::World world;
  struct Case {
    double clip;
    float time;
    int frames;
  };
  for (const Case& each : {Case{1, 0, 59}, Case{1, 2, 59}, Case{0, 2, 121}, Case{0, 0, 300}}) {
    const Ref<SceneObject> effect = MakeEffect(each.clip, each.time);
    EXPECT_EQ(FramesUntilHidden(world, effect), each.frames) << each.clip << ", " << each.time;
    EXPECT_EQ(!effect, each.frames < 300) << "destroyed at its end";
  }
}

TEST(EffectManager, APooledOneLivesItsFullTimeAgain) {
  engine::World world;
  SceneObject& effect = MakeEffect(0.5, 0);
  SceneObject& companion = SceneObject::Make("companion");
  const Ref<EffectManager> life = effect.Get<EffectManager>();
  life->AutoDestroy = false;
  life->ParentCell = companion;
  EXPECT_EQ(FramesUntilHidden(world, effect), 29);
  EXPECT_FALSE(companion.ActiveSelf());

  effect.SetActive(true);
  world.Run(0.3);
  effect.SetActive(false);  // its pool takes it back early
  effect.SetActive(true);
  EXPECT_NEAR(FramesUntilHidden(world, effect), 29, 1);
}

TEST(EffectManager, PiecesLieBehindItWhileTheyPass) {
  engine::World world;
  SceneObject& effect = MakeEffect(0, 0);
  effect.Add<engine::BoxCollider>().area = true;
  SceneObject& piece = SceneObject::Make("piece");
  piece.Add<Jewel>();
  piece.Add<engine::CircleCollider>();
  world.Run(0.1);
  EXPECT_EQ(piece.LocalPosition(), (engine::Vec3{0, 0, -201}));
  piece.SetLocalPosition({3, 0, -201});
  world.Run(0.1);
  EXPECT_EQ(piece.LocalPosition(), (engine::Vec3{3, 0, -1}));
}

TEST(ShakeByTween, ShakesThePictureTwiceAndNeverTheCamera) {
  engine::World world;
  SceneObject& camera = SceneObject::Make("camera");
  camera.SetPosition({4, 4, -9});
  camera.Add<ShakeByTween>().ShakeScccreen2(0.3f, 10, 0.2f, 0.2f, 0.3f, 5, 0.5f, 0.5f);
  for (const bool shakes : {true, true, false}) {
    world.Run(0.25);
    EXPECT_EQ(camera.shake != engine::Vec2{}, shakes);
    EXPECT_EQ(camera.Position(), (engine::Vec3{4, 4, -9}));
  }
}

TEST(ResourceManagerNew, KnowsPuzzlesByTheirNumber) {
  engine::World world({.templates = [](engine::Templates& templates) {
    templates.Add("UI/Play/Puzzles/GemPuzzle", [](SceneObject&) {});
  }});
  EXPECT_EQ(ResourceManagerNew::current()->LoadPuzzle(9), "UI/Play/Puzzles/GemPuzzle");
  EXPECT_EQ(ResourceManagerNew::current()->LoadPuzzle(0), "");
  EXPECT_EQ(ResourceManagerNew::current()->LoadPuzzle(16), "");
}

}  // namespace
