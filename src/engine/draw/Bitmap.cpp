#include "engine/draw/Bitmap.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

#include "engine/base/Log.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface Own(SDL_Surface* surface) { return {surface, SDL_FreeSurface}; }

std::uint32_t Premultiplied(std::uint32_t p) {
  const std::uint32_t a = p >> 24;
  const auto part = [&](int shift) { return (((p >> shift) & 255) * a + 127) / 255 << shift; };
  return a << 24 | part(16) | part(8) | part(0);
}

std::uint32_t Straight(std::uint32_t p) {
  const std::uint32_t a = p >> 24;
  if (a == 0) return 0;
  const auto part = [&](int shift) {
    return std::min<std::uint32_t>(255, (((p >> shift) & 255) * 255 + a / 2) / a) << shift;
  };
  return a << 24 | part(16) | part(8) | part(0);
}

Bitmap ToBitmap(const Surface& loaded, const std::filesystem::path& file) {
  const Surface argb =
      Own(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
  if (!argb) {
    Log::Warning("{}: this picture can't be read: {}", file.string(), SDL_GetError());
    return {};
  }
  Bitmap image(argb->w, argb->h);
  for (int y = 0; y < image.height; ++y) {
    std::memcpy(image.Row(y), static_cast<const char*>(argb->pixels) + std::ptrdiff_t{y} * argb->pitch,
                static_cast<std::size_t>(image.width) * 4);
  }
  for (auto& p : image.pixels) p = Premultiplied(p);
  return image;
}

}  // namespace

Bitmap ReadBitmap(const std::filesystem::path& file) { return ToBitmap(Own(IMG_Load(file.c_str())), file); }

Bitmap ReadSvg(const std::filesystem::path& file, int width, int height) {
  SDL_RWops* source = SDL_RWFromFile(file.c_str(), "rb");
  Surface surface = Own(source ? IMG_LoadSizedSVG_RW(source, width, height) : nullptr);
  if (source) SDL_RWclose(source);
  return ToBitmap(surface, file);
}

bool SavePng(const Bitmap& image, const std::filesystem::path& file) {
  std::vector<std::uint32_t> straight(image.pixels.size());
  for (std::size_t i = 0; i < straight.size(); ++i) straight[i] = Straight(image.pixels[i]);
  const Surface surface = Own(SDL_CreateRGBSurfaceWithFormatFrom(
      straight.data(), image.width, image.height, 32, image.width * 4, SDL_PIXELFORMAT_ARGB8888));
  if (surface && IMG_SavePNG(surface.get(), file.c_str()) == 0) return true;
  Log::Error("{}: this picture can't be written: {}", file.string(), SDL_GetError());
  return false;
}

}  // namespace engine
