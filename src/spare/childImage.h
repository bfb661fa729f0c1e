#pragma once

#include "engine/ui/Image.h"

// A bar that is as long as it is full: both of its ends stay whole.
class childImage : public engine::Image {
 public:
  void Draw(engine::Brush& brush) const override;
};
