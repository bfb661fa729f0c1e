#pragma once

#include <string>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Visual.h"

namespace engine {

// Draws the scene of the running world as its camera sees it. The window has one; without a window there is
// none until a screenshot is asked for, so no rule can lean on it.
class Renderer {
 public:
  Renderer();

  const Bitmap& Draw();  // the frame, as large as the screen

  Fonts fonts;
  Pictures pictures;

 private:
  struct Item;
  using Items = std::vector<Item>;

  void Gather(const SceneObject& object, const DrawScope& outer, Items& canvas, Items& group);
  void Paint(Items& items, Painter& painter);

  Bitmap _frame;
  Items* _all = nullptr;
  unsigned long _turn = 0;
};

}  // namespace engine
