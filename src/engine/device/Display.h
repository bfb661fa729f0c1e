#pragma once

#include <memory>
#include <span>

#include "engine/draw/Changes.h"

struct SDL_Window;

namespace engine {

struct Bitmap;

// Brings painted frames into a window: through the graphics card where there is one, otherwise straight
// through the window's own surface, which costs far less than a card that is only imitated.
class Display {
 public:
  static std::unique_ptr<Display> Of(SDL_Window& window);  // throws when nothing can be shown
  virtual ~Display() = default;

  virtual PixelBox Size() = 0;         // of the window, in pixels
  virtual bool Stretches() const = 0;  // false: a frame must be as large as the window

  // Only what has changed of the frame is taken over.
  virtual void Show(const Bitmap& frame, std::span<const PixelBox> changed) = 0;
};

}  // namespace engine
