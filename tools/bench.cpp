// Measures what has to be fast. Scenes have names, so that a slower one can be talked about.

#include <benchmark/benchmark.h>

#include <string>

#include "engine/Assets.h"
#include "engine/Fonts.h"
#include "engine/Pictures.h"

namespace {

using namespace engine;

constexpr const char* kJewels[] = {"jewels/jewel_blue",   "jewels/jewel_red",  "jewels/jewel_green",
                                   "jewels/jewel_yellow", "jewels/jewel_pink", "jewels/jewel_white"};

// A whole picture of a level: background, 200 sprites and 20 texts, at half the reference size.
void DrawFullLevel(benchmark::State& state) {
  Fonts fonts;
  const Assets assets(TESSMERE_ASSETS);
  Pictures pictures(assets, fonts);
  Bitmap frame(540, 960);
  const Bitmap background(540, 960, 0xff3b2372);
  const float turn = state.range(0) ? 0.3f : 0.f;
  int moves = 0;
  for (auto _ : state) {
    Painter painter(frame);
    painter.Draw(background, {0, 0, 540, 960}, {});
    for (int i = 0; i < 200; ++i) {
      const Vec2 cell{54.f + static_cast<float>(i % 9) * 54, 54.f + static_cast<float>(i / 9 % 14) * 54};
      const float angle = i % 4 == 0 ? turn : 0;
      const Affine place{
          .a = std::cos(angle), .b = std::sin(angle), .c = -std::sin(angle), .d = std::cos(angle), .p = cell};
      painter.Draw(pictures.At(kJewels[i % 6], 54, 54), {-27, -27, 54, 54}, place);
    }
    ++moves;
    for (int i = 0; i < 20; ++i) {
      const std::string number = i == 0 ? std::to_string(moves) : "Moves " + std::to_string(i);
      const auto text = fonts.Write(number, {.size = 40, .outlineWidth = 4}, 0.5f);
      const Vec2 place{100.f + static_cast<float>(i % 4) * 100, 900.f - static_cast<float>(i / 4) * 30};
      painter.Draw(text.image, text.area, Affine::At(place, 0.5f));
    }
    pictures.Tidy();
    fonts.Tidy();
    benchmark::DoNotOptimize(frame.pixels.data());
  }
}
BENCHMARK(DrawFullLevel)->ArgName("turning")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
