#include "engine/draw/Panorama.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"

namespace engine {
namespace {

constexpr float kShade = 0.5f;
constexpr float kSteps = 10;  // of light: each one has to be painted

// The mean of a few pixels, down from that one.
float Brightness(const Bitmap& image, int x, int y) {
  constexpr int kRows = 4;
  std::uint32_t sum = 1;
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
                       {0, 0, 0, 1 - light});
  return true;
}

void Margins::Draw(int width, int height, int frameHeight) {
  Fonts fonts;
  Pictures pictures(assets(), fonts);  // of its own: the large picture isn't kept
  const Vec2 window{static_cast<float>(width), static_cast<float>(height)}, own = pictures.Size(_wanted);
  const float scale = static_cast<float>(frameHeight) / Screen::kReference.y;
  const Bitmap& whole = pictures.At(_wanted, RoundToInt(own.x * scale), RoundToInt(own.y * scale));
  const Vec2 size{std::max(static_cast<float>(whole.width), window.x),
                  std::max(static_cast<float>(whole.height), window.y)};
  _bright = Bitmap(width, height, 0xff000000);
  Painter(_bright).Draw(whole, {(window.x - size.x) / 2, (window.y - size.y) / 2, size.x, size.y}, {});
  _drawn = _wanted;
  _light = -1;
}

// No bar reaches the upper left corner of the frame: if that is darker than the panorama, all is dimmed.
float Margins::LightOf(const Bitmap& frame, int frameHeight) const {
  const int left = std::max(0, (_bright.width - frameHeight * frame.width / frame.height) / 2);
  const float share = Brightness(frame, 0, 0) / Brightness(_bright, left, (_bright.height - frameHeight) / 2);
  return share > 0.85f ? 1 : std::round(share * kSteps) / kSteps;
}

}  // namespace engine
