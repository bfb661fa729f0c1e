#include <gtest/gtest.h>

#include "engine/draw/Painter.h"

namespace engine {

constexpr std::uint32_t kRed = 0xffff0000, kBlue = 0xff0000ff, kNone = 0;

TEST(Painter, PutsAPictureWhereItsPlaceIsAndNoFurtherThanTheClip) {
  Bitmap frame(4, 3), picture(2, 1, kRed);
  picture.pixels[1] = kBlue;
  Painter painter(frame);
  painter.Clip({0, 0, 3, 3});
  painter.Clip({2, 0, 9, 9});  // reaches beyond the outer one
  painter.Draw(picture, {0, 0, 2, 1}, Affine::At({1, 0}));
  painter.Draw(picture, {0, 0, 2, 1}, Affine::At({2, 1}));
  painter.Unclip();
  painter.Draw(picture, {0, 0, 2, 1}, Affine::At({0, 2}));
  EXPECT_EQ(frame.pixels, (Pixels{kRed, kBlue, kNone, kNone,  //
                                  kNone, kNone, kRed, kNone,  //
                                  kNone, kNone, kBlue, kNone}));
}

TEST(Painter, TurnedAndMirroredPicturesKeepTheirPixels) {
  const struct {
    const char* name;
    Affine place;
    Pixels expected;  // two rows of two
  } cases[] = {
      {"a quarter turn", {.a = 0, .b = 1, .c = -1, .d = 0, .p = {1.2f, 0.2f}}, {kBlue, kNone, kRed, kNone}},
      {"half a turn", {.a = -1, .d = -1, .p = {2.2f, 2.2f}}, {kBlue, kRed, kNone, kNone}},
      {"mirrored", {.a = -1, .p = {1.8f, 0.9f}}, {kBlue, kRed, kNone, kNone}},
  };
  for (const auto& c : cases) {
    Bitmap frame(2, 2), picture(2, 1, kRed);
    picture.pixels[1] = kBlue;
    Painter(frame).Draw(picture, {0, 0, 2, 1}, c.place);
    EXPECT_EQ(frame.pixels, c.expected) << c.name;
  }
}

TEST(Painter, LaysInkOnWhatIsBelow) {
  const struct {
    const char* name;
    Ink ink;
    std::uint32_t expected;
  } cases[] = {
      {"half seen", {.tint = {1, 1, 1, 0.5f}}, 0xff80007f},
      {"tinted", {.tint = {0.5f, 1, 1, 1}}, 0xff800000},
      {"grey", {.grey = true}, 0xff4c4c4c},
      {"light", {.additive = true}, 0xffff00ff},
      {"faded away", {.tint = {1, 1, 1, 0}}, kBlue},
  };
  for (const auto& c : cases) {
    Bitmap frame(5, 1, kBlue);  // five: a vector of four and a rest
    Painter(frame).Draw(Bitmap(5, 1, kRed), {0, 0, 5, 1}, {}, c.ink);
    EXPECT_EQ(frame.pixels[0], c.expected) << c.name;
    EXPECT_EQ(frame.pixels[4], c.expected) << c.name;
  }
}

TEST(Painter, ShapesWithACommonEdgeCoverEveryPixelOnce) {
  Bitmap frame(16, 16);
  const Vertex a{{1, 1}}, b{{14, 3}}, c{{15, 15}}, d{{2, 12}};
  const Vertex corners[] = {a, b, c, d};
  Painter(frame).DrawQuads(Bitmap(1, 1, 0xff404040), corners, {.additive = true});
  EXPECT_EQ(frame.Row(8)[8], 0xff404040);
  for (const auto pixel : frame.pixels) EXPECT_TRUE(pixel == kNone || pixel == 0xff404040);
}

TEST(Painter, SurvivesPlacesFarOutside) {
  Bitmap frame(4, 4);
  Painter painter(frame);
  for (const float far : {1e9f, -1e9f, 1e30f}) {
    painter.Draw(Bitmap(2, 2, kRed), {0, 0, 2, 2}, Affine::At({far, far}));
    painter.Draw(Bitmap(2, 2, kRed), {0, 0, 2, 2}, {.a = 3, .b = 1, .c = -1, .d = 3, .p = {far, 0}});
    painter.Fill({far, 0, 5, 5}, {}, {});
    const Vertex corners[] = {{{far, 1}}, {{0, far}}, {{-far, 3}}, {{2, 2}}};
    painter.DrawQuads(Bitmap(2, 2, kRed), corners);
  }
}

TEST(Sliced, StretchesOnlyTheMiddle) {
  Bitmap frame(3, 1);
  frame.pixels = {kRed, kBlue, kRed};
  EXPECT_EQ(Sliced(frame, {1, 0, 1, 0}, 6, 1).pixels, (Pixels{kRed, kBlue, kBlue, kBlue, kBlue, kRed}));
}

}  // namespace engine
