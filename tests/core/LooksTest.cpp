#include <gmock/gmock.h>

#include "core/Templates.h"
#include "core/widgets/CircleOutline.h"
#include "core/widgets/GradientText.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "spare/BoxOutline.h"
#include "spare/CircleText.h"
#include "spare/SafeAreaAdapt.h"
#include "spare/SceneObject2DShadow.h"
#include "spare/SceneObject2DShadowManager.h"
#include "spare/TextMaterialController.h"

using engine::Color;
using engine::Mesh;
using engine::Vec2;
using engine::Vec3;

namespace {

// A letter around {0, 0}, two units wide and high.
Mesh Letter() { return {{{-1, -1}, {}, {}}, {{-1, 1}, {}, {}}, {{1, 1}, {}, {}}, {{1, -1}, {}, {}}}; }

template <class Effect>
Mesh Changed(void (*set)(Effect&)) {
  Effect effect;
  set(effect);
  Mesh mesh = Letter();
  effect.ModifyMesh(mesh);
  return mesh;
}

// Where the copies lie, from back to front; the letter itself is the last.
std::vector<Vec2> Copies(const Mesh& mesh) {
  std::vector<Vec2> places;
  for (std::size_t i = 0; i < mesh.size(); i += 4) {
    const Vec2 middle = (mesh[i].place + mesh[i + 2].place) * 0.5f;
    places.push_back({std::round(middle.x * 100) / 100, std::round(middle.y * 100) / 100});
  }
  return places;
}

}  // namespace

TEST(Outlines, SurroundTheLetter) {
  const Mesh grid = Changed<BoxOutline>([](BoxOutline& box) {
    box.effectDistance = {4, 3};
    box.halfSampleCountX = 2;
  });
  EXPECT_THAT(Copies(grid),
              testing::ElementsAre(Vec2{-4, -3}, Vec2{-4, 0}, Vec2{-4, 3}, Vec2{-2, -3}, Vec2{-2, 0},
                                   Vec2{-2, 3}, Vec2{0, -3}, Vec2{0, 3}, Vec2{2, -3}, Vec2{2, 0}, Vec2{2, 3},
                                   Vec2{4, -3}, Vec2{4, 0}, Vec2{4, 3}, Vec2{0, 0}));
  EXPECT_EQ(grid.back().tint, Color{});
  EXPECT_EQ(grid.front().tint, (Color{0, 0, 0, 0.5f}));

  EXPECT_EQ(Copies(Changed<CircleOutline>([](CircleOutline&) {})).size(), 9u);
  const Mesh pair = Changed<CircleOutline>([](CircleOutline& ring) {
    ring.effectDistance = {1, 2};
    ring.circleCount = 1;
    ring.firstSample = 2;
    ring.spreadMultiplier = 1;
  });
  EXPECT_THAT(Copies(pair), testing::ElementsAre(Vec2{0, 5}, Vec2{0, -2}, Vec2{0, 0}));
}

TEST(Letters, ChangeTheirColourAndBend) {
  const Mesh golden = Changed<GradientText>([](GradientText& gradient) { gradient.topColor = {1, 0.5f, 0}; });
  EXPECT_EQ(golden[0].tint, (Color{0, 0, 0}));
  EXPECT_EQ(golden[1].tint, (Color{1, 0.5f, 0}));

  Mesh line = Letter();
  for (engine::Vertex& corner : line) corner.place.x += 157.08f;  // a quarter of the way round
  CircleText bend;
  bend.ModifyMesh(line);
  EXPECT_NEAR(Copies(line)[0].x, 100, 0.1);
  EXPECT_NEAR(Copies(line)[0].y, 0, 0.1);
  EXPECT_NEAR(line[1].place.x, 101, 0.1);  // its top points outward
}

TEST(TextMaterials, AreSharedAndLeaveWithTheirLastText) {
  engine::World world;
  engine::Canvas& canvas = engine::ui::AddCanvas("Canvas");
  const auto add = [&](float width) -> TextMaterialController& {
    auto& look = engine::ui::AddText(canvas, "Text", {}, "x").Object().Add<TextMaterialController>();
    look.enableOutline = true;
    look.outlineWidth = width;
    look.Apply();
    return look;
  };
  const TextMaterialManager& pool = *TextMaterialManager::Instance();
  TextMaterialController &one = add(0.2f), &same = add(0.2004f);
  EXPECT_EQ(pool.Count(), 1);
  EXPECT_EQ(one.Get<engine::Text>()->material, same.Get<engine::Text>()->material);

  same.Get<engine::Text>()->style.letters = engine::Letters::Japanese;
  world.Step();
  EXPECT_EQ(pool.Count(), 2);
  one.SetOutlineAndShadowColors(Color::Rgb(0xff0000));
  EXPECT_EQ(pool.Count(), 2);
  EXPECT_EQ(one.Get<engine::Text>()->material->outlineColor, Color::Rgb(0xff0000));
  one.Object().Destroy();
  same.Object().SetActive(false);
  world.Step();
  EXPECT_EQ(pool.Count(), 0);
}

TEST(DropShadow, FollowsItsObject) {
  engine::World world({.templates = AddShadowTemplate});
  SceneObject& bird = SceneObject::Make("Bird");
  bird.SetLocalScale(2);
  bird.Add<engine::Sprite>().picture = "bird";
  engine::Sprite& wing = bird.AddChild("Wing").Add<engine::Sprite>();
  wing.picture = "wing";
  wing.size = {3, 1};
  auto& height = bird.Add<GameEngine::SceneObject2DShadow>();
  bird.SetPosition({5, 5});
  world.Step();

  const Ref<SceneObject> root = SceneObject::Find("Shadow");
  ASSERT_TRUE(root);
  const SceneObject& shadow = root->Child(0);
  EXPECT_EQ(shadow.Get<engine::Sprite>()->picture, "wing");
  EXPECT_NEAR(shadow.Position().x, 5.3, 1e-4);
  EXPECT_NEAR(shadow.Position().y, 4.7, 1e-4);
  EXPECT_FLOAT_EQ(shadow.LocalScale().x, 1.8f);

  height.Start(height.ShadowCloseToObject(1));
  height.Start(height.ShadowFarFromObject(1, 4));  // one at a time
  world.Run(0.25);
  EXPECT_NEAR(height.HeightZ, 0.5, 0.02);
  world.Run(1);
  EXPECT_EQ(height.HeightZ, 0);

  for (const bool on : {false, true}) {
    bird.SetActive(on);
    world.Step();
    EXPECT_EQ(root->ChildCount(), on ? 1 : 0);
  }
}

TEST(SafeArea, MovesWhatANotchWouldCover) {
  engine::World world;
  engine::screen().Resize(1080, 2340);
  engine::screen().safeArea = {0, 48, 1080, 2202};
  EXPECT_EQ(QVSafeArea::GetSafeArea(), 90);

  engine::Canvas& canvas = engine::ui::AddCanvas("Canvas");
  engine::UiRect& still = engine::ui::AddRect(canvas, "Bar", {.anchor = engine::ui::kTop});
  still.Object().SetActive(false);
  still.Object().Add<SafeAreaAdapt>().originPosY = -50;
  still.Object().SetActive(true);
  EXPECT_EQ(still.place.at.y, -140);

  const engine::ClipTable clips = {
      {.name = "Enter",
       .length = 0.5,
       .tracks = {engine::Track::Place("Bar", {{0, Vec3{0, 100}}, {0.5, Vec3{0, 0}}})}}};
  engine::UiRect& moving = engine::ui::AddRect(canvas, "Moving", {});
  engine::UiRect& bar = engine::ui::AddRect(moving, "Bar", {.anchor = engine::ui::kTop});
  moving.Object().SetActive(false);
  moving.Object().Add<Animator>().Use(clips, "Enter");
  SafeAreaAdapt& adapt = moving.Object().Add<SafeAreaAdapt>();
  adapt.adaptType = SafeAreaAdapt::AdaptType::ANIMATED;
  adapt.adaptAnims = {{.animationClip = "Enter", .path = "Bar"}};
  moving.Object().SetActive(true);
  world.Run(0.6);
  EXPECT_EQ(bar.place.at.y, -90);
  EXPECT_EQ(clips.First()->tracks[0].keys[1].value[1], 0);
}
