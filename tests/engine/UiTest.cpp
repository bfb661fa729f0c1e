#include <gmock/gmock.h>

#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Standstill.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "engine/ui/UserInterface.h"
#include "support/Log.h"

namespace engine {
namespace {

using testing::ElementsAre;

class Ui : public testing::Test {
 protected:
  Ui() : camera(SceneObject::Make("Camera").Add<Camera>()), canvas(ui::AddCanvas("Canvas").Object()) {
    screen().Resize(1080, 1920);
  }

  World world;
  Camera& camera;
  SceneObject& canvas;
  Hand hand;
};

// --- layout ---

TEST_F(Ui, ElementsHoldOnToTheirAnchors) {
  const ui::Anchor leftHalf{{0, 0}, {0.5f, 1}};
  const struct {
    ui::Place place;
    Rect seen;  // in pixels of the reference size
  } cases[] = {
      {{.at = {10, 20}, .size = {100, 50}}, {500, 955, 100, 50}},
      {{.anchor = ui::kTopLeft, .at = {60, -40}, .size = {100, 60}}, {10, 1850, 100, 60}},
      {{.anchor = ui::kBottomRight, .size = {100, 60}, .pivot = {1, 0}}, {980, 0, 100, 60}},
      {ui::Filling(20), {20, 20, 1040, 1880}},
      {{.anchor = leftHalf, .size = {-40, 0}}, {20, 0, 500, 1920}},
      {{.anchor = ui::kAlongTop, .size = {0, 200}, .pivot = {0.5f, 1}}, {0, 1720, 1080, 200}},
  };
  camera.Object().SetPosition({4, 3});
  for (const auto& each : cases) {
    const UiRect& rect = ui::AddRect(canvas, "Element", each.place);
    const Rect area = rect.Area();
    const Vec2 corner = camera.WorldToScreen(rect.Object().World().Apply({area.x, area.y}));
    EXPECT_NEAR(corner.x, each.seen.x, 0.01);
    EXPECT_NEAR(corner.y, each.seen.y, 0.01);
    EXPECT_EQ(rect.Size(), (Vec2{each.seen.width, each.seen.height}));
  }
}

TEST_F(Ui, ElementsHaveWorldPositionsAndCanBePutThere) {
  UiRect& counter = ui::AddRect(canvas, "Counter", {.anchor = ui::kTop, .at = {0, -192}, .size = {100, 100}});
  EXPECT_FLOAT_EQ(counter.Object().Position().y, 4);  // the camera sees from -5 to 5
  camera.Object().SetPosition({0, 10});
  EXPECT_FLOAT_EQ(counter.Object().Position().y, 14);
  counter.Object().SetPosition({0, 10});
  EXPECT_NEAR(counter.place.at.y, -960, 0.01);
  counter.Object().SetLocalPosition({30, 0});
  EXPECT_EQ(counter.place.at, (Vec2{30, -960}));
}

TEST_F(Ui, PlainObjectsCarryElements) {
  SceneObject& window = canvas.AddChild("Window");
  window.SetLocalPosition({0, 100});
  EXPECT_EQ(ui::AddRect(window, "Sheet", ui::Filling()).Size(), (Vec2{1080, 1920}));
  const UiRect& title = ui::AddRect(window, "Title", {.anchor = ui::kTop, .at = {0, -60}});
  EXPECT_EQ(title.Object().LocalPosition(), (Vec3{0, 900}));
  EXPECT_EQ(window.LocalPosition(), (Vec3{0, 100}));

  SceneObject& crate = SceneObject::Make("Crate");
  crate.SetPosition({3, 4, 1});
  ui::AddRect(crate, "Count", {.at = {0.3f, -0.25f}});
  EXPECT_EQ(crate.Child("Count")->Position(), (Vec3{3.3f, 3.75f, 1}));
  crate.SetPosition({5, 6});
  EXPECT_EQ(crate.Position(), (Vec3{5, 6}));
}

TEST_F(Ui, TheReferenceSizeFitsAnyWindow) {
  Canvas& scaler = *canvas.Get<Canvas>();
  screen().Resize(540, 1200);
  EXPECT_EQ(scaler.Size(), (Vec2{1080, 2400}));
  scaler.match = 1;
  EXPECT_NEAR(scaler.Size().x, 864, 0.01);
  scaler.scales = false;
  EXPECT_EQ(scaler.Size(), (Vec2{540, 1200}));
}

TEST_F(Ui, SizeChangesAreTold) {
  UiRect& bar = ui::AddRect(canvas, "Bar", {.anchor = ui::kAlongTop, .size = {0, 100}});
  int told = 0;
  bar.OnResized([&] { ++told; });
  world.Step();
  EXPECT_EQ(told, 0);
  canvas.Get<Canvas>()->match = 1;
  screen().Resize(1080, 1200);
  world.Run(0.1);
  EXPECT_EQ(told, 1);
}

TEST_F(Ui, GridsAndRowsPlaceWhatIsShown) {
  const auto places = [](SceneObject& parent) {
    std::vector<std::pair<float, float>> all;
    const Rect area = UiRect::Of(parent)->Area();
    for (const SceneObject* child : parent.Children()) {
      if (child->ActiveSelf())
        all.emplace_back(child->LocalPosition().x - area.x, child->LocalPosition().y - area.y);
    }
    return all;
  };
  SceneObject& grid = ui::AddRect(canvas, "Grid", {.size = {320, 500}}).Object();
  auto& cells = grid.Add<GridLayout>();
  cells.cell = {100, 100};
  cells.spacing = {10, 10};
  for (int i = 0; i < 5; ++i) ui::AddRect(grid, "Cell", {});
  grid.Child(1).SetActive(false);
  EXPECT_THAT(places(grid),
              ElementsAre(std::pair(50, 450), std::pair(160, 450), std::pair(270, 450), std::pair(50, 340)));
  EXPECT_EQ(cells.Needed(), (Vec2{320, 210}));
  cells.growsTall = true;
  EXPECT_EQ(UiRect::Of(grid)->Size(), (Vec2{320, 210}));

  SceneObject& row = ui::AddRect(canvas, "Row", {.size = {400, 100}}).Object();
  row.Add<RowLayout>().spacing = {20, 0};
  for (const float width : {60.f, 120.f}) ui::AddRect(row, "Cell", {.size = {width, 40}});
  EXPECT_THAT(places(row), ElementsAre(std::pair(130, 50), std::pair(240, 50)));
}

// --- fingers ---

struct Window : Component, BackHandler {
  bool accepts = true;
  bool OnBack() override {
    if (accepts) Object().SetActive(false);
    return accepts;
  }
};

TEST_F(Ui, ATextStaysInItsRectangleHoweverLongItIs) {
  constexpr float kWidth = 300;
  Renderer renderer;
  Text& name = ui::AddText(canvas, "Name", {.size = {kWidth, 110}}, "", {.size = 60});
  for (const int letters : {3, 10, 20}) {
    name.text.clear();
    for (int i = 0; i < letters; ++i) name.text += "龍";
    world.Step();
    const Bitmap& picture = renderer.Draw();
    const float scale = static_cast<float>(picture.width) / canvas.Get<UiRect>()->Width();
    const int left = static_cast<int>((static_cast<float>(picture.width) - kWidth * scale) / 2) - 2;
    for (int y = 0; y < picture.height; ++y)
      ASSERT_EQ(picture.Row(y)[left], picture.Row(0)[0]) << letters << " letters, row " << y;
  }
}

TEST_F(Ui, AClickIsPressAndReleaseOnTheFrontMostElement) {
  std::string clicked;
  const auto add = [&](SceneObject& parent, const char* name, Vec2 at) -> Button& {
    Button& button = ui::AddButton(parent, name, {.at = at, .size = {200, 200}}, {.text = name});
    button.onClick.Add([&clicked, name] { clicked += name; });
    return button;
  };
  add(canvas, "a", {});
  Button& b = add(canvas, "b", {100, 0});
  EXPECT_TRUE(hand.Tap("b"));
  hand.TapPixel({640, 960});  // both are there
  EXPECT_EQ(std::exchange(clicked, ""), "bb");

  input().Press({600, 960});
  world.Step();
  EXPECT_TRUE(b.IsPressed());
  input().Move({460, 960});
  input().Release();
  world.Run(0.1);
  EXPECT_FALSE(b.IsPressed());
  EXPECT_EQ(std::exchange(clicked, ""), "");

  // What can't be seen is not there, and a raised canvas lies in front.
  b.Get<Image>()->color.a = 0;
  b.Object().Child("Text")->SetActive(false);
  EXPECT_FALSE(hand.Tap("b"));
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  b.Get<Image>()->color.a = 1;
  b.Object().SetLocalScale(0);
  world.Run(0.3);  // or it would be a double click
  hand.TapPixel({600, 960});
  EXPECT_EQ(std::exchange(clicked, ""), "a");
  b.Object().SetLocalScale(1);
  canvas.Child("a")->Add<Canvas>().overrides = true;
  canvas.Child("a")->Get<Canvas>()->order = 5;
  hand.TapPixel({600, 960});
  auto& group = canvas.Add<CanvasGroup>();
  group.interactable = false;
  hand.TapPixel({600, 960});
  group.interactable = true;
  group.alpha = 0;
  hand.TapPixel({600, 960});
  EXPECT_EQ(clicked, "a");
}

TEST_F(Ui, WhatCoversThePictureIsTouchedBesideItToo) {
  screen().margins = {.left = 500, .right = 500};
  std::string clicked;
  for (const auto& [name, place] :
       {std::pair("shade", ui::Filling()), {"bar", ui::Place{.anchor = ui::kAlongTop, .size = {0, 400}}}}) {
    Button& button = ui::AddButton(canvas, name, place, {.text = name});
    button.onClick.Add([&clicked, name] { clicked += name; });
  }
  hand.TapPixel({-300, 1900});
  EXPECT_EQ(clicked, "shade");
}

TEST_F(Ui, AListThatGoesOnBesideThePictureIsTouchedThere) {
  screen().margins = {.bottom = 500, .top = 500};
  const ScrollView& list =
      ui::AddScrollView(canvas, "List", {.anchor = ui::kAll, .at = {0, -75}, .size = {0, -150}});
  int clicks = 0;
  ui::AddButton(*list.content, "Shelf", {.size = {400, 4000}}, {}).onClick.Add([&clicks] { ++clicks; });
  for (const auto& [y, hits] : {std::pair{960, 1}, {-200, 1}, {1900, 0}, {2200, 0}}) {
    hand.TapPixel({540, static_cast<float>(y)});
    EXPECT_EQ(std::exchange(clicks, 0), hits) << y;
  }
}

TEST_F(Ui, AClickMayDestroyItsWindowAndTellsOnlyThoseWhoStand) {
  Button& button = ui::AddButton(canvas, "Close", {.size = {200, 200}});
  int heard = 0;
  Component& owner = SceneObject::Make("Owner").Add<Window>();
  button.onClick.Add(&owner, [&] { ++heard; });
  button.onClick.Add([&] { button.Object().DestroyNow(); });
  button.onClick.Add([&] { ++heard; });
  owner.Object().DestroyNow();
  hand.Tap("Close");
  EXPECT_EQ(heard, 1);
  EXPECT_FALSE(SceneObject::Find("Close"));
}

TEST_F(Ui, APressCountsOnlyIfItBeganOnALiveButton) {
  Button& button = ui::AddButton(canvas, "Buy", {.size = {200, 200}});
  int clicks = 0;
  button.onClick.Add([&clicks] { ++clicks; });
  const struct {
    bool liveBefore, liveAfter;
    int clicks;
  } cases[] = {{true, true, 1}, {false, true, 0}, {true, false, 0}, {false, false, 0}};
  for (const auto& each : cases) {
    button.interactable = each.liveBefore;
    input().Press({540, 960});
    world.Step();
    button.interactable = each.liveAfter;
    input().Release();
    world.Step();
    EXPECT_EQ(std::exchange(clicks, 0), each.clicks) << each.liveBefore << each.liveAfter;
  }
}

TEST(UiScenes, ATouchBegunBeforeASceneLoadNeverReachesTheNewScene) {
  int clicks = 0;
  World world({.templates = [&](Templates& templates) {
    templates.AddScene("Map", [&] {
      ui::AddButton(ui::AddCanvas("Canvas"), "Play", {.size = {400, 400}}).onClick.Add([&] { ++clicks; });
    });
  }});
  scenes().Load("Map");
  input().Press({270, 480});
  world.Step();
  scenes().Load("Map");
  world.Step();
  EXPECT_TRUE(input().Touches().empty());
  input().Release();
  world.Run(0.1);
  EXPECT_EQ(clicks, 0);
  Hand().Tap("Play");
  EXPECT_EQ(clicks, 1);
}

TEST_F(Ui, ADoubleClickIsNotForWhatItsFirstHalfUncovers) {
  int offers = 0;
  SceneObject& window = canvas.AddChild("Window");
  ui::AddButton(canvas.AddChild("Bar"), "Offer", {.size = {100, 100}}).onClick.Add([&] { ++offers; });
  window.SetSiblingIndex(1);
  CanvasGroup& group = window.Add<CanvasGroup>();
  ui::AddButton(window, "Cross", {.size = {100, 100}}).onClick.Add([&] { group.interactable = false; });
  hand.Tap("Cross");
  input().Press({540, 960});  // while the window closes
  world.Step();
  EXPECT_TRUE(input().Touches().front().onlyDrags) << "the board behind it would hear a tap";
  input().Release();
  window.SetActive(false);
  hand.Tap("Offer");
  EXPECT_EQ(offers, 0);
  world.Run(0.4);
  hand.Tap("Offer");
  hand.Tap("Offer");
  EXPECT_EQ(offers, 2);

  group.interactable = true;
  window.SetActive(true);
  objects().standstill.Begin(window);
  world.Run(3);
  hand.Tap("Cross");
  window.Destroy();
  for (int frame = 0; frame < 30; ++frame) world.Step();
  hand.Tap("Offer");
  EXPECT_EQ(offers, 3) << "after a standstill the clock goes on from before it";
}

TEST_F(Ui, ASwitchTurnsWithTheFirstHalfOfADoubleClickButADragIsNone) {
  Button& turns = ui::AddButton(canvas, "Switch", {.size = {100, 100}});
  ui::AddButton(canvas, "Away", {.at = {0, 400}, .size = {100, 100}});
  int clicks = 0;
  turns.flips = true;
  turns.onClick.Add([&] { ++clicks; });
  hand.Tap("Switch");
  hand.Tap("Switch");
  EXPECT_EQ(clicks, 1);
  world.Run(0.4);
  hand.Drag("Away", {0, -400});
  hand.Tap("Switch");
  EXPECT_EQ(clicks, 2);
  world.Run(0.4);
  hand.TapPixel(screen().Size() * 0.5f + Vec2{54, 0});
  for (int click = 0; click < 2; ++click) hand.Tap("Switch");
  EXPECT_EQ(clicks, 3) << "who misses it and hits it at once has clicked it once";
}

TEST_F(Ui, WhoDrumsOnAButtonBuysNothingInTheWindowThatItOpens) {
  SceneObject& window = canvas.AddChild("Window");
  Button& buys = ui::AddButton(window, "Buy", {.size = {100, 100}});
  int bought = 0;
  buys.costs = true;
  buys.onClick.Add([&] { ++bought; });
  ui::AddButton(canvas.AddChild("Bar"), "Open", {.size = {100, 100}}).onClick.Add([&] {
    window.SetSiblingIndex(1);
  });
  for (int tap = 0; tap < 12; ++tap) {
    hand.TapPixel(screen().Size() * 0.5f);
    world.Run(0.2);
  }
  EXPECT_EQ(bought, 0);
  world.Run(0.2);
  hand.Tap("Buy");
  EXPECT_EQ(bought, 1) << "who has looked up means it";
}

TEST_F(Ui, TheBackKeyGoesToTheNewestWindowThatTakesIt) {
  Window* windows[3];
  for (Window*& window : windows) window = &SceneObject::Make("Window").Add<Window>();
  windows[0]->Object().SetActive(false);
  windows[0]->Object().SetActive(true);  // shown last
  windows[2]->accepts = false;
  const auto open = [&] {
    std::string names;
    for (const Window* window : windows) names += window->Object().ActiveSelf() ? '1' : '0';
    return names;
  };
  hand.Back();
  EXPECT_EQ(open(), "011");
  hand.Back();
  EXPECT_EQ(open(), "001");
  EXPECT_FALSE(input().BackPressed());
  hand.Back();
  EXPECT_TRUE(input().BackPressed());  // for the board
}

TEST_F(Ui, TheBackKeySparesAWindowThatHasOpenedBehindAnother) {
  SceneObject& front = ui::AddCanvas("Front", {.order = 1}).Object().AddChild("Window");
  SceneObject& behind = canvas.AddChild("Window");
  front.Add<Window>();
  behind.Add<Window>();
  hand.Back();
  EXPECT_FALSE(front.ActiveSelf());
  EXPECT_TRUE(behind.ActiveSelf());
}

TEST_F(Ui, ThePressedColliderIsKnownForOneFrame) {
  SceneObject& chest = SceneObject::Make("Chest");
  chest.SetPosition({2, 3});
  chest.Add<BoxCollider>();
  ui::AddImage(canvas, "Mask", ui::Filling());  // covers elements, not colliders
  camera.Object().SetPosition({1, 1});
  std::string pressed;
  const auto step = [&] {
    world.Step();
    const Ref<Collider> now = Collider::Pressed();
    pressed += now ? now->Object().Name() : "-";
  };
  input().Press(camera.WorldToScreen({2.4f, 3}));
  step();
  step();
  input().Press({0, 0}, 1);
  step();
  EXPECT_EQ(pressed, "Chest--");
}

// --- what remembers something ---

TEST_F(Ui, ToggleHandlersHearRealChangesOnly) {
  std::string heard;
  canvas.Add<ToggleGroup>();
  Toggle* toggles[2];
  for (int i = 0; i < 2; ++i) {
    toggles[i] =
        &ui::AddToggle(canvas, i ? "b" : "a", {.at = {0, 200.f * static_cast<float>(i)}, .size = {90, 90}});
    toggles[i]->onChanged.Add(
        [&heard, i](bool on) { heard += std::string(i ? "b" : "a") + (on ? "+" : "-"); });
  }
  hand.Tap("a");
  hand.Tap("a");
  hand.Tap("b");
  toggles[1]->Set(true);
  EXPECT_EQ(heard, "a+a-b+");
  EXPECT_TRUE(toggles[1]->mark->ActiveSelf());
  EXPECT_FALSE(toggles[0]->mark->ActiveSelf());
}

TEST_F(Ui, ASliderFollowsTheFinger) {
  Slider& slider = ui::AddSlider(canvas, "Volume", {.size = {400, 40}}, {.handle = "ui/button_round"});
  slider.max = 10;
  slider.wholeNumbers = true;
  std::vector<float> heard;
  slider.onChanged.Add([&](float value) { heard.push_back(value); });
  hand.Drag("Volume", {120, 0}, 0.05);
  EXPECT_EQ(heard.front(), 5);
  EXPECT_EQ(heard.back(), 8);
  slider.SetValue(99);
  EXPECT_EQ(slider.Value(), 10);
  EXPECT_NEAR(slider.fill->Width(), 388, 0.01);
}

TEST_F(Ui, ATextInputTakesWholeLetters) {
  TextInput& name = ui::AddTextInput(canvas, "Name", {.size = {500, 90}}, "Your name");
  name.limit = 4;
  std::string submitted;
  name.onSubmitted.Add([&](const std::string& text) { submitted = text; });
  input().Type("x");  // nobody listens yet
  world.Step();
  hand.Tap("Name");
  input().Type("Zoé");
  input().Type("\b\bëab\n");
  world.Step();
  EXPECT_EQ(submitted, "Zëab");
  hand.TapPixel({100, 100});
  EXPECT_FALSE(name.IsFocused());
}

// --- scrolling ---

struct Rows : Component, ListSource {
  std::vector<Ref<SceneObject>> pool;
  int made = 0;

  Ref<SceneObject> GetObject(int index) override {
    if (pool.empty()) {
      ++made;
      return ui::AddImage(*this, "Row", {}).Object();
    }
    const Ref<SceneObject> cell = pool.back();
    pool.pop_back();
    cell->SetActive(true);
    return cell;
  }
  void ReturnObject(SceneObject& cell) override {
    cell.SetActive(false);
    cell.SetParent(&Object(), false);
    pool.emplace_back(cell);
  }
  void ProvideData(SceneObject& cell, int index) override { cell.SetName("Row" + std::to_string(index)); }
};

class Scrolling : public Ui {
 protected:
  Scrolling() : view(ui::AddScrollView(canvas, "List", {.size = {1000, 1000}}, 3000)) {
    ui::AddImage(*view.content, "Paper", ui::Filling());
    view.onScrolled.Add([this](Vec2) { ++scrolled; });
    world.Step();
  }
  ScrollView& view;
  int scrolled = 0;
};

TEST_F(Scrolling, FollowsTheFingerThenGlidesAndStopsAtTheEnd) {
  EXPECT_EQ(view.NormalizedPosition().y, 1);
  hand.Drag("List", {0, 400}, 0.1);
  EXPECT_GT(view.velocity.y, 500);
  const float left = view.Position().y;
  EXPECT_GT(left, 380);
  world.Run(3);
  EXPECT_GT(view.Position().y, left + 100);
  EXPECT_EQ(view.velocity, Vec2{});
  scrolled = 0;
  world.Run(0.1);
  EXPECT_EQ(scrolled, 0);

  view.SetNormalizedPosition({0, 0});
  EXPECT_FLOAT_EQ(view.Position().y, 2000);
  hand.Drag("List", {0, 400}, 0.1);
  EXPECT_GT(view.Position().y, 2050);  // gives way, and comes back
  world.Run(2);
  EXPECT_NEAR(view.Position().y, 2000, 0.01);

  view.inertia = false;
  hand.Drag("List", {0, -300}, 0.1);
  const float rests = view.Position().y;
  world.Run(0.5);
  EXPECT_EQ(view.Position().y, rests);
}

TEST_F(Scrolling, StaysWhereTheFingerHasStopped) {
  for (const double rest : {0.0, 0.1, 0.3}) {
    SCOPED_TRACE(rest);
    view.SetNormalizedPosition({0, 0.5f});
    input().Press({540, 960});
    for (int frame = 1; frame <= 10; ++frame) {
      world.Step();
      input().Move({540, 960 + 30.f * static_cast<float>(frame)});
    }
    world.Run(rest);
    const float left = view.Position().y;
    input().Release();
    world.Run(1);
    EXPECT_EQ(view.Position().y == left, rest > 0);
  }
}

TEST_F(Scrolling, StandsStillUnderTwoFingers) {
  const auto move = [&](float y) {
    input().Move({540, y});
    world.Step();
    return view.Position().y;
  };
  input().Press({540, 960});
  world.Step();
  EXPECT_FLOAT_EQ(move(1060), 100);
  input().Press({300, 700}, 1);
  world.Step();
  input().Move({300, 900}, 1);
  EXPECT_FLOAT_EQ(move(1260), 100);
  input().Release(1);
  world.Run(0.05);
  EXPECT_TRUE(view.IsDragged());
  EXPECT_FLOAT_EQ(move(1270), 100);  // takes hold anew
  EXPECT_FLOAT_EQ(move(1300), 130);
}

TEST_F(Scrolling, AButtonInsideIsClickedOrDraggedAlongNeverBoth) {
  int clicks = 0;
  ui::AddButton(*view.content, "Buy", {.anchor = ui::kTop, .at = {0, -400}, .size = {400, 200}})
      .onClick.Add([&] { ++clicks; });
  hand.Tap("Buy");
  EXPECT_EQ(clicks, 1);
  hand.Drag("Buy", {0, 60});
  EXPECT_EQ(clicks, 1);
  EXPECT_GT(view.Position().y, 30);
  view.velocity = {0, 300};
  hand.Tap("Buy");  // only stops the list
  EXPECT_EQ(clicks, 1);
  hand.Tap("Buy");
  EXPECT_EQ(clicks, 2);
  view.SetPosition({0, 600});  // out of sight
  EXPECT_FALSE(hand.Tap("Buy"));
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST_F(Scrolling, AListIsPushedAlongAsSoonAsAClickHasOpenedIt) {
  Button& opener = ui::AddButton(canvas, "Open", {.size = {400, 200}});
  opener.onClick.Add([&] { opener.Object().SetActive(false); });
  hand.Tap("Open");
  hand.Drag("List", {0, 60});
  EXPECT_GT(view.Position().y, 30);
}

TEST_F(Scrolling, ABarThatOnlyShowsAValueIsPushedAlong) {
  ui::AddSlider(*view.content, "Progress", {.anchor = ui::kTop, .at = {0, -400}, .size = {400, 60}});
  hand.Drag("Progress", {0, 60});
  EXPECT_GT(view.Position().y, 30);
}

TEST_F(Scrolling, ALongListHasAsManyCellsAsCanBeSeen) {
  Rows& rows = SceneObject::Make("Rows").Add<Rows>();
  ListView& list = view.Object().Add<ListView>();
  list.totalCount = 5000;
  list.cell = {900, 190};
  list.spacing = {0, 10};
  list.source = &rows;
  list.RefillCells();
  EXPECT_EQ(list.Shown().size(), 5u);
  EXPECT_TRUE(SceneObject::Find("Row4"));
  EXPECT_FLOAT_EQ(view.content->Height(), 5000 * 200 - 10);

  list.ScrollToCell(4000, 0.5);
  world.Run(0.7);
  EXPECT_EQ(list.FirstShown(), 4000);
  EXPECT_TRUE(SceneObject::Find("Row4004"));
  EXPECT_FALSE(SceneObject::Find("Row4"));
  EXPECT_LE(rows.made, 7);

  list.RefillCells(4999);  // the end of the list can't leave its own end
  EXPECT_EQ(list.FirstShown(), 4995);
  list.totalCount = 3;
  list.RefillCells();
  EXPECT_EQ(list.Shown().size(), 3u);
}

}  // namespace
}  // namespace engine
