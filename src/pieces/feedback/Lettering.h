#pragma once

#include <future>

#include "engine/draw/WorldText.h"

// A word cast like the game's name: a polished face in its colour, a dark edge, a golden rim
// and a depth, bent to an arch. One too long for `style.wrap` is made smaller.
class Lettering : public engine::WorldText {
 public:
  void Draw(engine::Brush& brush) const override;

 private:
  void Cast(engine::Fonts& fonts, float scale) const;

  mutable struct {
    std::string text;
    engine::TextStyle style;
    float scale = 0;  // pixels a unit
    engine::Bitmap image;
    std::future<engine::Bitmap> coming;  // casting takes as long as a frame
  } _cast;
};
