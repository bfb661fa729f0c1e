#include "engine/Pictures.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "engine/Fonts.h"
#include "engine/Log.h"

namespace engine {
namespace {

constexpr int kLarge = 200 * 200;                  // pixels; drawing more than that takes a while
constexpr std::size_t kMemory = 12 * 1024 * 1024;  // pixels in all

// The width and height of vector art stand in its first lines.
Vec2 SvgSize(const std::filesystem::path& file) {
  std::string head(2048, '\0');
  std::ifstream in(file);
  in.read(head.data(), static_cast<std::streamsize>(head.size()));
  const auto value = [&](const char* name) -> const char* {
    const std::size_t tag = head.find("<svg");
    const std::size_t at = tag == head.npos ? tag : head.find(name, tag);
    return at == head.npos || at > head.find('>', tag) ? nullptr
                                                       : head.c_str() + at + std::string_view(name).size();
  };
  float x, y, width = 0, height = 0;
  if (const char* box = value("viewBox=\""))
    std::sscanf(box, "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &x, &y, &width, &height);
  if (width > 0 && height > 0) return {width, height};
  const char *w = value(" width=\""), *h = value(" height=\"");
  return w && h ? Vec2{std::strtof(w, nullptr), std::strtof(h, nullptr)} : Vec2{128, 128};
}

}  // namespace

Pictures::Pictures(std::filesystem::path folder, Fonts& fonts) : _folder(std::move(folder)), _fonts(fonts) {}

Pictures::Sprite& Pictures::Find(const std::string& name) {
  const auto [found, isNew] = _sprites.try_emplace(name);
  Sprite& sprite = found->second;
  if (!isNew) return sprite;
  const bool safe = !name.empty() && name[0] != '/' && name.find("..") == name.npos;
  std::error_code none;
  const auto svg = _folder / (name + ".svg"), png = _folder / (name + ".png");
  if (safe && std::filesystem::is_regular_file(svg, none)) {
    sprite.file = svg;
    sprite.size = SvgSize(svg);
  } else if (safe && std::filesystem::is_regular_file(png, none)) {
    sprite.pixels = ReadBitmap(png);
    sprite.size = {static_cast<float>(sprite.pixels.width), static_cast<float>(sprite.pixels.height)};
  } else {
    sprite.missing = true;
    Log::Info("The sprite \"{}\" is not drawn yet; a tile with its name stands in.", name);
  }
  return sprite;
}

bool Pictures::Exists(const std::string& name) { return !Find(name).missing; }

Vec2 Pictures::Size(const std::string& name) { return Find(name).size; }

const Bitmap& Pictures::At(const std::string& name, int width, int height) {
  Sprite& sprite = Find(name);
  if (sprite.pixels) return sprite.pixels;
  width = std::clamp(width, 1, 4096);
  height = std::clamp(height, 1, 4096);
  Drawn& drawn = sprite.drawn[{width, height, 0}];
  drawn.used = _frame;
  if (drawn.image) return drawn.image;

  // A large picture that grows or shrinks borrows the next size until it rests.
  if (width * height > kLarge && ++drawn.asked < 3) {
    for (auto& [size, other] : sprite.drawn) {
      if (other.image && size.sliceScale == 0 && size.width >= width && size.height >= height &&
          size.width < 2 * width) {
        other.used = _frame;
        return other.image;
      }
    }
  }
  return drawn.image = Render(sprite, name, width, height);
}

const Bitmap& Pictures::SlicedAt(const std::string& name, const Border& border, float scale, int width,
                                 int height) {
  Sprite& sprite = Find(name);
  width = std::clamp(width, 1, 4096);
  height = std::clamp(height, 1, 4096);
  Drawn& drawn = sprite.drawn[{width, height, std::max(1, static_cast<int>(scale * 1000))}];
  drawn.used = _frame;
  if (drawn.image) return drawn.image;
  const auto pixels = [&](float units) { return static_cast<int>(std::lround(units * scale)); };
  const Bitmap& source = At(name, pixels(sprite.size.x), pixels(sprite.size.y));
  const float real = static_cast<float>(source.width) / sprite.size.x;
  return drawn.image = Sliced(
             source, {border.left * real, border.bottom * real, border.right * real, border.top * real},
             width, height);
}

Bitmap Pictures::Render(const Sprite& sprite, const std::string& name, int width, int height) {
  Bitmap image = sprite.missing ? Tile(name, width, height) : ReadSvg(sprite.file, width, height);
  return image ? std::move(image) : Tile(name, width, height);
}

// A soft round tile; its colour comes from the name, so that two kinds are told apart at a glance.
Bitmap Pictures::Tile(const std::string& name, int width, int height) {
  Bitmap tile(width, height);
  const float w = static_cast<float>(width), h = static_cast<float>(height), round = std::min(w, h) * 0.2f;
  const std::size_t hue = std::hash<std::string>{}(name) % 360;
  const auto part = [&](std::size_t shift) {
    return 0.42f + 0.16f * std::cos(static_cast<float>((hue + shift) % 360) * 0.01745f);
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const float dx = std::max(std::abs(static_cast<float>(x) + 0.5f - w / 2) - w * 0.46f + round, 0.f);
      const float dy = std::max(std::abs(static_cast<float>(y) + 0.5f - h / 2) - h * 0.46f + round, 0.f);
      const float cover = std::clamp(round - std::hypot(dx, dy) + 0.5f, 0.f, 1.f) * 0.85f;
      const auto byte = [](float v) { return static_cast<std::uint32_t>(v * 255); };
      tile.Row(y)[x] = byte(cover) << 24 | byte(part(0) * cover) << 16 | byte(part(240) * cover) << 8 |
                       byte(part(120) * cover);
    }
  }
  std::string label = name.substr(name.find_last_of('/') + 1);
  std::replace(label.begin(), label.end(), '_', ' ');
  TextStyle style{.size = std::clamp(h * 0.22f, 7.f, 40.f), .wrap = w * 0.84f};
  const Vec2 size = _fonts.Measure(label, style);
  const float fit = std::min({1.f, w * 0.84f / std::max(size.x, 1.f), h * 0.9f / std::max(size.y, 1.f)});
  const auto& text = _fonts.Write(label, style, fit);
  Painter(tile).Draw(text.image, text.area, Affine::At({w / 2, h / 2}, fit));
  return tile;
}

void Pictures::Add(const std::string& name, Bitmap image) {
  Sprite& sprite = _sprites[name];
  sprite = {};
  sprite.size = {static_cast<float>(image.width), static_cast<float>(image.height)};
  sprite.pixels = std::move(image);
}

std::vector<std::string> Pictures::Missing() const {
  std::vector<std::string> names;
  for (const auto& [name, sprite] : _sprites) {
    if (sprite.missing) names.push_back(name);
  }
  std::sort(names.begin(), names.end());
  return names;
}

void Pictures::Tidy() {
  ++_frame;
  if (_frame % 60 != 0) return;
  std::size_t pixels = 0;
  for (const auto& [name, sprite] : _sprites) {
    for (const auto& [size, drawn] : sprite.drawn) pixels += drawn.image.pixels.size();
  }
  if (pixels < kMemory) return;
  for (auto& [name, sprite] : _sprites) {
    std::erase_if(sprite.drawn, [&](const auto& entry) { return entry.second.used < _frame - 120; });
  }
}

}  // namespace engine
