#include "engine/draw/Bitmap.h"

#include <SDL_image.h>
#include <sys/mman.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>
#include <new>
#include <utility>

#include "engine/base/Log.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface Own(SDL_Surface* surface) { return {surface, SDL_FreeSurface}; }

// SDL alone would take a full disk for a success.
bool WritePng(SDL_Surface& surface, const std::filesystem::path& file) {
  if (std::FILE* out = std::fopen(file.c_str(), "wb")) {
    const bool isEncoded = IMG_SavePNG_RW(&surface, SDL_RWFromFP(out, SDL_FALSE), 1) == 0;
    const bool isWhole = !std::ferror(out);
    if (std::fclose(out) == 0 && isWhole) return isEncoded;
  }
  SDL_SetError("%s", std::strerror(errno));
  return false;
}

std::uint32_t Premultiplied(std::uint32_t p) {
  const std::uint32_t a = p >> 24;
  if (a == 0 || a == 255) return a == 0 ? 0 : p;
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
  if (!loaded) {
    Log::Warning("{}: this picture can't be read: {}", file.string(), SDL_GetError());
    return {};
  }
  // Vector art comes with all four bytes, and a large picture isn't worth a third copy.
  const bool isWhole = loaded->format->format == SDL_PIXELFORMAT_RGBA32;
  const Surface whole =
      Own(isWhole ? nullptr : SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
  const SDL_Surface* source = isWhole ? loaded.get() : whole.get();
  if (!source) return {};
  Bitmap image(source->w, source->h);
  SDL_ConvertPixels(source->w, source->h, SDL_PIXELFORMAT_RGBA32, source->pixels, source->pitch,
                    SDL_PIXELFORMAT_ARGB8888, image.Row(0), image.width * 4);
  for (auto& p : image.pixels) p = Premultiplied(p);
  return image;
}

}  // namespace

void* LargePages(std::size_t bytes) {
  const std::size_t whole = bytes / kLargePage * kLargePage;
  char* room = static_cast<char*>(std::aligned_alloc(kLargePage, whole + kLargePage));
  if (!room) throw std::bad_alloc();
  madvise(room, whole, MADV_HUGEPAGE);
  madvise(room + whole, kLargePage, MADV_NOHUGEPAGE);  // most of it may never be touched
  return room;
}

std::uint64_t Bitmap::Stamp() const {
  static std::uint64_t last = 0;  // for the whole program: pictures outlive worlds
  if (_stamp == 0) _stamp = ++last;
  return _stamp;
}

PixelBox Bitmap::Inked() const {
  if (std::exchange(_inkedAt, Stamp()) == Stamp()) return _inked;
  _inked = {};
  for (int y = 0; y < height; ++y) {
    int left = 0, right = width;
    while (left < right && Row(y)[left] == 0) ++left;
    while (left < right && Row(y)[right - 1] == 0) --right;
    if (left < right) _inked = _inked.With({left, y, right, y + 1});
  }
  return _inked;
}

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
  if (surface && WritePng(*surface, file)) return true;
  Log::Error("{}: this picture can't be written: {}", file.string(), SDL_GetError());
  return false;
}

}  // namespace engine
