#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/draw/Bitmap.h"
#include "support/Assets.h"

namespace {

// The rasteriser passes over what it doesn't know without a word: the sprite would just miss a part.
TEST(Sprites, UseOnlyWhatTheRasteriserDraws) {
  int count = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(AssetsFolder() + "/sprites")) {
    if (entry.path().extension() != ".svg") continue;
    ++count;
    std::ifstream in(entry.path());
    const std::string text{std::istreambuf_iterator<char>(in), {}};
    for (const char* unknown : {"<text", "<use", "<filter", "<clipPath", "<mask", "<pattern", "<image",
                                "<style", "%\"", "objectBoundingBox", "nan", "inf "}) {
      EXPECT_EQ(text.find(unknown), text.npos) << entry.path().filename() << " has " << unknown;
    }
    const engine::Bitmap small = engine::ReadSvg(entry.path(), 54, 54);
    const auto seen =
        std::ranges::count_if(small.pixels, [](std::uint32_t pixel) { return pixel >> 24 > 40; });
    EXPECT_GT(seen, 54) << entry.path().filename() << " shows next to nothing";
  }
  EXPECT_GT(count, 0);
}

}  // namespace
