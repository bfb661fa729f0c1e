#include "engine/draw/Painter.h"

#include <algorithm>
#include <cstring>

// The wide vectors below never leave this file, so how they would be handed to another doesn't matter.
#pragma clang diagnostic ignored "-Wpsabi"

namespace engine {
namespace {

using Pixel = std::uint32_t;

// Four pixels at a time, as bytes and with room to multiply.
constexpr int kStep = 4;
using Bytes = unsigned char __attribute__((ext_vector_type(16)));
using Wide = unsigned short __attribute__((ext_vector_type(16)));

Bytes Load(const Pixel* p) {
  Bytes bytes;
  std::memcpy(&bytes, p, sizeof bytes);
  return bytes;
}
void Store(Pixel* p, Bytes bytes) { std::memcpy(p, &bytes, sizeof bytes); }
Wide Widen(Bytes b) { return __builtin_convertvector(b, Wide); }
Bytes Narrow(Wide w) { return __builtin_convertvector(w, Bytes); }
Wide Over255(Wide product) {
  const Wide rounded = product + static_cast<unsigned short>(128);
  return (rounded + (rounded >> 8)) >> 8;
}
Bytes Alphas(Bytes p) {
  return __builtin_shufflevector(p, p, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
}

Bytes Over(Bytes below, Bytes above) {
  return above + Narrow(Over255(Widen(below) * (static_cast<unsigned short>(255) - Widen(Alphas(above)))));
}

// Runs `change(below, above)` over a row; what is left over at its end goes through a short copy.
template <class Change>
void Merge(Pixel* below, const Pixel* above, int count, Change change) {
  int i = 0;
  for (; i + kStep <= count; i += kStep) Store(below + i, change(Load(below + i), Load(above + i)));
  if (i == count) return;
  Pixel rest[kStep] = {}, top[kStep] = {};
  std::copy(below + i, below + count, rest);
  std::copy(above + i, above + count, top);
  Store(rest, change(Load(rest), Load(top)));
  std::copy(rest, rest + (count - i), below + i);
}

void PutOver(Pixel* below, const Pixel* above, int count) {
  int i = 0;
  for (; i + kStep <= count; i += kStep) {
    const Pixel all = above[i] & above[i + 1] & above[i + 2] & above[i + 3];
    const Pixel any = above[i] | above[i + 1] | above[i + 2] | above[i + 3];
    if (any == 0) continue;
    Store(below + i, all >= 0xff000000 ? Load(above + i) : Over(Load(below + i), Load(above + i)));
  }
  Merge(below + i, above + i, count - i, Over);
}

void PutAdded(Pixel* below, const Pixel* above, int count) {
  Merge(below, above, count, [](Bytes b, Bytes a) { return __builtin_elementwise_add_sat(b, a); });
}

unsigned Byte(float part) { return static_cast<unsigned>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

Pixel Premultiplied(Color c) {
  return Byte(c.a) << 24 | Byte(c.r * c.a) << 16 | Byte(c.g * c.a) << 8 | Byte(c.b * c.a);
}

void Tint(Pixel* row, int count, Color color) {
  const Pixel one = Premultiplied(color);
  const Pixel four[kStep] = {one, one, one, one};
  Merge(row, row, count,
        [tint = Widen(Load(four))](Bytes p, Bytes) { return Narrow(Over255(Widen(p) * tint)); });
}

void Grey(Pixel* row, int count) {
  for (int i = 0; i < count; ++i) {
    const Pixel p = row[i];
    const Pixel light = (((p >> 16) & 255) * 77 + ((p >> 8) & 255) * 151 + (p & 255) * 28) >> 8;
    row[i] = (p & 0xff000000) | light << 16 | light << 8 | light;
  }
}

// The picture's colour at a point given in 1/65536 pixels, blended from the four pixels around it.
class Sampler {
 public:
  explicit Sampler(const Bitmap& image)
      : _image(image),
        _right(std::max((image.width - 1) << 16, 1)),
        _bottom(std::max((image.height - 1) << 16, 1)),
        _thin(image.width < 2 || image.height < 2) {}

  Pixel At(int u, int v) const {
    const int x = std::clamp(u, 0, _right - 1), y = std::clamp(v, 0, _bottom - 1);
    if (_thin) return _image.Row((y + 32768) >> 16)[(x + 32768) >> 16];
    const Pixel* top = _image.Row(y >> 16) + (x >> 16);
    const auto right = static_cast<unsigned short>((x >> 8) & 255),
               below = static_cast<unsigned short>((y >> 8) & 255);
    const Two column =
        Pair(top) * static_cast<unsigned short>(256 - below) + Pair(top + _image.width) * below;
    const Two mixed = column >> 8;
    const One one = (mixed.lo * static_cast<unsigned short>(256 - right) + mixed.hi * right) >> 8;
    const auto bytes = __builtin_convertvector(one, Four);
    Pixel pixel;
    std::memcpy(&pixel, &bytes, sizeof pixel);
    return pixel;
  }

 private:
  using One = unsigned short __attribute__((ext_vector_type(4)));
  using Two = unsigned short __attribute__((ext_vector_type(8)));
  using Four = unsigned char __attribute__((ext_vector_type(4)));
  using Eight = unsigned char __attribute__((ext_vector_type(8)));

  static Two Pair(const Pixel* p) {
    Eight bytes;
    std::memcpy(&bytes, p, sizeof bytes);
    return __builtin_convertvector(bytes, Two);
  }

  const Bitmap& _image;
  int _right, _bottom;  // where reading ends, in 1/65536 pixels
  bool _thin;           // no neighbours to blend with
};

int Fixed(float texels) {
  return static_cast<int>(std::lround(std::clamp(texels, -32000.f, 32000.f) * 65536));
}

// Along a row of pixels a value changes evenly; on its way it passes an allowed range.
struct Span {
  float from, to;
};
Span Inside(Span span, float start, float step, float low, float high) {
  if (std::abs(step) < 1e-7f) return start < low || start > high ? Span{0, -1} : span;
  const float a = (low - start) / step, b = (high - start) / step;
  return {std::max(span.from, std::min(a, b)), std::min(span.to, std::max(a, b))};
}

// What share of a pixel a thing covers whose edge lies this many pixels away.
float Cover(float distance) { return std::clamp(distance + 0.5f, 0.f, 1.f); }

Pixel Scaled(Pixel p, float share) {
  const auto f = static_cast<Pixel>(share * 256);
  return (((p & 0xff00ff) * f >> 8) & 0xff00ff) | (((p >> 8) & 0xff00ff) * f & 0xff00ff00);
}

}  // namespace

// How a pixel of the frame leads to a point of the picture: u to its right, v down.
struct Painter::Texture {
  float u, uAlong, uDown;
  float v, vAlong, vDown;
  float uFrom, uTo, vFrom, vTo;  // the part that is shown
};

Painter::Painter(Bitmap& frame) : _frame(frame), _clips{{0, 0, frame.width, frame.height}} {
  _row.resize(static_cast<std::size_t>(frame.width) + kStep);
}

void Painter::Clear(Color color) {
  std::fill(_frame.pixels.begin(), _frame.pixels.end(), Premultiplied(color));
}

void Painter::Clip(const Rect& area) {
  const Box outer = _clips.back();
  const auto whole = [](float v) { return static_cast<int>(std::lround(std::clamp(v, -1e6f, 1e6f))); };
  Box box{std::max(outer.left, whole(area.x)),
          std::max(outer.top, _frame.height - whole(area.y + area.height)),
          std::min(outer.right, whole(area.x + area.width)),
          std::min(outer.bottom, _frame.height - whole(area.y))};
  box.right = std::max(box.left, box.right);
  box.bottom = std::max(box.top, box.bottom);
  _clips.push_back(box);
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
  const auto pixel = [](float v) { return static_cast<int>(std::floor(std::clamp(v, -1e6f, 1e6f))); };
  const bool upright = std::abs(along.y) < 0.01f && std::abs(deep.x) < 0.01f;
  const bool lying = std::abs(along.x) < 0.01f && std::abs(deep.y) < 0.01f;
  const bool fits = std::abs(std::abs(along.x + along.y) - width) < 0.6f &&
                    std::abs(std::abs(deep.x + deep.y) - height) < 0.6f;
  if ((upright || lying) && fits && part == Rect{0, 0, 1, 1} && image.width > 1) {
    // Shown pixel by pixel, so it begins at a whole one; turned and mirrored pictures stay as crisp.
    const int left = pixel(std::min(corner.x, corner.x + along.x + deep.x) + 0.5f);
    const int top = pixel(std::min(corner.y, corner.y + along.y + deep.y) + 0.5f);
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

  const auto [left, right] =
      std::minmax({corner.x, corner.x + along.x, corner.x + deep.x, corner.x + along.x + deep.x});
  const auto [top, bottom] =
      std::minmax({corner.y, corner.y + along.y, corner.y + deep.y, corner.y + along.y + deep.y});
  const Box clip = _clips.back();
  Sample(image, t,
         {std::max(clip.left, pixel(left - 0.5f)), std::max(clip.top, pixel(top - 0.5f)),
          std::min(clip.right, pixel(right + 1.5f)), std::min(clip.bottom, pixel(bottom + 1.5f))},
         ink);
}

void Painter::Fill(const Rect& area, const Affine& place, Color color, bool additive) {
  static const Bitmap kWhite(1, 1, 0xffffffff);
  Draw(kWhite, area, place, {.tint = color, .additive = additive});
}

void Painter::Copy(const Bitmap& image, int left, int top, const Ink& ink) {
  const Box clip = _clips.back();
  const int from = std::max(left, clip.left), to = std::min(left + image.width, clip.right);
  if (from >= to) return;
  const bool plain = ink == Ink{};
  for (int y = std::max(top, clip.top); y < std::min(top + image.height, clip.bottom); ++y) {
    const Pixel* source = image.Row(y - top) + (from - left);
    if (plain) {
      PutOver(_frame.Row(y) + from, source, to - from);
    } else {
      std::copy(source, source + (to - from), _row.data());
      Put(from, y, to - from, _row.data(), ink);
    }
  }
}

void Painter::Sample(const Bitmap& image, const Texture& t, const Box& box, const Ink& ink) {
  const Sampler sampler(image);
  const bool plain = image.width == 1 && image.height == 1;
  // One pixel of the frame in pixels of the picture, across its columns and across its rows.
  const float uPixel = std::hypot(t.uAlong, t.uDown), vPixel = std::hypot(t.vAlong, t.vDown);
  for (int y = box.top; y < box.bottom; ++y) {
    const float middle = static_cast<float>(y) + 0.5f;
    const float u0 = t.u + middle * t.uDown + 0.5f * t.uAlong, v0 = t.v + middle * t.vDown + 0.5f * t.vAlong;
    const auto within = [&](float margin) {
      Span s{static_cast<float>(box.left), static_cast<float>(box.right - 1)};
      s = Inside(s, u0, t.uAlong, t.uFrom + margin * uPixel, t.uTo - margin * uPixel);
      return Inside(s, v0, t.vAlong, t.vFrom + margin * vPixel, t.vTo - margin * vPixel);
    };
    const Span outer = within(-0.5f), inner = within(0.5f);
    if (outer.from > outer.to) continue;
    const int from = static_cast<int>(std::ceil(outer.from)), to = static_cast<int>(std::floor(outer.to)) + 1;
    if (from >= to) continue;

    if (plain) {
      std::fill_n(_row.data(), to - from, image.pixels[0]);
    } else {
      int u = Fixed(u0 + static_cast<float>(from) * t.uAlong - 0.5f);
      int v = Fixed(v0 + static_cast<float>(from) * t.vAlong - 0.5f);
      const int uStep = Fixed(t.uAlong), vStep = Fixed(t.vAlong);
      for (int x = from; x < to; ++x, u += uStep, v += vStep)
        _row[static_cast<std::size_t>(x - from)] = sampler.At(u, v);
    }

    const auto soften = [&](int x) {
      const float u = u0 + static_cast<float>(x) * t.uAlong, v = v0 + static_cast<float>(x) * t.vAlong;
      const float share = Cover((u - t.uFrom) / uPixel) * Cover((t.uTo - u) / uPixel) *
                          Cover((v - t.vFrom) / vPixel) * Cover((t.vTo - v) / vPixel);
      Pixel& p = _row[static_cast<std::size_t>(x - from)];
      p = Scaled(p, share);
    };
    const bool solid = inner.from <= inner.to;
    const int solidFrom = solid ? std::clamp(static_cast<int>(std::ceil(inner.from)), from, to) : to;
    const int solidTo = solid ? std::clamp(static_cast<int>(std::floor(inner.to)) + 1, solidFrom, to) : to;
    for (int x = from; x < solidFrom; ++x) soften(x);
    for (int x = solidTo; x < to; ++x) soften(x);
    Put(from, y, to - from, _row.data(), ink);
  }
}

void Painter::Put(int x, int y, int count, Pixel* pixels, const Ink& ink) {
  if (ink.grey) Grey(pixels, count);
  if (ink.tint != Color{}) Tint(pixels, count, ink.tint);
  (ink.additive ? PutAdded : PutOver)(_frame.Row(y) + x, pixels, count);
}

void Painter::DrawQuads(const Bitmap& image, std::span<const Vertex> corners, const Ink& ink) {
  if (!image || ink.tint.a <= 0) return;
  for (std::size_t i = 0; i + 4 <= corners.size(); i += 4) {
    DrawTriangle(image, corners[i], corners[i + 1], corners[i + 2], ink);
    DrawTriangle(image, corners[i + 2], corners[i + 3], corners[i], ink);
  }
}

void Painter::DrawTriangle(const Bitmap& image, const Vertex& first, const Vertex& second,
                           const Vertex& third, const Ink& ink) {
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
  const auto tintSlope = [&](float Color::*part) {
    return slope(first.tint.*part, second.tint.*part, third.tint.*part);
  };
  const Slope tints[] = {tintSlope(&Color::r), tintSlope(&Color::g), tintSlope(&Color::b),
                         tintSlope(&Color::a)};
  const auto tint = [&](float x, float y) {
    return Color{tints[0].At(x, y), tints[1].At(x, y), tints[2].At(x, y), tints[3].At(x, y)};
  };
  const bool rowsAreEven =
      std::ranges::all_of(tints, [](const Slope& s) { return std::abs(s.along) < 1e-5f; });

  const Sampler sampler(image);
  const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
  const Box clip = _clips.back();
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
    int atU = Fixed(u.At(begin, middle) - 0.5f), atV = Fixed(v.At(begin, middle) - 0.5f);
    const int uStep = Fixed(u.along), vStep = Fixed(v.along);
    for (int x = from; x < to; ++x, atU += uStep, atV += vStep) {
      Pixel& pixel = _row[static_cast<std::size_t>(x - from)];
      pixel = sampler.At(atU, atV);
      if (!rowsAreEven) Tint(&pixel, 1, tint(static_cast<float>(x) + 0.5f, middle));
    }
    Ink row = ink;
    if (rowsAreEven) row.tint = row.tint * tint(begin, middle);
    Put(from, y, to - from, _row.data(), row);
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
  const auto rows = side(source.height, out.height, border.top, border.bottom);
  const Sampler sampler(source);
  for (int y = 0; y < out.height; ++y) {
    Pixel* row = out.Row(y);
    for (int x = 0; x < out.width; ++x) {
      row[x] = sampler.At(columns[static_cast<std::size_t>(x)], rows[static_cast<std::size_t>(y)]);
    }
  }
  return out;
}

}  // namespace engine
