#include "engine/draw/Panorama.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"

namespace engine {
namespace {

constexpr Color kVeil = Color::Rgb(0x0a0812);  // about what dims the picture
constexpr float kShade = 0.5f;
constexpr float kFinest = 0.5f;  // pixels a unit: it is only seen from the corner of the eye
constexpr float kSteps = 10;     // of light: each one has to be painted

// The mean of a few pixels, down from that one.
float Brightness(const Bitmap& image, int x, int y) {
  constexpr int kRows = 4;
  std::uint32_t sum = 0;
  for (int row = y; row < std::min(y + kRows, image.height); ++row) {
    const std::uint32_t pixel = image.Row(row)[x];
    sum += (pixel >> 16 & 255) + (pixel >> 8 & 255) + (pixel & 255);
  }
  return static_cast<float>(sum) / kRows;
}

}  // namespace

bool Margins::Update(const Bitmap& frame, int width, int height, int frameHeight) {
  if (Panorama::current) _wanted = Panorama::current->picture;
  if (_wanted != _drawn || _bright.width != width || _bright.height != height)
    Draw(width, height, frameHeight);
  const float light = Panorama::current ? LightOf(frame, frameHeight) : kShade;
  if (light == _light) return false;
  _light = light;
  _image = _bright;
  Painter(_image).Fill({0, 0, static_cast<float>(width), static_cast<float>(height)}, {},
                       kVeil.WithAlpha(1 - light));
  return true;
}

void Margins::Draw(int width, int height, int frameHeight) {
  Fonts fonts;
  Pictures pictures(assets(), fonts);  // of its own: the large picture isn't kept
  const Vec2 window{static_cast<float>(width), static_cast<float>(height)}, own = pictures.Size(_wanted);
  const float scale = static_cast<float>(frameHeight) / Screen::kReference.y;
  const float drawn = std::min(scale, kFinest);
  const Bitmap& whole = pictures.At(_wanted, RoundToInt(own.x * drawn), RoundToInt(own.y * drawn));
  const Vec2 size{std::max(own.x * scale, window.x), std::max(own.y * scale, window.y)};
  _bright = Bitmap(width, height, 0xff000000);
  Painter(_bright).Draw(whole, {(window.x - size.x) / 2, (window.y - size.y) / 2, size.x, size.y}, {});
  _drawn = _wanted;
  _light = -1;
}

// No bar reaches the upper left corner of the frame: if that is darker than the panorama, all is dimmed.
float Margins::LightOf(const Bitmap& frame, int frameHeight) const {
  if (!frame) return kShade;  // the window is a sliver
  const int left = std::max(0, (_bright.width - frameHeight * frame.width / frame.height) / 2);
  constexpr float kDarkest = (kVeil.r + kVeil.g + kVeil.b) * 255;
  const float lit = Brightness(_bright, left, (_bright.height - frameHeight) / 2);
  const float share = std::max(0.f, Brightness(frame, 0, 0) - kDarkest) / std::max(1.f, lit - kDarkest);
  return share > 0.85f ? 1 : std::round(share * kSteps) / kSteps;
}

}  // namespace engine
