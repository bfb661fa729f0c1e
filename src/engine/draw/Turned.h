#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/base/Math.h"
#include "engine/draw/Bitmap.h"

namespace engine {

// Large pictures that rest askew, as the frame shows them. To turn one takes longer than all else that is
// done to it, and what moves before or behind it has it painted again and again. So it is turned once.
class Turned {
 public:
  struct View {
    Bitmap image;
    Rect area;  // its place in the frame
  };

  // None for one that is small, or still moves. `place` leads from the area's units to the frame.
  const View* At(const Bitmap& picture, const Rect& area, const Affine& place);
  void Tidy();  // once a frame

 private:
  struct Kept {
    long first = 0, last = 0;  // frames that had it
    View view{};
  };

  std::unordered_map<std::uint64_t, Kept> _kept;
  long _frame = 0;
};

}  // namespace engine
