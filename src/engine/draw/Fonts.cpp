#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>
#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>

#include "engine/draw/Faces.h"
#include "engine/draw/LineBreaks.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Spelling.h"

namespace engine {
namespace {

// From one line to the next.
float Step(const TextStyle& style) { return style.size * 1.2f * style.lineSpacing; }

struct Page {
  Bitmap image;
  Mesh letters{};  // in pixels around the middle; only for texts with effects
  long used = 0;
};

// How large a visual wants its text, and how large it has got it.
struct Writer {
  float asked = 0, written = 0;
  long since = 0, used = 0;  // frames
};

// How far the middle of a line's letters lies above their feet, as a share of the size. Thai has no capitals:
// where no letter is tall or carries a mark, all of them are low.
float MiddleOf(const Line& line) {
  const auto isLow = [](char32_t c) {
    const bool isPlain = (c >= U'ก' && c <= U'ฮ') || c == U'ะ' || c == U'า' || c == U'เ' || c == U'แ';
    return c == U' ' || (isPlain && !IsOneOf(U"ปฝฟฬ", c));
  };
  for (const Word& word : line) {
    for (std::size_t at = 0; at < word.text.size();) {
      if (!isLow(NextLetter(word.text, at))) return 0.35f;
    }
  }
  return 0.29f;
}

// A piece of a line that one face writes, and its place on the page.
struct Run {
  const Word& word;
  int line, left, baseline;
};

}  // namespace

struct Fonts::Pages {
  Faces faces;
  std::unordered_map<std::string, Page> pages;
  Pixels spare;  // room of one that has just gone
  std::unordered_map<unsigned long, Writer> writers;
  bool hurries = false;
  int rewritten = 0;  // in this frame, only for a new size
  long frame = 0;

  // Row by row: a second picture of the letters would cost more than putting them on the page.
  static void Lay(Bitmap& page, const SDL_Surface& letters, int left, int top, Color color) {
    const auto part = [](float v) {
      return static_cast<std::uint32_t>(std::clamp(v, 0.f, 1.f) * 255 + 0.5f);
    };
    const std::uint32_t r = part(color.r), g = part(color.g), b = part(color.b);
    Painter painter(page);
    Bitmap line(letters.w, 1);
    for (int y = 0; y < letters.h; ++y) {
      const auto* row = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(letters.pixels) +
                                                               std::ptrdiff_t{y} * letters.pitch);
      std::transform(row, row + letters.w, line.Row(0), [&](std::uint32_t pixel) {
        const std::uint32_t a = pixel >> 24;
        return a << 24 | (r * a / 255) << 16 | (g * a / 255) << 8 | (b * a / 255);
      });
      const Rect area{static_cast<float>(left), static_cast<float>(page.height - top - y - 1),
                      static_cast<float>(letters.w), 1};
      painter.Draw(line, area, {});
    }
  }

  Page Write(const std::string& text, const TextStyle& style, int size, int outline, bool withLetters) {
    const std::vector<Line> lines = BreakIntoLines(text, style, faces);
    const float step = Step(style) * static_cast<float>(size) / style.size;
    int width = 0;
    for (const Line& line : lines) width = std::max(width, faces.Width(line, style.bold, size));

    // Some faces are taller than their line, and so are letters under a pile of marks. The usual ones hardly
    // are, and a page takes no more fresh memory than it needs.
    const bool isUsual = std::ranges::all_of(lines, [](const Line& line) {
      return std::ranges::none_of(
          line, [](const Word& word) { return Faces::IsTall(word.face) || HasMark(word.text); });
    });
    const int margin = outline + (isUsual && style.lineSpacing >= 1 ? size / 8 + 2 : size / 2);
    std::vector<Run> runs;
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
      const Line& line = lines[static_cast<std::size_t>(i)];
      const int free = width - faces.Width(line, style.bold, size);
      int x = margin + (style.align == Align::Left ? 0 : style.align == Align::Right ? free : free / 2);
      const float middle = step * (static_cast<float>(i) + 0.5f);
      const int baseline =
          margin + static_cast<int>(std::lround(middle + static_cast<float>(size) * MiddleOf(line)));
      for (const Word& word : line) {
        runs.push_back({word, i, x, baseline});
        x += faces.Width(word, style.bold, size);
      }
    }

    const float height = step * static_cast<float>(lines.size());
    Page page;
    page.image.width = width + 2 * margin;
    page.image.height = static_cast<int>(std::ceil(height)) + 2 * margin;
    page.image.pixels = std::exchange(spare, {});
    page.image.pixels.assign(
        static_cast<std::size_t>(page.image.width) * static_cast<std::size_t>(page.image.height), 0);
    const auto writeAll = [&](int border, Color color) {
      for (const Run& run : runs) {
        TTF_Font* font = faces.Open(run.word.face, style.bold, size, border);
        if (!font) continue;
        const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> letters(
            TTF_RenderUTF8_Blended(font, run.word.text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
        // The ascent of an outlined face has its border in it twice, the picture once.
        const int top = run.baseline - TTF_FontAscent(font) + border;
        if (letters) Lay(page.image, *letters, run.left - border, top, color);
      }
    };
    if (outline > 0) writeAll(outline, style.outline);
    writeAll(0, style.color);
    if (withLetters) page.letters = Quads(runs, page.image, style, size);
    return page;
  }

  // Four corners a letter. All letters of a line are as high as its highest and as deep as its deepest.
  Mesh Quads(const std::vector<Run>& runs, const Bitmap& page, const TextStyle& style, int size) {
    const auto inked = [&](int y) {
      return std::any_of(page.Row(y), page.Row(y) + page.width, [](auto p) { return p != 0; });
    };
    const Vec2 all{static_cast<float>(page.width), static_cast<float>(page.height)};
    Mesh letters;
    for (const Run& run : runs) {
      int top = std::max(run.baseline - size, 0), bottom = std::min(run.baseline + size / 2, page.height);
      while (top < bottom && !inked(top)) ++top;
      while (bottom > top && !inked(bottom - 1)) --bottom;
      int left = run.left;
      const std::string& text = run.word.text;
      for (std::size_t at = 0; at < text.size();) {
        SkipLetter(text, at);
        const int right = run.left + faces.Width({text.substr(0, at), run.word.face}, style.bold, size);
        const auto corner = [&](int x, int y) {
          const Vec2 place{static_cast<float>(x), all.y - static_cast<float>(y)};
          letters.push_back({place - all * 0.5f, {place.x / all.x, place.y / all.y}, style.color});
        };
        corner(left, bottom), corner(left, top), corner(right, top), corner(right, bottom);
        left = right;
      }
    }
    return letters;
  }
};

Fonts::Fonts() : _pages(std::make_unique<Pages>()) {}
Fonts::~Fonts() = default;

Vec2 Fonts::Measure(const std::string& text, const TextStyle& style) {
  const std::vector<Line> lines = BreakIntoLines(text, style, _pages->faces);
  int width = 0;
  for (const Line& line : lines) width = std::max(width, _pages->faces.Width(line, style.bold));
  return {static_cast<float>(width) * style.size / Faces::kMeasured,
          Step(style) * static_cast<float>(lines.size())};
}

namespace {

// Letters come in whole sizes.
struct Sizes {
  int letters, outline;
  float unit;  // of the style, for one pixel

  Sizes(const TextStyle& style, float scale)
      : letters(std::clamp(static_cast<int>(std::lround(style.size * scale)), 4, 400)),
        outline(style.outlineWidth > 0
                    ? std::max(1, static_cast<int>(std::lround(style.outlineWidth * scale)))
                    : 0),
        unit(1 / scale) {
    // They are shown as they were drawn, crisp, unless that is far from what was asked for.
    const float whole = static_cast<float>(letters);
    if (std::abs(style.size * scale - whole) > 0.51f) unit = style.size / whole;
  }
};

std::string KeyOf(const std::string& text, const TextStyle& style, const Sizes& sizes) {
  const auto rgb = [](Color c) {
    return std::lround(c.r * 255) << 16 | std::lround(c.g * 255) << 8 | std::lround(c.b * 255);
  };
  return fmt::format("{} {} {:x} {:x} {} {} {} {:.3f} {:.3f} {}", sizes.letters, sizes.outline,
                     rgb(style.color), rgb(style.outline), static_cast<int>(style.letters),
                     static_cast<int>(style.align), style.bold, style.wrap / style.size, style.lineSpacing,
                     text);
}

Rect Around(Vec2 middle, Vec2 size) { return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}; }

Vec2 SizeOf(const Bitmap& image) {
  return {static_cast<float>(image.width), static_cast<float>(image.height)};
}

}  // namespace

Fonts::Written Fonts::Write(const std::string& text, const TextStyle& style, float scale) {
  const Sizes sizes(style, scale);
  Page& page = _pages->pages[KeyOf(text, style, sizes)];
  if (!page.image) page = _pages->Write(text, style, sizes.letters, sizes.outline, false);
  page.used = _pages->frame;
  return {page.image, Around({}, SizeOf(page.image) * sizes.unit)};
}

Fonts::Written Fonts::Write(const std::string& text, const TextStyle& asked, float scale,
                            const MeshEffects& effects) {
  TextStyle style = asked;  // the effects bring the colours
  style.color = {};
  style.outlineWidth = 0;
  const Sizes sizes(style, scale);
  Page& plain = _pages->pages["letters " + KeyOf(text, style, sizes)];
  if (!plain.image) plain = _pages->Write(text, style, sizes.letters, 0, true);
  plain.used = _pages->frame;

  Mesh mesh = plain.letters;
  for (Vertex& corner : mesh) {
    corner.place = corner.place * sizes.unit;
    corner.tint = asked.color;
  }
  for (const MeshEffect* effect : effects) effect->ModifyMesh(mesh);
  if (mesh.empty()) return {plain.image, {}};

  // Painted once, and again when an effect has changed something.
  const std::string_view bytes(reinterpret_cast<const char*>(mesh.data()), mesh.size() * sizeof(Vertex));
  Vec2 low = mesh[0].place, high = low;
  for (const Vertex& corner : mesh) {
    low = {std::min(low.x, corner.place.x), std::min(low.y, corner.place.y)};
    high = {std::max(high.x, corner.place.x), std::max(high.y, corner.place.y)};
  }
  const Vec2 size = (high - low) * (1 / sizes.unit);
  Page& page =
      _pages->pages[fmt::format("{:x} {} {}", std::hash<std::string_view>()(bytes), sizes.letters, text)];
  if (!page.image) {
    constexpr float kLargest = 4000;
    page.image = Bitmap(static_cast<int>(std::min(size.x, kLargest)) + 2,
                        static_cast<int>(std::min(size.y, kLargest)) + 2);
    const Vec2 middle = (low + high) * 0.5f;
    for (Vertex& corner : mesh)
      corner.place = (corner.place - middle) * (1 / sizes.unit) + SizeOf(page.image) * 0.5f;
    Painter(page.image).DrawQuads(plain.image, mesh);
  }
  page.used = _pages->frame;
  return {page.image, Around((low + high) * 0.5f, SizeOf(page.image) * sizes.unit)};
}

void Fonts::Hurry() { _pages->hurries = true; }

float Fonts::ScaleFor(unsigned long writer, float scale) {
  constexpr long kRest = 3;  // frames
  constexpr int kMostInAFrame = 2;
  constexpr float kAhead = 1.6f;  // what grows is written for the frames that follow, too
  if (!_pages->hurries) return scale;
  Writer& known = _pages->writers[writer];
  known.used = _pages->frame;
  if (std::exchange(known.asked, scale) != scale) known.since = _pages->frame;
  const bool rests = _pages->frame - known.since >= kRest;
  const bool isNear = known.written > scale * 0.7f && known.written < scale * 2;
  const bool isDue = known.written != scale && (!isNear || rests);
  const bool isUnusable = known.written < scale * 0.25f || known.written > scale * 4;
  if (isUnusable || (isDue && _pages->rewritten++ < kMostInAFrame)) {
    const bool grows = !rests && known.written > 0 && known.written < scale;
    known.written = grows ? scale * kAhead : scale;
  }
  return known.written;
}

void Fonts::Tidy() {
  const long shown = _pages->frame++;
  _pages->rewritten = 0;
  const auto isGone = [&](const auto& entry) { return entry.second.used < shown; };
  std::erase_if(_pages->writers, isGone);
  // The next number of a running counter takes the room of the last one: the first touch of fresh memory
  // costs more than the writing.
  _pages->spare = {};
  for (auto& entry : _pages->pages) {
    Pixels& pixels = entry.second.image.pixels;
    if (isGone(entry) && pixels.capacity() > _pages->spare.capacity()) _pages->spare.swap(pixels);
  }
  std::erase_if(_pages->pages, isGone);
  _pages->faces.Tidy();
}

}  // namespace engine
