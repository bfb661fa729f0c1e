#pragma once

#include <cstdint>
#include <filesystem>

#include "engine/draw/Changes.h"
#include "engine/draw/Pixels.h"

namespace engine {

// Pixels in memory, top row first: alpha, red, green and blue in one number, the colours already multiplied
// by alpha.
struct Bitmap {
  int width = 0, height = 0;
  Pixels pixels;

  Bitmap() = default;
  Bitmap(int w, int h, std::uint32_t fill = 0)
      : width(w), height(h), pixels(static_cast<std::size_t>(w) * static_cast<std::size_t>(h), fill) {}

  std::uint32_t* Row(int y) {
    _stamp = 0;
    return pixels.data() + static_cast<std::ptrdiff_t>(y) * width;
  }
  const std::uint32_t* Row(int y) const { return pixels.data() + static_cast<std::ptrdiff_t>(y) * width; }
  explicit operator bool() const { return width > 0 && height > 0; }

  // Tells pictures apart without looking at them. Who changes one that was shown already does so through
  // `Row`.
  std::uint64_t Stamp() const;
  PixelBox Inked() const;  // around all that isn't clear
  float Reach() const;     // how far from its middle anything is
  PixelBox Solid() const;  // around the middle: a large part that nothing shows through

 private:
  mutable std::uint64_t _stamp = 0;
  mutable std::uint64_t _inkedAt = 0;  // the stamp for which that was found
  mutable PixelBox _inked;
  mutable float _reach = 0;
  mutable std::uint64_t _solidAt = 0;
  mutable PixelBox _solid;
};

// An image that can't be read is empty; the reason is logged.
Bitmap ReadBitmap(const std::filesystem::path& file);
// Draws vector art so that it fills the given size.
Bitmap ReadSvg(const std::filesystem::path& file, int width, int height);
bool SavePng(const Bitmap& image, const std::filesystem::path& file);

}  // namespace engine
