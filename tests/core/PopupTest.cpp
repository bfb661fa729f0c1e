#include <gtest/gtest.h>

#include "core/widgets/GradientText.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Sequences.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/save/GameData.h"
#include "support/Log.h"

namespace {

void AddWindow(engine::Templates& templates) {
  templates.Add("UI/Shop", [](SceneObject& object) {
    engine::Image& panel = BuildWindow(object, {.title = "Shop"});
    engine::ui::AddButton(panel, "Buy", {.size = {400, 200}});
  });
}

class Windows : public testing::Test {
 protected:
  Windows() {
    engine::ui::AddCanvas("Canvas");
    engine::ui::AddCanvas("CanvasH", {.order = 100});
    _opener.popupPrefab = "UI/Shop";
  }
  SceneObject& Open(std::string_view canvas = "Canvas") {
    _opener.OpenPopup(false, canvas);
    return *_opener.popup;
  }

  engine::World _world{{.templates = AddWindow}};
  PopupOpener& _opener = SceneObject::Make("opener").Add<PopupOpener>();
};

TEST_F(Windows, LieOnTheNamedCanvasOrInFrontOfAllThatAreOpen) {
  Ref<SceneObject> older;
  for (const auto& [named, canvas] :
       {std::pair{"Canvas", "Canvas"}, {"CanvasH", "CanvasH"}, {"Canvas", "CanvasH"}}) {
    SceneObject& window = Open(named);
    const Ref<SceneObject> sheet = window.Get<Popup>()->m_background;
    EXPECT_EQ(window.Parent()->Name(), canvas);
    EXPECT_EQ(sheet->Parent()->Name(), canvas);
    EXPECT_EQ(sheet->SiblingIndex() + 1, window.SiblingIndex());
    if (older && older->Parent() == window.Parent()) EXPECT_LT(older->SiblingIndex(), sheet->SiblingIndex());
    older = window;
  }
  for (const Ref<Popup>& popup : std::vector(PopupManager::Instance()->All())) popup->Close();
  EXPECT_EQ(Open("Canvas").Parent()->Name(), "Canvas") << "one that closes holds no place";
}

TEST_F(Windows, AreGoneAMomentAfterTheyWereClosed) {
  int left = 0;
  for (int i = 0; i < 200; ++i) {
    const Ref<SceneObject> window = Open();
    EXPECT_FALSE(PopupManager::Instance()->NothingIsShowing());
    _world.Run(0.4);
    window->Get<Popup>()->Close();
    window->Get<Popup>()->Close();
    _world.Run(0.18);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->GetInChildren<GradientText>()->topColor.a, 1) << "its title leaves with it";
    _world.Run(0.04);
    ASSERT_FALSE(window);
    EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());
    if (i == 0) left = engine::objects().Count();
  }
  EXPECT_EQ(engine::objects().Count(), left);
  EXPECT_EQ(engine::sequences().Count(), 0);
}

TEST_F(Windows, ClosingOnesGiveNothingMore) {
  SceneObject& window = Open();
  int bought = 0;
  window.Child("Panel/Buy")->Get<engine::Button>()->onClick.Add([&bought] { ++bought; });
  _world.Run(0.4);
  EXPECT_TRUE(engine::Hand().Tap("Buy"));
  window.Get<Popup>()->Close();
  engine::Hand().Tap("Buy");
  EXPECT_EQ(bought, 1);
}

TEST_F(Windows, TheBackKeyClosesTheUppermost) {
  const Ref<SceneObject> below = Open();
  const Ref<SceneObject> above = Open();
  _world.Run(0.4);
  engine::Hand().Back();
  _world.Run(0.25);
  EXPECT_TRUE(below);
  EXPECT_FALSE(above);
  EXPECT_EQ(_opener.popup, nullptr);
}

float Seen(const Ref<SceneObject>& window) {
  engine::DrawScope scope;
  window->Get<Popup>()->Enter(scope);
  return scope.clip ? 0 : scope.tint.a;
}

TEST_F(Windows, AreNotDrawnBehindAnother) {
  const Ref<SceneObject> below = Open();
  const Ref<SceneObject> above = Open();
  EXPECT_EQ(Seen(below), 1);
  _world.Run(0.4);
  EXPECT_EQ(Seen(below), 0);
  EXPECT_EQ(Seen(above), 1);
  above->Get<Popup>()->Close();
  _world.Run(0.1);
  EXPECT_EQ(Seen(below), 1);
}

// What the sheets let through of what lies behind all windows. A new one isn't drawn yet.
float Light() {
  float light = 1;
  for (const Ref<engine::Image>& image : SceneObject::Find("Canvas")->GetAllInChildren<engine::Image>()) {
    if (image->Object().Name() == "PopupBackground" && image->HasStarted()) light *= 1 - image->color.a;
  }
  return light;
}

TEST_F(Windows, DoNotFlashUpWhenTheOneInFrontGivesWayToTheNext) {
  for (const bool isAtOnce : {true, false}) {
    const Ref<SceneObject> below = Open();
    const Ref<SceneObject> above = Open();
    _world.Run(0.4);
    const float light = Light();
    Ref<SceneObject> next;
    _opener.After(0.01, [&] {
      above->Get<Popup>()->Close();
      if (isAtOnce) next = Open();
    });
    _world.Step();
    if (!isAtOnce) _opener.After(0.01, [&] { next = Open(); });
    for (int frame = 0; frame < 30; ++frame) {
      ASSERT_EQ(Seen(below), 0) << isAtOnce << ", " << frame;
      ASSERT_NEAR(Light(), light, 0.01f) << isAtOnce << ", " << frame;
      _world.Step();
    }
    next->Get<Popup>()->Close();
    _world.Run(0.1);
    EXPECT_EQ(Seen(below), 1);
  }
}

TEST_F(Windows, DoNotFlashUpWhenTheyCloseWithTheOneInFront) {
  const Ref<SceneObject> below = Open();
  const Ref<SceneObject> above = Open();
  _world.Run(0.4);
  for (const Ref<SceneObject>& window : {above, below}) window->Get<Popup>()->Close();
  for (; below; _world.Step()) ASSERT_EQ(Seen(below), 0);
}

TEST_F(Windows, ThoseThatGrowOpenStartFromNothing) {
  SceneObject& window = Open();
  Popup& popup = *window.Get<Popup>();
  popup.ActiveName = "Open";
  popup.Open(true);
  EXPECT_EQ(window.LocalScale().x, 0);
  _world.Run(0.4);
  EXPECT_EQ(window.LocalScale().x, 1);
}

TEST_F(Windows, HiddenOnesTakeTheirSheetAlong) {
  SceneObject& window = Open();
  const Ref<SceneObject> sheet = window.Get<Popup>()->m_background;
  window.Get<Popup>()->Hide();
  EXPECT_TRUE(PopupManager::Instance()->NothingIsShowing());
  _world.Run(0.25);
  EXPECT_FALSE(sheet);
  window.SetActive(true);
  EXPECT_FALSE(PopupManager::Instance()->NothingIsShowing());
}

TEST_F(Windows, StayClosedWhileTheSceneChanges) {
  GameData::instance()->IsLoadingShow = true;
  _opener.OpenPopup();
  EXPECT_FALSE(_opener.popup);
  _opener.OpenPopup(true);
  EXPECT_TRUE(_opener.popup);
}

}  // namespace
