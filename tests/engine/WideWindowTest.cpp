#include <gtest/gtest.h>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DarkSheet.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Surroundings.h"
#include "engine/ui/Build.h"
#include "engine/ui/WideImage.h"

namespace engine {
namespace {

constexpr std::uint32_t kLand = 0xff0000ff, kNear = 0xff00ff00, kFar = 0xffff0000;

// A picture of 108 x 192 pixels in a window with 130 more to its left and 35 to its right.
class WideWindow : public testing::Test {
 protected:
  WideWindow() {
    SceneObject::Make("Camera").Add<Camera>();
    screen().Resize(108, 192);
    screen().margins = {.left = 130, .right = 35};
    Pictures::Make("land", Bitmap(108, 192, kLand));
    Bitmap wing(50, 192, kNear);
    for (int y = 0; y < wing.height; ++y) std::fill_n(wing.Row(y), 25, kFar);
    Pictures::Make("land_west_1", wing);
    Pictures::Make("land_east_1", Bitmap(50, 192, kNear));
    renderer.pictures.Tidy();  // it takes them over
  }
  std::uint32_t At(int x) {
    world.Step();
    return std::as_const(renderer.Draw()).Row(96)[x];
  }

  World world;
  Renderer renderer;
  Canvas& canvas = ui::AddCanvas("Canvas", {});
};

TEST_F(WideWindow, ShowsHowTheLandGoesOn) {
  ui::AddWideImage(canvas, "Land", ui::Filling(), "land", 1);
  EXPECT_EQ(At(130 + 54), kLand);
  EXPECT_EQ(At(130 + 108 + 20), kNear);
  for (const auto& [away, colour] : {std::pair(12, kNear), {37, kFar}, {62, kFar}, {87, kNear}, {112, kNear}})
    EXPECT_EQ(At(130 - away), colour) << "beyond the last wing the way leads back; " << away;
}

TEST_F(WideWindow, NeedsNoWingsIfItIsUpright) {
  screen().margins = {};
  ui::AddWideImage(canvas, "Land", {.size = {1000, 1920}}, "land", 1);  // it is still coming nearer
  for (const int x : {1, 54, 106}) EXPECT_EQ(At(x), kLand) << x;
}

// Half a pixel too much or too little shows as an upright line, above all while the land fades.
TEST_F(WideWindow, ShowsNoSeamWhereTwoPicturesMeet) {
  const Bitmap wall(108, 192, kLand);
  for (const char* name : {"land", "land_west_1", "land_east_1"}) Pictures::Make(name, wall);
  renderer.pictures.Tidy();
  WideImage& plain = ui::AddWideImage(canvas, "Land", ui::Filling(), "land", 0, Color{1, 1, 1, 0.5f});
  for (const int wings : {0, 1}) {
    plain.wings = wings;
    for (const auto& [width, height] : {std::pair(108.f, 192.f), {101, 180}, {607, 1080}, {540, 961}}) {
      screen().Resize(width, height);
      world.Step();
      const Bitmap& frame = renderer.Draw();
      const std::uint32_t* row = frame.Row(96);
      const auto other = std::find_if(row, row + frame.width, [&](std::uint32_t p) { return p != row[200]; });
      EXPECT_EQ(other - row, frame.width) << "a line at " << width << " x " << height;
    }
  }
}

TEST_F(WideWindow, ShowsNoSeamAboveAndBelowALargerPicture) {
  ui::AddWideImage(canvas, "Land", {.size = {1350, 2400}}, "land");
  for (const auto& [width, height] : {std::pair(420.f, 746.f), {108, 192}, {371, 659}}) {
    screen().Resize(width, height);
    screen().margins = {.bottom = 162, .top = 162};
    world.Step();
    const Bitmap& frame = renderer.Draw();
    for (int y = 0; y < frame.height; ++y)
      ASSERT_EQ(frame.Row(y)[50], kLand) << "a line at " << width << " x " << height << ", row " << y;
  }
}

TEST_F(WideWindow, AwaitsItsBackdropsUntilTheyAreSharp) {
  screen().Resize(540, 960);
  ui::AddWideImage(canvas, "Wall", ui::Filling(), "shop/wall", 2);
  world.Step();
  const Bitmap sharp = renderer.Draw();
  Renderer hurried;
  hurried.Hurry();
  hurried.Draw();
  EXPECT_TRUE(hurried.pictures.Awaits());
  while (hurried.pictures.Awaits()) hurried.Draw();
  EXPECT_TRUE(hurried.Draw().pixels == sharp.pixels);

  ui::AddWideImage(canvas, "Hole", ui::Filling(), "nobody/drew_this");
  world.Step();
  hurried.Draw();
  EXPECT_FALSE(hurried.pictures.Awaits()) << "nobody waits for a picture that is missing";
}

TEST_F(WideWindow, CutsNothingOffAtTheEdgeOfThePicture) {
  ui::AddImage(canvas, "TooWide", {.size = {3000, 100}}, "land_east_1");
  for (const int x : {40, 130 + 54, 130 + 108 + 33}) EXPECT_EQ(At(x), kNear) << x;
  SceneObject::Find("TooWide")->Destroy();

  for (const float width : {1080.f, 800.f}) {
    ScrollView& list = ui::AddScrollView(canvas, "List", {.size = {width, 1920}}, 1920);
    ui::AddImage(*list.content, "Row", {.size = {3000, 100}}, "land_east_1");
    const bool goesOn = width == 1080;
    EXPECT_EQ(At(130 + 54), kNear);
    EXPECT_EQ(At(130 - 10) == kNear, goesOn) << "a list that ends within the picture cuts off what it holds";
    EXPECT_EQ(At(130 + 108 + 10) == kNear, goesOn);
    list.Object().Destroy();
  }
}

TEST_F(WideWindow, MayBeTallInstead) {
  screen().margins = {.bottom = 30, .top = 50};
  Bitmap land(108, 192, kFar);
  std::fill_n(land.Row(0), std::ptrdiff_t{60} * land.width, kNear);  // above; the rest lies below
  Pictures::Make("land", land);
  renderer.pictures.Tidy();
  const auto from = [&](int y) {
    world.Step();
    return std::as_const(renderer.Draw()).Row(y)[54];
  };
  ui::AddWideImage(canvas, "Land", ui::Filling(), "land");
  for (const int y : {2, 49, 50}) EXPECT_EQ(from(y), kNear) << y;
  for (const int y : {50 + 191, 50 + 192, 50 + 220}) EXPECT_EQ(from(y), kFar) << y;

  for (const float height : {1920.f, 1600.f}) {
    ScrollView& list = ui::AddScrollView(canvas, "List", {.size = {1080, height}}, 1920);
    ui::AddImage(*list.content, "Column", {.size = {100, 5000}}, {}, Color::Rgb(0x0000ff));
    EXPECT_EQ(from(50 + 96), kLand);
    for (const int y : {20, 50 + 192 + 20}) EXPECT_EQ(from(y) == kLand, height == 1920) << y;
    list.Object().Destroy();
  }
}

TEST_F(WideWindow, IsShadedAsAWhole) {
  ui::AddWideImage(canvas, "Land", ui::Filling(), "land", 1);
  UiRect& hole = ui::AddRect(canvas, "Hole", {.size = {400, 400}});
  hole.Object().Add<ClipArea>().area = {-200, -200, 400, 400};
  ui::AddImage(hole, "Cut", {.size = {1080, 1920}}, {}, Color::Rgb(0, 1));
  EXPECT_EQ(At(130 - 37), kFar) << "something else cuts it off";
  hole.Object().Destroy();

  constexpr std::uint32_t kBlack = 0xff000000;
  SceneObject& shade = ui::AddImage(canvas, "Shade", ui::Filling(), {}, Color::Rgb(0, 1)).Object();
  for (const int x : {3, 130 + 54, 130 + 108 + 33}) EXPECT_EQ(At(x), kBlack);
  shade.Add<Button>();
  input().Press({130 + 54, 96});
  for (const int x : {3, 130 + 1, 130 + 108 + 33}) EXPECT_EQ(At(x), kBlack) << "under a finger; " << x;
  shade.Destroy();
  DarkSheet& guide = SceneObject::Make("Guide").Add<DarkSheet>();
  guide.color = Color::Rgb(0, 1);
  for (const int x : {3, 130 + 4, 130 + 108 + 33}) EXPECT_EQ(At(x), kBlack);
  const float cell = 10.f / 192;  // a pixel in the camera's cells
  guide.holes = {{-(54 + 30) * cell, -1, 60 * cell, 2}};
  EXPECT_EQ(At(130 - 20), kNear) << "a light reaches beyond the edge";
  for (const int x : {3, 130 - 35, 130 + 54}) EXPECT_EQ(At(x), kBlack) << x;
}

}  // namespace
}  // namespace engine
