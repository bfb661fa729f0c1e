#pragma once

#include <cstdint>

#include "engine/draw/Bitmap.h"

// The painter's inner loops: what is done to a row of pixels, eight at a time.
namespace engine::rows {

using Pixel = std::uint32_t;

constexpr Pixel kWhite = 0xffffffff;

// `tint` is multiplied by its alpha already, as all pixels are.
void PutOver(Pixel* below, const Pixel* above, int count, Pixel tint);
void PutAdded(Pixel* below, const Pixel* above, int count, Pixel tint);
void Grey(Pixel* row, int count);
Pixel Tinted(Pixel pixel, Pixel tint);

// `share` of the second row, in 1/256.
void Mix(Pixel* out, const Pixel* first, const Pixel* second, int count, int share);

// Each pixel becomes two; a quarter of either comes from the neighbour on its side, which the first and the
// last need as well. Takes `Whole` numbers of them.
void Double(Pixel* out, const Pixel* row, int count);
inline int Whole(int count) { return (count + 7) / 8 * 8; }

// A straight way through a picture, in 1/65536 of its pixels.
struct Way {
  int u, v;
  int uStep, vStep;
};
// The colours along it, each blended from the four pixels around. Beyond its edge a picture goes on as it
// ends.
void Read(Pixel* out, const Bitmap& image, Way way, int count);

}  // namespace engine::rows
