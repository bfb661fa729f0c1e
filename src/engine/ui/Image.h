#pragma once

#include <string>

#include "engine/draw/Brush.h"
#include "engine/motion/Tintable.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A picture in a window. Frames, such as panels and buttons, keep their edges when they are stretched.
class Image : public Graphic, public Fillable {
 public:
  std::string sprite;       // its path below the sprites, "ui/coin"; empty: a plain area in its colour
  bool keepsShape = false;  // as large as its rectangle allows without being stretched
  bool mirrored = false;
  bool soft = false;  // light that turns slowly, without sharp edges
  float filled = 1;
  FillFrom fillFrom = FillFrom::Left;

  void Draw(Brush& brush) const override;
  float GetFill() const override { return filled; }
  void SetFill(float share) override { filled = share; }
};

}  // namespace engine
