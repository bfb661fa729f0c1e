#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/draw/PixelRows.h"

namespace engine {
namespace {

using rows::Pixel;

unsigned Byte(float part) { return static_cast<unsigned>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

Pixel Premultiplied(Color c) {
  return Byte(c.a) << 24 | Byte(c.r * c.a) << 16 | Byte(c.g * c.a) << 8 | Byte(c.b * c.a);
}

// Rounds down, without a call into the library.
int Whole(float pixels) {
  const float within = std::clamp(pixels, -1e6f, 1e6f);
  const int cut = static_cast<int>(within);
  return within < static_cast<float>(cut) ? cut - 1 : cut;
}

std::uint64_t PrintOf(const Bitmap& image, const Ink& ink) {
  const std::uint64_t flags = (ink.grey ? 1 : 0) | (ink.additive ? 2 : 0) | (ink.soft ? 4 : 0);
  return Folded(Folded(1, image.Stamp()), flags << 32 | Premultiplied(ink.tint));
}

// Reads an upright picture row by row. Each of its rows is stretched once, and serves all rows near it.
class UprightReader {
 public:
  explicit UprightReader(const Bitmap& image) : _image(image) {}

  void Read(Pixel* out, const rows::Way& way, int count) {
    const int v = std::clamp(way.v, 0, (_image.height - 1) << 16), share = v >> 8 & 255;
    const Pixel* upper = Stretched(v >> 16, way, count);
    rows::Mix(out, upper, share == 0 ? upper : Stretched((v >> 16) + 1, way, count), count, share);
  }

 private:
  struct Kept {
    int row = -1, u = 0;
    std::vector<Pixel> pixels;
  };

  const Pixel* Stretched(int row, const rows::Way& way, int count) {
    Kept& kept = _kept[row % 2];
    if (kept.row != row || kept.u != way.u || std::ssize(kept.pixels) != count) {
      kept.row = row;
      kept.u = way.u;
      kept.pixels.resize(static_cast<std::size_t>(count));
      rows::Read(kept.pixels.data(), _image, {way.u, row << 16, way.uStep, 0}, count);
    }
    return kept.pixels.data();
  }

  const Bitmap& _image;
  std::array<Kept, 2> _kept;
};

int Fixed(float texels) {
  return static_cast<int>(std::clamp(texels, -32000.f, 32000.f) * 65536 + std::copysign(0.5f, texels));
}

// The pixels of a row from one up to another, which lies just outside.
struct Span {
  int from, to;
};

// Along a row of pixels a value changes evenly; on its way it passes an allowed range.
class Passage {
 public:
  Passage(float step, float low, float high)
      : _perStep(std::abs(step) < 1e-7f ? 0 : 1 / step), _low(low), _high(high) {}

  Span Inside(Span span, float start) const {
    if (_low > _high || (_perStep == 0 && (start < _low || start > _high))) return {span.to, span.to};
    if (_perStep == 0) return span;
    const float a = (_low - start) * _perStep, b = (_high - start) * _perStep;
    const int from = std::clamp(-Whole(-std::min(a, b)), span.from, span.to);
    return {from, std::clamp(Whole(std::max(a, b)) + 1, from, span.to)};
  }

 private:
  float _perStep;  // 0: it stays as it starts
  float _low, _high;
};

// A small picture isn't worth the question: that only cuts the frame into more parts.
bool Hides(const Bitmap& image, const Ink& ink) {
  constexpr int kLeast = 128;  // pixels
  return !ink.additive && ink.tint.a >= 1 && image.width >= kLeast && image.height >= kLeast;
}

// What share of a pixel a thing covers whose edge lies this many pixels away.
float Cover(float distance) { return std::clamp(distance + 0.5f, 0.f, 1.f); }

Pixel Scaled(Pixel p, float share) {
  const auto f = static_cast<Pixel>(share * 256 + 0.5f);
  return (((p & 0xff00ff) * f >> 8) & 0xff00ff) | (((p >> 8) & 0xff00ff) * f & 0xff00ff00);
}

}  // namespace

// How a pixel of the frame leads to a point of the picture: u to its right, v down.
struct Painter::Texture {
  float u, uAlong, uDown;
  float v, vAlong, vDown;
  float uFrom, uTo, vFrom, vTo;  // the part that is shown
};

Painter::Painter(Bitmap& frame)
    : _frame(frame),
      _clips{{0, 0, frame.width, frame.height}},
      _areas{{_clips.front()}},
      _row(static_cast<std::size_t>(frame.width)) {}

// --- Only what has changed ---

PixelBox Painter::TakeSurveyed() { return std::exchange(_surveyed, {}); }

void Painter::PaintOnly(std::vector<PaintArea> areas) {
  _survey = nullptr;
  _areas = std::move(areas);
}

bool Painter::Reaches(const Rect& area, const Affine& place) const {
  const Vec3 middle = place.Apply(area.Center());
  const float aside = (std::abs(place.a) * area.width + std::abs(place.c) * area.height) / 2 + 2;
  const float above = (std::abs(place.b) * area.width + std::abs(place.d) * area.height) / 2 + 2;
  const float y = static_cast<float>(_frame.height) - middle.y;
  return static_cast<bool>(
      PixelBox{Whole(middle.x - aside), Whole(y - above), Whole(middle.x + aside), Whole(y + above)}.Within(
          _clips.back()));
}

bool Painter::Paints(const PixelBox& box) const {
  return std::ranges::any_of(
      _areas, [&](const PaintArea& area) { return area.coat <= _coat && box.Within(area.box); });
}

// All painting goes through here. `print()` tells the stroke from others, `paint(part)` makes a part of it.
template <class Print, class Paint>
void Painter::Stroke(const PixelBox& box, const PixelBox& hides, const Print& print, const Paint& paint) {
  const PixelBox seen = box.Within(_clips.back());
  if (!seen) return;
  if (_survey) {
    std::uint64_t all = print();
    for (const int side : {seen.left, seen.top, seen.right, seen.bottom})
      all = Folded(all, static_cast<std::uint64_t>(side));
    _survey->Note(seen, all, hides.Within(seen), _coat);
    _surveyed = _surveyed.With(seen);
    return;
  }
  for (const PaintArea& area : _areas) {
    if (area.coat > _coat) continue;
    if (const PixelBox part = seen.Within(area.box)) paint(part);
  }
}

// --- Strokes ---

void Painter::Clear(Color color) {
  const Pixel pixel = Premultiplied(color);
  Stroke(
      _clips.front(), _clips.front(), [&] { return pixel; },
      [&](const PixelBox& part) {
        std::fill_n(_row.data(), part.Width(), pixel);
        for (int y = part.top; y < part.bottom; ++y)
          std::copy_n(_row.data(), part.Width(), _frame.Row(y) + part.left);
      });
}

void Painter::Clip(const Rect& area) {
  const auto whole = [](float v) { return Whole(v + 0.5f); };
  const PixelBox box{whole(area.x), _frame.height - whole(area.y + area.height), whole(area.x + area.width),
                     _frame.height - whole(area.y)};
  _clips.push_back(box.Within(_clips.back()));
}

void Painter::Unclip() {
  if (_clips.size() > 1) _clips.pop_back();
}

void Painter::Draw(const Bitmap& image, const Rect& area, const Affine& place, const Ink& ink,
                   const Rect& part) {
  if (!image || ink.tint.a <= 0 || area.width == 0 || area.height == 0) return;
  // From here on y runs down, as the rows of the frame do.
  const auto down = [&](Vec2 p) { return Vec2{p.x, static_cast<float>(_frame.height) - p.y}; };
  Vec2 corner = down(place.Apply({area.x, area.y + area.height}).xy());
  Vec2 along = {place.a * area.width, -place.b * area.width};
  Vec2 deep = {-place.c * area.height, place.d * area.height};

  const float width = static_cast<float>(image.width) * part.width;
  const float height = static_cast<float>(image.height) * part.height;
  const bool upright = std::abs(along.y) < 0.01f && std::abs(deep.x) < 0.01f;
  const bool lying = std::abs(along.x) < 0.01f && std::abs(deep.y) < 0.01f;
  const bool fits = std::abs(std::abs(along.x + along.y) - width) < 0.6f &&
                    std::abs(std::abs(deep.x + deep.y) - height) < 0.6f;
  if ((upright || lying) && fits && !ink.soft && part == Rect{0, 0, 1, 1} && image.width > 1) {
    // Shown pixel by pixel, so it begins at a whole one; turned and mirrored pictures stay as crisp.
    const int left = Whole(std::min(corner.x, corner.x + along.x + deep.x) + 0.5f);
    const int top = Whole(std::min(corner.y, corner.y + along.y + deep.y) + 0.5f);
    if (upright && along.x > 0 && deep.y > 0) return Copy(image, left, top, ink);
    along = upright ? Vec2{std::copysign(width, along.x), 0} : Vec2{0, std::copysign(width, along.y)};
    deep = upright ? Vec2{0, std::copysign(height, deep.y)} : Vec2{std::copysign(height, deep.x), 0};
    corner = {static_cast<float>(left) - std::min(0.f, along.x + deep.x),
              static_cast<float>(top) - std::min(0.f, along.y + deep.y)};
  }

  const float size = along.x * deep.y - along.y * deep.x;
  if (std::abs(size) < 1e-4f) return;
  Texture t;
  t.uFrom = static_cast<float>(image.width) * part.x;
  t.uTo = t.uFrom + width;
  t.vFrom = static_cast<float>(image.height) * (1 - part.y - part.height);
  t.vTo = t.vFrom + height;
  t.uAlong = deep.y / size * width;
  t.uDown = -deep.x / size * width;
  t.vAlong = -along.y / size * height;
  t.vDown = along.x / size * height;
  t.u = t.uFrom - corner.x * t.uAlong - corner.y * t.uDown;
  t.v = t.vFrom - corner.x * t.vAlong - corner.y * t.vDown;

  // Half the size of the box around it. However a round picture is turned, that stays the same.
  const float pixel = std::max(std::hypot(along.x, along.y) / width, std::hypot(deep.x, deep.y) / height);
  const float reach = part == Rect{0, 0, 1, 1} ? (image.Reach() + 1) * pixel : 1e6f;
  const Vec2 middle = corner + (along + deep) * 0.5f;
  const float aside = std::min((std::abs(along.x) + std::abs(deep.x)) / 2, reach);
  const float above = std::min((std::abs(along.y) + std::abs(deep.y)) / 2, reach);
  Stroke(
      {Whole(middle.x - aside - 0.5f), Whole(middle.y - above - 0.5f), Whole(middle.x + aside + 1.5f),
       Whole(middle.y + above + 1.5f)},
      _survey ? Hidden(image, t, ink) : PixelBox{},
      [&] {
        return Folded(PrintOf(image, ink),
                      {t.u, t.uAlong, t.uDown, t.v, t.vAlong, t.vDown, t.uFrom, t.uTo, t.vFrom, t.vTo});
      },
      [&](const PixelBox& box) { ink.soft ? SampleSoft(image, t, box, ink) : Sample(image, t, box, ink); });
}

void Painter::Fill(const Rect& area, const Affine& place, Color color, bool additive) {
  static const Bitmap kWhite(1, 1, 0xffffffff);
  Draw(kWhite, area, place, {.tint = color, .additive = additive});
}

void Painter::Copy(const Bitmap& image, int left, int top, const Ink& ink) {
  const PixelBox inked = image.Inked(), solid = _survey && Hides(image, ink) ? image.Solid() : PixelBox{};
  const Pixel tint = Premultiplied(ink.tint);
  const auto placed = [&](const PixelBox& box) {
    return PixelBox{left + box.left, top + box.top, left + box.right, top + box.bottom};
  };
  Stroke(
      placed(inked), placed(solid),
      [&] { return Folded(PrintOf(image, ink), {static_cast<float>(left), static_cast<float>(top)}); },
      [&](const PixelBox& part) {
        for (int y = part.top; y < part.bottom; ++y)
          Put(part.left, y, part.Width(), image.Row(y - top) + (part.left - left), ink, tint);
      });
}

// Where an upright picture is solid. At the edge of that part it already blends with what lies beside it.
PixelBox Painter::Hidden(const Bitmap& image, const Texture& t, const Ink& ink) const {
  if (t.uDown != 0 || t.vAlong != 0 || !Hides(image, ink)) return {};
  const PixelBox solid = image.Solid();
  if (!solid) return {};
  const auto side = [](float start, float step, float from, float to) {
    const auto [low, high] = std::minmax((from + 1 - start) / step, (to - 1 - start) / step);
    return std::pair(Whole(low) + 1, Whole(high));
  };
  const auto [left, right] = side(t.u, t.uAlong, std::max(t.uFrom, static_cast<float>(solid.left)),
                                  std::min(t.uTo, static_cast<float>(solid.right)));
  const auto [top, bottom] = side(t.v, t.vDown, std::max(t.vFrom, static_cast<float>(solid.top)),
                                  std::min(t.vTo, static_cast<float>(solid.bottom)));
  return {left, top, right, bottom};
}

void Painter::Sample(const Bitmap& image, const Texture& t, const PixelBox& box, const Ink& ink) {
  const bool plain = image.width == 1 && image.height == 1 && !ink.grey;  // its colour is tinted once
  const Pixel tint = plain ? rows::kWhite : Premultiplied(ink.tint);
  const Pixel color = plain ? rows::Tinted(image.pixels[0], Premultiplied(ink.tint)) : 0;
  UprightReader upright(image);
  // One pixel of the frame in pixels of the picture, across its columns and across its rows.
  const float uPixel = std::hypot(t.uAlong, t.uDown), vPixel = std::hypot(t.vAlong, t.vDown);
  // Nothing is read where the picture is clear, and its edge is softened.
  const PixelBox inked = image.Inked();
  const auto reach = [](float step, float from, float to, float pixel, int first, int last, int all) {
    return Passage(step, std::max(from - pixel / 2, first == 0 ? -1e6f : static_cast<float>(first - 1)),
                   std::min(to + pixel / 2, last == all ? 1e6f : static_cast<float>(last + 1)));
  };
  const Passage uReach = reach(t.uAlong, t.uFrom, t.uTo, uPixel, inked.left, inked.right, image.width);
  const Passage vReach = reach(t.vAlong, t.vFrom, t.vTo, vPixel, inked.top, inked.bottom, image.height);
  const Passage uSolid(t.uAlong, t.uFrom + uPixel / 2, t.uTo - uPixel / 2);
  const Passage vSolid(t.vAlong, t.vFrom + vPixel / 2, t.vTo - vPixel / 2);
  for (int y = box.top; y < box.bottom; ++y) {
    const float middle = static_cast<float>(y) + 0.5f;
    const float u0 = t.u + middle * t.uDown + 0.5f * t.uAlong, v0 = t.v + middle * t.vDown + 0.5f * t.vAlong;
    const Span all = vReach.Inside(uReach.Inside({box.left, box.right}, u0), v0);
    const int from = all.from, to = all.to;
    if (from >= to) continue;

    const rows::Way way{Fixed(u0 + static_cast<float>(from) * t.uAlong - 0.5f),
                        Fixed(v0 + static_cast<float>(from) * t.vAlong - 0.5f), Fixed(t.uAlong),
                        Fixed(t.vAlong)};
    if (plain) {
      std::fill_n(_row.data(), to - from, color);
    } else if (way.vStep == 0) {
      upright.Read(_row.data(), way, to - from);
    } else {
      rows::Read(_row.data(), image, way, to - from);
    }

    const auto soften = [&](int x) {
      const float u = u0 + static_cast<float>(x) * t.uAlong, v = v0 + static_cast<float>(x) * t.vAlong;
      const float share = Cover((u - t.uFrom) / uPixel) * Cover((t.uTo - u) / uPixel) *
                          Cover((v - t.vFrom) / vPixel) * Cover((t.vTo - v) / vPixel);
      Pixel& p = _row[static_cast<std::size_t>(x - from)];
      p = Scaled(p, share);
    };
    const Span solid = vSolid.Inside(uSolid.Inside(all, u0), v0);
    for (int x = from; x < solid.from; ++x) soften(x);
    for (int x = solid.to; x < to; ++x) soften(x);
    Put(from, y, to - from, _row.data(), ink, tint);
  }
}

// First at half the size, a few rows at a time: so these are still at hand when they are doubled.
void Painter::SampleSoft(const Bitmap& image, const Texture& t, const PixelBox& box, const Ink& ink) {
  constexpr int kRows = 32, kShare = 64;  // a quarter of the next pixel
  const int left = box.left / 2, count = rows::Whole((box.right + 1) / 2 - left);
  Bitmap half(count + 2, kRows + 2);  // one more on every side
  std::vector<Pixel> mixed(static_cast<std::size_t>(half.width)), row(2 * static_cast<std::size_t>(count));
  for (int top = box.top / 2; 2 * top < box.bottom; top += kRows) {
    const auto x = static_cast<float>(2 * (left - 1)), y = static_cast<float>(2 * (top - 1));
    std::ranges::fill(half.pixels, 0);
    Painter(half).Sample(
        image,
        {t.u + x * t.uAlong + y * t.uDown, 2 * t.uAlong, 2 * t.uDown, t.v + x * t.vAlong + y * t.vDown,
         2 * t.vAlong, 2 * t.vDown, t.uFrom, t.uTo, t.vFrom, t.vTo},
        {0, 0, half.width, half.height}, {.tint = ink.tint});
    for (int at = std::max(box.top, 2 * top); at < std::min(box.bottom, 2 * (top + kRows)); ++at) {
      const int near = at / 2 - top + 1, next = at % 2 == 0 ? near - 1 : near + 1;
      rows::Mix(mixed.data(), half.Row(near), half.Row(next), half.width, kShare);
      rows::Double(row.data(), mixed.data() + 1, count);
      Put(box.left, at, box.Width(), row.data() + box.left % 2, ink, rows::kWhite);
    }
  }
}

void Painter::Put(int x, int y, int count, const Pixel* pixels, const Ink& ink, Pixel tint) {
  if (ink.grey) {
    if (pixels != _row.data()) std::copy_n(pixels, count, _row.data());
    rows::Grey(_row.data(), count);
    pixels = _row.data();
  }
  (ink.additive ? rows::PutAdded : rows::PutOver)(_frame.Row(y) + x, pixels, count, tint);
}

void Painter::DrawQuads(const Bitmap& image, std::span<const Vertex> corners, const Ink& ink) {
  if (!image || ink.tint.a <= 0) return;
  for (std::size_t i = 0; i + 4 <= corners.size(); i += 4) {
    const std::span<const Vertex> quad = corners.subspan(i, 4);
    PixelBox box;
    for (const Vertex& corner : quad) {
      const int x = Whole(corner.place.x), y = Whole(static_cast<float>(_frame.height) - corner.place.y);
      box = box.With({x, y, x + 1, y + 1});
    }
    const auto print = [&] {
      std::uint64_t all = PrintOf(image, ink);
      for (const auto& [place, at, tint] : quad)
        all = Folded(all, {place.x, place.y, at.x, at.y, tint.r, tint.g, tint.b, tint.a});
      return all;
    };
    Stroke(box, {}, print, [&](const PixelBox& part) {
      DrawTriangle(image, quad[0], quad[1], quad[2], part, ink);
      DrawTriangle(image, quad[2], quad[3], quad[0], part, ink);
    });
  }
}

void Painter::DrawTriangle(const Bitmap& image, const Vertex& first, const Vertex& second,
                           const Vertex& third, const PixelBox& clip, const Ink& ink) {
  const auto down = [&](const Vertex& v) {
    return Vec2{v.place.x, static_cast<float>(_frame.height) - v.place.y};
  };
  const Vec2 a = down(first), b = down(second), c = down(third);
  const float size = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
  if (!(std::abs(size) > 1e-4f)) return;
  // A value of the corners at a point of the plane.
  struct Slope {
    float start, along, deep;
    float At(float x, float y) const { return start + along * x + deep * y; }
  };
  const auto slope = [&](float va, float vb, float vc) {
    const float along = ((vb - va) * (c.y - a.y) - (vc - va) * (b.y - a.y)) / size;
    const float deep = ((vc - va) * (b.x - a.x) - (vb - va) * (c.x - a.x)) / size;
    return Slope{va - along * a.x - deep * a.y, along, deep};
  };
  const auto wide = static_cast<float>(image.width), high = static_cast<float>(image.height);
  const Slope u = slope(first.at.x * wide, second.at.x * wide, third.at.x * wide);
  const Slope v = slope((1 - first.at.y) * high, (1 - second.at.y) * high, (1 - third.at.y) * high);
  const auto tintSlope = [&](float Color::* part) {
    return slope(first.tint.*part, second.tint.*part, third.tint.*part);
  };
  const Slope tints[] = {tintSlope(&Color::r), tintSlope(&Color::g), tintSlope(&Color::b),
                         tintSlope(&Color::a)};
  const auto tint = [&](float x, float y) {
    return Color{tints[0].At(x, y), tints[1].At(x, y), tints[2].At(x, y), tints[3].At(x, y)};
  };
  const bool rowsAreEven =
      std::ranges::all_of(tints, [](const Slope& s) { return std::abs(s.along) < 1e-5f; });

  const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
  const int last = std::min(clip.bottom, static_cast<int>(std::ceil(std::clamp(bottom, -1e6f, 1e6f) - 0.5f)));
  for (int y = std::max(clip.top, static_cast<int>(std::ceil(std::clamp(top, -1e6f, 1e6f) - 0.5f))); y < last;
       ++y) {
    const float middle = static_cast<float>(y) + 0.5f;
    float left = 1e6f, right = -1e6f;
    const auto edge = [&](Vec2 p, Vec2 q) {
      if ((p.y <= middle) == (q.y <= middle)) return;
      if (p.y > q.y) std::swap(p, q);  // neighbours reckon their common edge alike
      const float x = p.x + (q.x - p.x) * (middle - p.y) / (q.y - p.y);
      left = std::min(left, x);
      right = std::max(right, x);
    };
    edge(a, b), edge(b, c), edge(c, a);
    const int from = std::max(clip.left, static_cast<int>(std::ceil(std::max(left, -1e6f) - 0.5f)));
    const int to = std::min(clip.right, static_cast<int>(std::ceil(std::min(right, 1e6f) - 0.5f)));
    if (from >= to) continue;

    const float begin = static_cast<float>(from) + 0.5f;
    rows::Read(_row.data(), image,
               {Fixed(u.At(begin, middle) - 0.5f), Fixed(v.At(begin, middle) - 0.5f), Fixed(u.along),
                Fixed(v.along)},
               to - from);
    for (int x = from; x < to && !rowsAreEven; ++x) {
      Pixel& pixel = _row[static_cast<std::size_t>(x - from)];
      pixel = rows::Tinted(pixel, Premultiplied(tint(static_cast<float>(x) + 0.5f, middle)));
    }
    Put(from, y, to - from, _row.data(), ink,
        Premultiplied(rowsAreEven ? ink.tint * tint(begin, middle) : ink.tint));
  }
}

Bitmap Sliced(const Bitmap& source, const Border& border, int width, int height) {
  Bitmap out(std::max(width, 1), std::max(height, 1));
  if (!source) return out;
  // Where the source is read for each pixel of a side: one to one at both ends, stretched between.
  const auto side = [](int length, int target, float low, float high) {
    std::vector<int> steps(static_cast<std::size_t>(target));
    const auto from = static_cast<float>(length), to = static_cast<float>(target);
    const float squeeze =
        std::min(1.f, to / std::max(1.f, low + high));  // both ends fit, however small the target
    const float middle = std::max(to - (low + high) * squeeze, 1e-3f);
    for (int i = 0; i < target; ++i) {
      const float at = static_cast<float>(i) + 0.5f;
      const float inner = low + (at - low * squeeze) / middle * (from - low - high);
      // The stretched part never blends with the corners: a drop of their colour would run far.
      float read = std::clamp(inner, std::min(low + 0.5f, from / 2), std::max(from - high - 0.5f, from / 2));
      if (at < low * squeeze) read = at / squeeze;
      if (at > to - high * squeeze) read = from - (to - at) / squeeze;
      steps[static_cast<std::size_t>(i)] = Fixed(read - 0.5f);
    }
    return steps;
  };
  const auto columns = side(source.width, out.width, border.left, border.right);
  const auto lines = side(source.height, out.height, border.top, border.bottom);
  // Columns whose steps are alike are read in one go.
  struct Run {
    int first, count, step;
  };
  std::vector<Run> runs;
  for (int x = 0; x < out.width; x += runs.back().count) {
    Run run{x, 1, x + 1 < out.width ? columns[x + 1] - columns[x] : 0};
    constexpr int kSlip = 2048;  // 1/32 of a pixel
    while (x + run.count < out.width &&
           std::abs(columns[x + run.count] - columns[x] - run.count * run.step) < kSlip)
      ++run.count;
    runs.push_back(run);
  }
  Bitmap wide(out.width, 2);  // the last two rows of the source that were read
  int kept[] = {-1, -1};
  const auto row = [&](int y) {
    if (std::exchange(kept[y & 1], y) != y) {
      for (const Run& run : runs)
        rows::Read(wide.Row(y & 1) + run.first, source, {columns[run.first], y << 16, run.step, 0},
                   run.count);
    }
    return wide.Row(y & 1);
  };
  const int last = source.height - 1;
  for (int y = 0; y < out.height; ++y) {
    const int v = std::clamp(lines[y], 0, last << 16);
    rows::Mix(out.Row(y), row(v >> 16), row(std::min((v >> 16) + 1, last)), out.width, v >> 8 & 255);
  }
  return out;
}

}  // namespace engine
