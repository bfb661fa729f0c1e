/*
 * Turns a word into a picture with an arch, coloured bands and a depth, and draws it from a cache.
 * Draw compares text, style and scale with the cached ones and calls Cast when one differs. Cast
 * writes the plain word on the calling thread, then lets another thread bend it with Arched and
 * colour it with Gild. Draw collects the result through the future and paints it centred on the
 * object.
 */
#include "pieces/feedback/Lettering.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <vector>

#include "engine/draw/Brush.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Pictures.h"

using engine::Bitmap;
using engine::Color;
using engine::Lerp;
using engine::Vec2;

namespace {

// In shares of the letters' size.
constexpr float kFace = 0.02f, kEdge = 0.105f, kRim = 0.145f;  // how far each reaches beyond the letters
constexpr float kDepth = 0.07f, kArch = 0.2f;

// How many pixels each pixel lies from the nearest letter.
class Distances {
 public:
  // Two sweeps over one buffer give an approximate distance: the first carries it on from the left
  // and the row before, the second from the right and the row after.
  explicit Distances(const Bitmap& letters) : _width(letters.width), _all(letters.pixels.size()) {
    std::ranges::transform(letters.pixels, _all.begin(), [](std::uint32_t pixel) {
      // A half covered pixel starts at about 0.5, so the smooth edges of the letters survive in
      // the bands.
      return pixel >> 24 == 0 ? kFar : 1 - static_cast<float>(pixel >> 24) / 255;
    });
    const int last = static_cast<int>(_all.size()) - 1;
    // Starting one row and one pixel in keeps before[-1] inside the buffer; the way back mirrors
    // this for before[1].
    Sweep(_width + 1, last + 1, 1);
    Sweep(last - _width - 1, -1, -1);
  }

  float At(int x, int y) const { return y < 0 ? kFar : _all[y * _width + x]; }

 private:
  static constexpr float kFar = 1000;

  // Rows run into each other, which does no harm: their ends are far from all letters.
  void Sweep(int from, int to, int step) {
    for (int i = from; i != to; i += step) {
      const float* before = &_all[i - step * _width];
      const float straight = std::min(_all[i - step], *before), askew = std::min(before[-1], before[1]);
      // A step to the side costs 0.96 and a diagonal one 1.37, so three across and one down make
      // 1.37 + 2 * 0.96 = 3.29, where the true distance is 3.16.
      _all[i] = std::min(_all[i], std::min(straight + 0.96f, askew + 1.37f));
    }
  }

  int _width;
  std::vector<float> _all;
};

Color Mix(Color from, Color to, float share) {
  const float k = std::clamp(share, 0.f, 1.f);
  return {Lerp(from.r, to.r, k), Lerp(from.g, to.g, k), Lerp(from.b, to.b, k), Lerp(from.a, to.a, k)};
}

std::uint32_t Pixel(Color c) {
  // The colour parts are multiplied by alpha: white at half alpha becomes 0x7f7f7f7f. Parts must
  // lie between 0 and 1, or they spill into their neighbours' bits.
  const auto byte = [&](float part) { return static_cast<std::uint32_t>(part * c.a * 255); };
  return byte(1) << 24 | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
}

// The word in white, higher in its middle than at its ends, with room around it.
Bitmap Arched(const Bitmap& word, float size) {
  constexpr int kStrips = 16;
  const auto width = static_cast<float>(word.width), height = static_cast<float>(word.height);
  const float room = (kRim + kDepth) * size, rise = kArch * size;
  const auto corner = [&](int strip, float up) {
    const float across = static_cast<float>(strip) / kStrips;
    // The lift is a parabola: nothing at both ends, three quarters of the rise at a quarter of the
    // width, all of it in the middle.
    return engine::Vertex{
        {room + across * width, room / 2 + up * height + rise * 4 * across * (1 - across)}, {across, up}, {}};
  };
  engine::Mesh corners;
  for (int i = 0; i < kStrips; ++i)
    corners.insert(corners.end(), {corner(i, 0), corner(i, 1), corner(i + 1, 1), corner(i + 1, 0)});
  Bitmap arched(engine::RoundToInt(width + 2 * room), engine::RoundToInt(height + rise + 1.5f * room));
  engine::Painter(arched).DrawQuads(word, corners);
  return arched;
}

void Gild(Bitmap& word, float size, Color face) {
  constexpr Color kDark = Color::Rgb(0x2a1266), kGold = Color::Rgb(0xffe08a),
                  kDarkGold = Color::Rgb(0x94480a);
  // Measured before the loop, which overwrites the very pixels that the distances come from.
  const Distances distances(word);
  const int depth = engine::RoundToInt(kDepth * size);
  for (int y = 0; y < word.height; ++y) {
    const Color polished =
        Mix({}, face, (static_cast<float>(y) / static_cast<float>(word.height) - 0.3f) * 3.6f);
    for (int x = 0; x < word.width; ++x) {
      // The second distance belongs to the letters shifted by the depth, so their shadow is
      // covered too. Cover counts pixels inward from the outer edge; below 1 it serves as alpha
      // and softens that edge.
      const float far = distances.At(x, y), cover = kRim * size - std::min(far, distances.At(x, y - depth));
      if (cover <= 0) continue;
      // At size 100 the face ends at 2 pixels, the dark edge at 10.5 and the rim at 14.5, each
      // blending over one pixel. The cases change halfway, at 6.25 and 12.5, where both neighbours
      // give the same pure colour. Beyond 14.5 only the depth is left, in dark gold.
      const Color color = far < (kFace + kEdge) / 2 * size  ? Mix(polished, kDark, far - kFace * size)
                          : far < (kEdge + kRim) / 2 * size ? Mix(kDark, kGold, far - kEdge * size)
                                                            : Mix(kGold, kDarkGold, far + 1 - kRim * size);
      word.Row(y)[x] = Pixel(color.WithAlpha(std::min(cover, 1.f)));
    }
  }
}

}  // namespace

void Lettering::Cast(engine::Fonts& fonts, float scale) const {
  engine::TextStyle white{.size = style.size};
  // A word that measures 8 with a wrap of 6 is written at three quarters of its size.
  white.size *= std::min(1.f, style.wrap / fonts.Measure(text, white).x);
  // The task owns copies of all it needs, so it touches neither the fonts nor this object while it
  // runs.
  auto cast = [word = fonts.Write(text, white, scale).image, size = white.size * scale, face = style.color] {
    Bitmap image = Arched(word, size);
    Gild(image, size, face);
    return image;
  };
  // This also drops the old image. If an earlier cast is still running, replacing its future waits
  // for it to end.
  _cast = {.text = text,
           .style = style,
           .scale = scale,
           .coming = std::async(std::launch::async, std::move(cast))};
}

void Lettering::Draw(engine::Brush& brush) const {
  if (text.empty()) return;
  // Whole pixels a unit, so that tiny changes of scale don't cast the word again.
  const float scale = std::round(engine::Camera::main->ToPixels().d * Object().LocalScale().y);
  if (_cast.text != text || !(_cast.style == style) || _cast.scale != scale) Cast(brush.fonts, scale);
  const auto isReady = [this] {
    return _cast.coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  };
  // While the pictures hurry, an unfinished cast is left for a later frame and the image stays
  // empty; otherwise get() waits for it. Afterwards the future is no longer valid, so each cast is
  // fetched once.
  if (_cast.coming.valid() && (!brush.pictures.Hurries() || isReady())) _cast.image = _cast.coming.get();
  const Vec2 size =
      Vec2{static_cast<float>(_cast.image.width), static_cast<float>(_cast.image.height)} * (1 / scale);
  brush.painter.Draw(_cast.image, {-size.x / 2, -size.y / 2, size.x, size.y}, brush.place, brush.ink);
}
