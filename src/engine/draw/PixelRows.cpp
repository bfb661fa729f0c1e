/*
 * Blends, tints, mixes, doubles and samples rows of pixels, eight at a time. The functions at the
 * end are the way in; they pass through a WIDEST function, which exists once for each kind of
 * processor, into an inlined loop that loads a block, calculates in 16 bits a channel and stores
 * it. Colours are taken as already multiplied by their alpha. A row whose length is no multiple of
 * eight mostly ends with a block that overlaps the one before, so each loop has to make sure that
 * doing pixels twice does no harm.
 */
#include "engine/draw/PixelRows.h"

#include <algorithm>
#include <cstring>

// The wide vectors below never leave this file, so how they would be handed to another doesn't matter.
#pragma clang diagnostic ignored "-Wpsabi"

// Each loop is compiled twice, and the program takes the wider one where the processor has it.
#if defined(__x86_64__)
#define WIDEST [[gnu::target_clones("avx2", "default")]]
#else
#define WIDEST
#endif

namespace engine::rows {
namespace {

#pragma clang attribute push(__attribute__((always_inline)), apply_to = function)

// The index lists of the shuffles below are written out for eight and have to change with it.
constexpr int kStep = 8;
using Pixels = Pixel __attribute__((ext_vector_type(kStep)));
using Ints = int __attribute__((ext_vector_type(kStep)));
using Pairs = std::uint64_t __attribute__((ext_vector_type(kStep / 2)));
using Halves = unsigned short __attribute__((ext_vector_type(2 * kStep)));
using Bytes = unsigned char __attribute__((ext_vector_type(4 * kStep)));

template <class To, class From>
inline To As(From from) {
  return __builtin_bit_cast(To, from);
}

// Lanes beyond `count` stay 0, that is clear, and no memory past the row is read.
inline Pixels Load(const Pixel* from, int count) {
  Pixels pixels = 0;
  if (count == kStep) {
    std::memcpy(&pixels, from, sizeof pixels);
  } else {
    for (int i = 0; i < count; ++i) pixels[i] = from[i];
  }
  return pixels;
}

inline void Store(Pixel* to, Pixels pixels, int count) {
  if (count == kStep) {
    std::memcpy(to, &pixels, sizeof pixels);
  } else {
    for (int i = 0; i < count; ++i) to[i] = pixels[i];
  }
}

// Blue and red, or green and alpha, with room to multiply.
inline Halves Even(Pixels pixels) { return As<Halves>(pixels) & 255; }
inline Halves Odd(Pixels pixels) { return As<Halves>(pixels) >> 8; }
// Copies a number below 65536 into the upper half of its lane, so that it multiplies both channels
// held there.
inline Halves InBothHalves(Pixels numbers) { return As<Halves>(numbers | numbers << 16); }

// Divides by 255 with rounding, for products up to 255 * 255, without leaving 16 bits: 65025 + 128
// is 65153, plus its upper byte 254 makes 65407, and the upper byte of that is 255.
inline Halves Over255(Halves product) {
  product += 128;
  return (product + (product >> 8)) >> 8;
}

inline Pixels Times(Pixels pixels, Halves even, Halves odd) {
  return As<Pixels>(Over255(Even(pixels) * even) | Over255(Odd(pixels) * odd) << 8);
}

// Stops at 255 in each channel: 200 + 100 gives 255 and doesn't wrap round.
inline Pixels Sum(Pixels a, Pixels b) {
  return As<Pixels>(__builtin_elementwise_add_sat(As<Bytes>(a), As<Bytes>(b)));
}

inline Pixels Over(Pixels below, Pixels above) {
  const Halves odd = Odd(~above);
  // Of the inverted green and alpha only alpha is kept, once for each half of a pixel. With an
  // alpha of 128 above, 127 / 255 of what is below remains: 200 becomes 100.
  const Halves left = __builtin_shufflevector(odd, odd, 1, 1, 3, 3, 5, 5, 7, 7, 9, 9, 11, 11, 13, 13, 15, 15);
  return Sum(above, Times(below, left, left));
}

// `share` runs from 0, all first, to 256, all second. The sums reach 255 * 256 at most and so fit
// 16 bits. A share of 64 between 100 and 200 gives (100 * 192 + 200 * 64) >> 8 = 125.
inline Pixels Between(Pixels first, Pixels second, Halves share) {
  const Halves rest = 256 - share;
  const Halves even = Even(first) * rest + Even(second) * share,
               odd = Odd(first) * rest + Odd(second) * share;
  // The odd channels already sit in the upper byte, where they belong, so they are masked and not
  // shifted.
  return As<Pixels>(even >> 8 | (odd & 0xff00));
}

inline bool IsClear(Pixels pixels) { return __builtin_reduce_or(As<Pairs>(pixels)) == 0; }

template <bool kAdds, bool kTints>
inline void PutSome(Pixel* below, Pixels pixels, int count, Pixels tint) {
  // Clear pixels change nothing in either way of blending, so memory isn't touched.
  if (IsClear(pixels)) return;
  if (kTints) pixels = Times(pixels, Even(tint), Odd(tint));
  if (kAdds) {
    pixels = Sum(Load(below, count), pixels);
  } else if (kTints || !IsClear(~pixels >> 24)) {
    pixels = Over(Load(below, count), pixels);
  }
  Store(below, pixels, count);
}

template <bool kAdds, bool kTints>
inline void PutAll(Pixel* below, const Pixel* above, int count, Pixel tint) {
  if (count < kStep) return PutSome<kAdds, kTints>(below, Load(above, count), count, tint);
  int i = 0;
  for (; i + kStep <= count; i += kStep)
    PutSome<kAdds, kTints>(below + i, Load(above + i, kStep), kStep, tint);
  // The last eight once more, of which those that are done count as clear.
  const int last = count - kStep;
  // Blending a pixel twice would show. With 10 pixels the loop ends at i = 8 and the last block
  // starts at 2, so only lanes 6 and 7, pixels 8 and 9, stay open.
  const Pixels open = As<Pixels>(Ints{0, 1, 2, 3, 4, 5, 6, 7} >= i - last);
  PutSome<kAdds, kTints>(below + last, Load(above + last, kStep) & open, kStep, tint);
}

inline void MixAll(Pixel* out, const Pixel* first, const Pixel* second, int count, unsigned short share) {
  if (count < kStep) return Store(out, Between(Load(first, count), Load(second, count), share), count);
  for (int i = 0; i < count; i += kStep) {
    // The overlap just writes the same result again, as long as `out` is neither of the rows it is
    // mixed from.
    const int at = std::min(i, count - kStep);
    Store(out + at, Between(Load(first + at, kStep), Load(second + at, kStep), share), kStep);
  }
}

// Each pixel becomes two, of three quarters itself and one quarter its left or right neighbour. It
// works in whole blocks: for a count of 10 it reads row[-1] to row[16] and writes 32 pixels, so
// both rows need that room.
inline void DoubleAll(Pixel* out, const Pixel* row, int count) {
  for (int i = 0; i < count; i += kStep) {
    const Pixels here = Load(row + i, kStep);
    const Pixels left = Between(here, Load(row + i - 1, kStep), 64),
                 right = Between(here, Load(row + i + 1, kStep), 64);
    Store(out + 2 * i, __builtin_shufflevector(left, right, 0, 8, 1, 9, 2, 10, 3, 11), kStep);
    Store(out + 2 * i + kStep, __builtin_shufflevector(left, right, 4, 12, 5, 13, 6, 14, 7, 15), kStep);
  }
}

// The pixels at eight places, and those to their right.
struct Neighbours {
  Pixels left, right;
};

// Reads a pixel and its right neighbour in one go, so the place must not be the last column.
inline std::uint64_t PairAt(const Pixel* pixel) {
  std::uint64_t pair;
  std::memcpy(&pair, pixel, sizeof pair);
  return pair;
}

// The places are paired as 0, 1, 4, 5 and 2, 3, 6, 7 so that each half of a result comes from the
// same half of both sources, which AVX2 shuffles cheaply.
inline Neighbours Gather(const Pixel* image, Ints at) {
  const auto low = As<Pixels>(
      Pairs{PairAt(image + at[0]), PairAt(image + at[1]), PairAt(image + at[4]), PairAt(image + at[5])});
  const auto high = As<Pixels>(
      Pairs{PairAt(image + at[2]), PairAt(image + at[3]), PairAt(image + at[6]), PairAt(image + at[7])});
  return {__builtin_shufflevector(low, high, 0, 2, 8, 10, 4, 6, 12, 14),
          __builtin_shufflevector(low, high, 1, 3, 9, 11, 5, 7, 13, 15)};
}

// Between which two of so many pixels each place lies, and how near the second, in 1/256.
struct Gap {
  Ints first;
  Halves share;
};

// Places are in 1/65536 of a pixel, and those outside are held at the edge. `first` stops one
// short of the last pixel, so a second always exists: of 10 pixels, place 9 gives first 8 and a
// share of 256. The shift limits this to 32768 pixels.
inline Gap GapOf(Pixels places, int pixels) {
  const Ints inside = __builtin_elementwise_min(__builtin_elementwise_max(As<Ints>(places), Ints(0)),
                                                Ints((pixels - 1) << 16));
  const Ints first = __builtin_elementwise_min(inside >> 16, Ints(pixels - 2));
  return {first, InBothHalves(As<Pixels>((inside >> 8) - (first << 8)))};
}

// A large picture comes from memory, and on an askew way nothing guesses its next part. So one of eight
// pixels asks for what a later row will read there, each time another one.
inline void FetchAhead(const Pixel* image, int width, int height, const Way& way, Pixels u, Pixels v) {
  constexpr int kLarge = 1 << 16;  // pixels
  constexpr Pixel kRows = 12;
  if (width * height < kLarge) return;
  const auto inside = [](Pixel place, int pixels) {
    return std::clamp(static_cast<int>(place) >> 16, 0, pixels - 1);
  };
  // Picks the lane from bits of the row's starting place, so it varies from row to row.
  const int any = way.u >> 10 & (kStep - 1);
  // The way down the picture is the way along a row turned by a quarter, (-vStep, uStep); twelve
  // such steps lead to the row in question.
  const int x = inside(u[any] - kRows * static_cast<Pixel>(way.vStep), width);
  const int y = inside(v[any] + kRows * static_cast<Pixel>(way.uStep), height);
  __builtin_prefetch(image + std::ptrdiff_t{y} * width + x);
}

// For pictures of at least two columns. `kOneRow`: the way keeps to the middle of a row.
template <bool kOneRow>
inline void ReadAll(Pixel* out, const Pixel* image, int width, int height, Way way, int count) {
  const Pixels lanes{0, 1, 2, 3, 4, 5, 6, 7};
  const auto uStep = static_cast<Pixel>(way.uStep), vStep = static_cast<Pixel>(way.vStep);
  const Pixels firstU = static_cast<Pixel>(way.u) + lanes * uStep,
               firstV = static_cast<Pixel>(way.v) + lanes * vStep;
  // A row of fewer than eight still calculates all lanes, whose places are held inside the
  // picture, but stores only its own.
  const int some = std::min(count, kStep);
  for (int i = 0; i < count; i += kStep) {
    const auto done = static_cast<Pixel>(std::min(i, count - some));  // the last eight overlap those before
    const Pixels u = firstU + done * uStep, v = firstV + done * vStep;
    const Gap x = GapOf(u, width);
    Pixels colors;
    if (kOneRow) {
      const Neighbours row = Gather(image, x.first);
      colors = Between(row.left, row.right, x.share);
    } else {
      FetchAhead(image, width, height, way, u, v);
      const Gap y = GapOf(v, height);
      const Ints at = y.first * width + x.first;
      const Neighbours top = Gather(image, at), bottom = Gather(image + width, at);
      // Blends top and bottom in both columns first, then the two columns with each other.
      colors = Between(Between(top.left, bottom.left, y.share), Between(top.right, bottom.right, y.share),
                       x.share);
    }
    Store(out + done, colors, some);
  }
}

#pragma clang attribute pop

// Chooses among four loops once a row, so that none of these questions is asked for each block. A
// white tint skips the multiplication and keeps the shortcut for opaque pixels.
WIDEST void Put(Pixel* below, const Pixel* above, int count, Pixel tint, bool adds) {
  if (tint == kWhite) {
    adds ? PutAll<true, false>(below, above, count, tint) : PutAll<false, false>(below, above, count, tint);
  } else {
    adds ? PutAll<true, true>(below, above, count, tint) : PutAll<false, true>(below, above, count, tint);
  }
}

WIDEST void MixRows(Pixel* out, const Pixel* first, const Pixel* second, int count, int share) {
  MixAll(out, first, second, count, static_cast<unsigned short>(share));
}

WIDEST void DoubleRow(Pixel* out, const Pixel* row, int count) { DoubleAll(out, row, count); }

WIDEST void ReadRow(Pixel* out, const Pixel* row, int width, Way way, int count) {
  ReadAll<true>(out, row, width, 1, way, count);
}

WIDEST void ReadAskew(Pixel* out, const Pixel* image, int width, int height, Way way, int count) {
  ReadAll<false>(out, image, width, height, way, count);
}

// Adding half a pixel rounds: place 2.5 gives pixel 3. Places beyond the edges get the edge.
int Nearest(std::int64_t place, int pixels) {
  return static_cast<int>(std::clamp<std::int64_t>((place + 32768) >> 16, 0, pixels - 1));
}

}  // namespace

void PutOver(Pixel* below, const Pixel* above, int count, Pixel tint) {
  Put(below, above, count, tint, false);
}
void PutAdded(Pixel* below, const Pixel* above, int count, Pixel tint) {
  Put(below, above, count, tint, true);
}

void Grey(Pixel* row, int count) {
  for (int i = 0; i < count; ++i) {
    const Pixel p = row[i];
    // The weights add up to 256, so white stays 255 and no channel overflows.
    const Pixel light = (((p >> 16) & 255) * 77 + ((p >> 8) & 255) * 151 + (p & 255) * 28) >> 8;
    row[i] = (p & 0xff000000) | light << 16 | light << 8 | light;
  }
}

// The one pixel fills all eight lanes and the first is taken, so it rounds just as a row does.
Pixel Tinted(Pixel pixel, Pixel tint) { return Times(pixel, Even(tint), Odd(tint))[0]; }

void Mix(Pixel* out, const Pixel* first, const Pixel* second, int count, int share) {
  MixRows(out, first, second, count, share);
}

void Double(Pixel* out, const Pixel* row, int count) { DoubleRow(out, row, count); }

void Read(Pixel* out, const Bitmap& image, Way way, int count) {
  // Without a step down and without a fraction, the row below would have a share of 0 everywhere,
  // so reading one row is enough.
  const bool keepsToARow = way.vStep == 0 && (way.v & 0xffff) == 0;
  if (image.width > 1 && keepsToARow) {
    ReadRow(out, image.Row(Nearest(way.v, image.height)), image.width, way, count);
  } else if (image.width > 1 && image.height > 1) {
    ReadAskew(out, image.Row(0), image.width, image.height, way, count);
  } else {  // no neighbours to blend with
    for (std::int64_t i = 0; i < count; ++i)
      out[i] = image.Row(
          Nearest(way.v + i * way.vStep, image.height))[Nearest(way.u + i * way.uStep, image.width)];
  }
}

}  // namespace engine::rows
