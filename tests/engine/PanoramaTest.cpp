#include <gtest/gtest.h>

#include "engine/World.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Panorama.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

int Blue(const Bitmap& image, int x, int y) { return static_cast<int>(image.Row(y)[x] & 255); }

TEST(Margins, AreAsDimAsThePictureBetweenThem) {
  constexpr int kWide = 192, kHigh = 96, kFrame = 54, kVeil = 0x12;
  World world;
  Bitmap frame(kFrame, kHigh);
  Margins margins("backdrops/land_2_wide");
  EXPECT_TRUE(margins.Update(frame, kWide, kHigh, kHigh));
  const int shaded = Blue(margins.Image(), 5, 50);

  SceneObject::Make("Backdrop").Add<Panorama>().picture = "backdrops/land_2_wide";
  frame = Bitmap(kFrame, kHigh, 0xffffffff);
  EXPECT_TRUE(margins.Update(frame, kWide, kHigh, kHigh));
  EXPECT_FALSE(margins.Update(frame, kWide, kHigh, kHigh)) << "nothing has changed";
  const int bright = Blue(margins.Image(), 5, 50);
  EXPECT_NEAR(shaded, (bright + kVeil) / 2, 2);

  Painter painter(frame);
  painter.Draw(margins.Image(), {(kFrame - kWide) / 2, 0, kWide, kHigh}, {});
  painter.Fill({0, 0, kFrame, kHigh}, {}, Color::Rgb(0x0a0800 + kVeil, 0.6f));
  EXPECT_TRUE(margins.Update(frame, kWide, kHigh, kHigh));
  EXPECT_NEAR(Blue(margins.Image(), 5, 50), bright * 0.4 + kVeil * 0.6, 2);
}

TEST(Margins, FillAWindowThatIsTooFlatForAnyPicture) {
  World world;
  SceneObject::Make("Backdrop").Add<Panorama>().picture = "backdrops/land_2_wide";
  Margins margins("backdrops/land_2_wide");
  EXPECT_TRUE(margins.Update(Bitmap(0, 1), 900, 1, 1));
  EXPECT_EQ(margins.Image().width, 900);
}

}  // namespace
}  // namespace engine
