#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "support/Log.h"

namespace {

// Writes down what happens to it.
struct Witness : Component {
  static inline std::string heard;
  std::function<void()> whenUpdated;

  void Say(std::string_view what) { heard += Object().Name() + "." + std::string(what) + " "; }
  void Created() override { Say("created"); }
  void Activated() override { Say("activated"); }
  void Started() override { Say("started"); }
  void Update() override {
    Say("update");
    if (whenUpdated) whenUpdated();
  }
  void Deactivated() override { Say(Object().ActiveInScene() ? "WRONG" : "deactivated"); }
  void Destroyed() override { Say("destroyed"); }
};

std::string Heard() { return std::exchange(Witness::heard, {}); }

class Objects : public testing::Test {
 protected:
  void SetUp() override { Heard(); }
  engine::World _world;
};

TEST_F(Objects, ATemplateIsCreatedWholeThenActivatedThenStarted) {
  engine::Instantiate("box", [](SceneObject& box) {
    box.Add<Witness>();
    box.AddChild("inner").Add<Witness>();
    SceneObject& hidden = box.AddChild("hidden");
    hidden.Add<Witness>();
    hidden.SetActive(false);
  });
  EXPECT_EQ(Heard(), "box(Clone).created inner.created box(Clone).activated inner.activated ");
  _world.Step();
  EXPECT_EQ(Heard(), "box(Clone).started inner.started box(Clone).update inner.update ");

  SceneObject& box = *SceneObject::Find("box(Clone)");
  box.Child("hidden")->SetActive(true);
  EXPECT_EQ(Heard(), "hidden.created hidden.activated ");
  box.SetActive(false);
  EXPECT_EQ(Heard(), "box(Clone).deactivated inner.deactivated hidden.deactivated ");
  EXPECT_EQ(SceneObject::Find("box(Clone)"), nullptr);
  box.Destroy();
  _world.Step();
  EXPECT_EQ(Heard(), "box(Clone).destroyed inner.destroyed hidden.destroyed ");
}

TEST_F(Objects, WhatIsMarkedStandsUntilTheFrameEndsButGetsNoTurn) {
  SceneObject& a = SceneObject::Make("a");
  Ref<Witness> first = a.Add<Witness>();
  Ref<Witness> second = SceneObject::Make("b").Add<Witness>();
  first->whenUpdated = [second] {
    second->Object().Destroy();
    EXPECT_TRUE(second->IsLeaving());
  };
  Heard();
  _world.Step();
  EXPECT_EQ(Heard(), "a.started b.started a.update b.deactivated b.destroyed ");
  EXPECT_FALSE(second);
  EXPECT_THROW(second->Say("still here?"), engine::GoneError);
}

TEST_F(Objects, CallbacksMayHideDestroyAndMakeWhileListsAreWalked) {
  SceneObject& a = SceneObject::Make("a");
  Witness& witness = a.Add<Witness>();
  witness.whenUpdated = [&a] {
    a.SetActive(false);
    a.SetActive(true);
    SceneObject::Make("new").Add<Witness>();
    a.DestroyNow();
  };
  _world.Step();
  _world.Step();
  EXPECT_EQ(Heard(),
            "a.created a.activated a.started a.update a.deactivated a.activated new.created new.activated "
            "a.deactivated a.destroyed new.started new.update ");
}

TEST_F(Objects, AnErrorEndsOneCallAndNamesTheObject) {
  SceneObject::Make("careless").Add<Witness>().whenUpdated = [] { throw std::runtime_error("ouch"); };
  SceneObject::Make("other").Add<Witness>();
  _world.Step();
  EXPECT_TRUE(Heard().ends_with("careless.update other.update "));
  EXPECT_EQ(support::TakeErrors(), std::vector<std::string>{"careless: Update: ouch"});
  EXPECT_FALSE(engine::Instantiate("Prefab/None"));
  EXPECT_EQ(support::TakeErrors(), std::vector<std::string>{"there is no template Prefab/None"});
}

TEST_F(Objects, PlacesFollowTheFamily) {
  SceneObject& parent = SceneObject::Make("parent");
  parent.SetLocalPosition({2, 0});
  parent.SetLocalScale({-2, 2, 0});
  parent.SetLocalRotation(90);
  SceneObject& child = parent.AddChild("child");
  child.SetLocalPosition({1, 0});
  EXPECT_NEAR(child.Position().y, -2, 1e-5);
  child.SetPosition({5, 5, 1});
  EXPECT_NEAR(engine::Distance(child.Position(), {5, 5, 0}), 0, 1e-5);
  child.SetParent(nullptr);
  EXPECT_NEAR(engine::Distance(child.Position(), {5, 5, 0}), 0, 1e-5);
}

TEST_F(Objects, ASceneLeavesOnlyWhatIsKept) {
  engine::templates().AddScene("map", [] { SceneObject::Make("Canvas").Add<Witness>(); });
  SceneObject::Make("kept").AddChild("below").KeepAcrossScenes();
  SceneObject::Make("old").Add<Witness>();
  Heard();
  engine::scenes().Load("map");
  EXPECT_TRUE(SceneObject::Find("old"));
  _world.Step();
  EXPECT_EQ(Heard(),
            "old.deactivated old.destroyed Canvas.created Canvas.activated Canvas.started Canvas.update ");
  EXPECT_TRUE(SceneObject::Find("below"));
  EXPECT_EQ(engine::objects().Count(), 3);
}

TEST_F(Objects, WhatIsMissingShowsNothing) {
  struct Picture : Component {
    int color = 0;
  };
  Look<Picture> look;
  look->color = 7;
  look->Object().SetActive(true);
  EXPECT_FALSE(look);
  EXPECT_FALSE(look->IsActive());
}

TEST_F(Objects, ALookThatWasNeverSetIsNotedOnceForEachPlace) {
  const std::size_t before = engine::Missing::All().size();
  Look<SceneObject> never, gone = SceneObject::Make("gone"), none = nullptr;
  gone->DestroyNow();
  gone->SetActive(true);
  none->SetActive(true);
  EXPECT_EQ(engine::Missing::All().size(), before);

  for (int i = 0; i < 100; ++i) never->SetActive(true);
  never->SetActive(false);
  EXPECT_EQ(engine::Missing::All().size(), before + 2);
}

}  // namespace
