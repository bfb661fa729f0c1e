#include <gmock/gmock.h>

#include "engine/draw/Fonts.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Assets.h"
#include "engine/scene/Missing.h"
#include "support/Assets.h"

namespace engine {

TEST(Pictures, ASpriteThatNobodyDrewIsATileAndStandsInTheList) {
  Fonts fonts;
  const Assets assets(AssetsFolder());
  Pictures pictures(assets, fonts);
  for (const char* name : {"obstacles/kraken", "../DB/taskdb", "/etc/hostname", ""}) {
    const Bitmap& tile = pictures.At(name, 54, 40);
    EXPECT_EQ(tile.width, 54);
    EXPECT_EQ(tile.height, 40);
    EXPECT_NE(tile.Row(20)[8], 0u) << name << " must be seen";
  }
  EXPECT_TRUE(pictures.Exists("jewels/jewel_red"));
  EXPECT_TRUE(Missing::All().contains({Missing::Kind::Picture, "obstacles/kraken"}));
  EXPECT_FALSE(Missing::All().contains({Missing::Kind::Picture, "jewels/jewel_red"}));
}

TEST(Pictures, VectorArtFillsItsSizeToTheLastPixel) {
  for (const auto& [width, height] : {std::pair(608, 1080), {607, 1080}, {540, 961}, {333, 591}}) {
    const Bitmap wall = ReadSvg(AssetsFolder() + "/sprites/shop/wall.svg", width, height);
    ASSERT_EQ(std::pair(wall.width, wall.height), std::pair(width, height));
    for (const auto& [x, y] : {std::pair(0, 0), {width - 1, 0}, {0, height - 1}, {width - 1, height - 1}})
      EXPECT_EQ(wall.Row(y)[x] >> 24, 255u) << x << ", " << y << " of " << width << " x " << height;
  }
}

TEST(Fonts, LinesBreakAtTheSameWordsInEveryWindow) {
  Fonts fonts;
  const TextStyle style{.size = 40, .wrap = 300};
  const struct {
    const char* text;
    int lines;
  } cases[] = {
      {"Moves", 1},
      {"One\nTwo", 2},
      {"Swap two neighbouring jewels to make a line", 4},
      {"点击这里使用道具消除所有的箱子", 3},
      {"Donaudampfschifffahrtsgesellschaft", 1},  // a single word is never torn
      {"", 1},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(fonts.Measure(c.text, style).y, static_cast<float>(c.lines) * 48) << c.text;
    const float small = fonts.Write(c.text, style, 0.3f).area.height,
                large = fonts.Write(c.text, style, 2).area.height;
    EXPECT_NEAR(small, large, 12) << c.text;
  }
}

TEST(Fonts, ThaiBreaksBetweenItsWords) {
  EXPECT_EQ(Fonts().Measure("สลับอัญมณีสองเม็ด", {.size = 40, .wrap = 1}).y, 4 * 48);
}

// A face that lacks a script draws one box for all its letters.
TEST(Fonts, PlayersWriteTheirNamesInAnyScript) {
  Fonts fonts;
  for (const auto& [one, other] :
       {std::pair{"א", "ש"}, {"د", "س"}, {"Ж", "Щ"}, {"山", "川"}, {"한", "글"}, {"あ", "い"}, {"ก", "ข"}})
    EXPECT_FALSE(fonts.Write(one, {}, 1).image.pixels == fonts.Write(other, {}, 1).image.pixels) << one;
  EXPECT_TRUE(fonts.Write("شمس 12", {}, 1).image.pixels != fonts.Write("12 شمس", {}, 1).image.pixels);
}

// Where the outermost rows of a text are free, nothing of it is cut off.
TEST(Fonts, AccentsAndTailsAreWhole) {
  Fonts fonts;
  for (const char* text : {"ẨẪỖ", "ŮǺg", "A\u0302\u0301\u0303 e\u0323\u0331", "ที่ปู่ญู", "हिंदी कुर्सी"}) {
    for (const float size : {9.f, 14.f, 20.f, 48.f, 120.f}) {
      const Bitmap& page =
          fonts.Write(text, {.size = size, .letters = Letters::Plain, .outlineWidth = 3}, 1).image;
      for (const int y : {0, page.height - 1})
        EXPECT_EQ(std::ranges::count(page.Row(y), page.Row(y) + page.width, 0u), page.width)
            << text << ", " << size;
    }
  }
}

TEST(Fonts, LinesAreEvenAndEndWhereTheSenseDoes) {
  const struct {
    const char *text, *room, *broken;  // the room is as wide as that text
  } cases[] = {
      {"one two one two one two", "one two one two one", "one two one\ntwo one two"},
      {"A bomb went off. Clear it and play on?", "A bomb went off. Clear it and",
       "A bomb went off.\nClear it and play on?"},
      {"Bien joué !", "Bien joué", "Bien\njoué !"},
      {"Choisis « Passer »", "Choisis « Passe", "Choisis\n« Passer »"},
      {"ジェムを取り出そう", "ジェムを取り出", "ジェムを\n取り出そう"},
  };
  Fonts fonts;
  for (const auto& c : cases) {
    const Bitmap expected = fonts.Write(c.broken, {}, 1).image;
    EXPECT_TRUE(fonts.Write(c.text, {.wrap = fonts.Measure(c.room, {}).x + 4}, 1).image.pixels ==
                expected.pixels)
        << c.broken;
  }
}

TEST(Fonts, EffectsGetFourCornersForEachLetterWithItsMarks) {
  struct Count : MeshEffect {
    mutable std::size_t corners = 0;
    void ModifyMesh(Mesh& mesh) const override { corners = mesh.size(); }
  };
  Fonts fonts;
  const struct {
    const char* text;
    std::size_t letters;
  } cases[] = {{"Go!", 3}, {"Ю é", 3}, {"ที่นี่", 2}, {"क्षि", 1}, {"一\n二", 2}};
  for (const auto& c : cases) {
    const Count count;
    fonts.Write(c.text, {}, 1, {&count});
    EXPECT_EQ(count.corners, c.letters * 4) << c.text;
  }
}

}  // namespace engine
