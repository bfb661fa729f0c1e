#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace engine {

struct Affine;
struct Rect;

// Large pictures that lie askew, as the frame shows them. To turn one takes longer than all else that is done
// to it, and what moves before or behind it has it painted again and again. So one that rests is turned once.
// Light that spins in its place is soft: every second pixel of it will do, and a turn too small to be seen
// draws nothing anew.
class Turned {
 public:
  struct View {
    Bitmap image;
    PixelBox box;                 // its place in the frame
    int scale = 1;                // pixels of the frame for one of the image
    std::vector<PixelBox> parts;  // of the frame: outside them it is clear
  };

  // None if it has to be turned while it is painted. `place` leads from the area's units to the frame.
  const View* At(const Bitmap& picture, const Rect& area, const Affine& place, const PixelBox& frame,
                 bool isLight);
  void Tidy();  // once a frame

 private:
  struct Kept {
    long first = 0, last = 0;  // frames that had it
    int turn = 0;              // of light, in steps
    View view;
  };

  std::unordered_map<std::uint64_t, Kept> _kept;
  long _frame = 0;
};

}  // namespace engine
