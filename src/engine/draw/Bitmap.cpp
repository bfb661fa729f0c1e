#include "engine/draw/Bitmap.h"

#include <SDL_image.h>
#include <fmt/format.h>
#include <sys/mman.h>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <memory>
#include <new>
#include <string>
#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/VectorArt.h"
#include "engine/files/Files.h"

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

std::uint32_t Premultiply(std::uint32_t p) {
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

bool IsRead(const Surface& loaded, const std::filesystem::path& file) {
  if (!loaded) Log::Warning("{}: this picture can't be read: {}", file.string(), SDL_GetError());
  return static_cast<bool>(loaded);
}

// Its colours come in RGBA32.
void Lay(const SDL_Surface& source, Bitmap& image, int top) {
  const int width = std::min(source.w, image.width), height = std::min(source.h, image.height - top);
  SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_RGBA32, source.pixels, source.pitch,
                    SDL_PIXELFORMAT_ARGB8888, image.Row(top), image.width * 4);
  std::uint32_t* first = image.Row(top);
  std::transform(first, first + std::ptrdiff_t{height} * image.width, first, Premultiply);
}

}  // namespace

void* LargePages(std::size_t bytes) {
  // The last one is worth its room if at least half of it is used.
  const std::size_t whole = (bytes + kLargePage / 2) / kLargePage * kLargePage;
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
  _reach = 0;
  const float x = static_cast<float>(width) / 2, y = static_cast<float>(height) / 2;
  for (int row = 0; row < height; ++row) {
    int left = 0, right = width;
    while (left < right && Row(row)[left] == 0) ++left;
    while (left < right && Row(row)[right - 1] == 0) --right;
    if (left >= right) continue;
    _inked = _inked.With({left, row, right, row + 1});
    const float aside = std::max(x - static_cast<float>(left), static_cast<float>(right) - x);
    _reach = std::max(_reach, std::hypot(aside, std::abs(static_cast<float>(row) + 0.5f - y) + 0.5f));
  }
  return _inked;
}

float Bitmap::Reach() const {
  Inked();
  return _reach;
}

// From the middle row it grows up, then down, as long as it gets larger although a row is narrower.
PixelBox Bitmap::Solid() const {
  if (std::exchange(_solidAt, Stamp()) == Stamp()) return _solid;
  const int middle = height / 2;
  PixelBox box{0, middle, width, middle};
  const auto grow = [&](int first, int end, int step) {
    PixelBox grown = box;
    for (int y = first; y != end; y += step) {
      const std::uint32_t* row = Row(y);
      const auto isSolid = [&](int x) { return row[x] >= 0xff000000; };
      std::uint32_t all = 0xff000000;
      for (int x = grown.left; x < grown.right; ++x) all &= row[x];
      if (all != 0xff000000) {
        int left = width / 2, right = left;
        while (left > grown.left && isSolid(left - 1)) --left;
        while (right < grown.right && isSolid(right)) ++right;
        grown.left = left;
        grown.right = right;
      }
      if (grown.left >= grown.right) return;
      (step < 0 ? grown.top : grown.bottom) = step < 0 ? y : y + 1;
      if (grown.Width() * grown.Height() >= box.Width() * box.Height()) box = grown;
    }
  };
  grow(middle - 1, -1, -1);
  grow(middle, height, 1);
  return _solid = box;
}

Bitmap ReadBitmap(const std::filesystem::path& file) {
  const Surface loaded = Own(IMG_Load(file.c_str()));
  if (!IsRead(loaded, file)) return {};
  const Surface source = Own(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!source) return {};
  Bitmap image(source->w, source->h);
  Lay(*source, image, 0);
  return image;
}

// Art keeps its proportions, but for the whole pixels of its size. The library would leave the last column or
// row half clear: a seam wherever two pictures meet. So the art itself is told how large it is. It is drawn
// in strips, because a large picture isn't worth a second copy.
Bitmap ReadSvg(const std::filesystem::path& file, int width, int height) {
  constexpr int kStrip = 1 << 19;  // pixels
  std::string text = ReadFile(file).value_or("");
  const Rect box = ViewBox(text);
  const float across = static_cast<float>(width) / box.width, down = static_cast<float>(height) / box.height;
  if (across < down * kInProportion) height = std::max(1, RoundToInt(box.height * across));
  if (down < across * kInProportion) width = std::max(1, RoundToInt(box.width * down));
  const std::size_t end = std::min(text.find('>', text.find("<svg")), text.size());
  const int rows = std::max(1, kStrip / std::max(width, 1));
  const float unit = box.height / static_cast<float>(height);
  Bitmap image;
  for (int top = 0, size = 0; top < height; top += rows) {
    const int count = std::min(rows, height - top);
    const std::string place = fmt::format(
        R"( width="{}" height="{}" viewBox="{} {} {} {}" preserveAspectRatio="none")", width, count, box.x,
        box.y + static_cast<float>(top) * unit, box.width, static_cast<float>(count) * unit);
    text.replace(end, static_cast<std::size_t>(size), place);
    size = static_cast<int>(place.size());
    SDL_RWops* source = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    const Surface strip = Own(source ? IMG_LoadSizedSVG_RW(source, width, count) : nullptr);
    if (source) SDL_RWclose(source);
    if (!IsRead(strip, file)) return {};
    if (!image) image = Bitmap(width, height);
    Lay(*strip, image, top);
  }
  return image;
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
