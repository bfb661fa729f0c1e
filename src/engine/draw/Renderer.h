#pragma once

#include <string>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Changes.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Visual.h"

namespace engine {

// Draws the scene of the running world as its camera sees it. The window has one; without a window there is
// none until a screenshot is asked for, so no rule can lean on it.
class Renderer {
 public:
  Renderer();

  // The frame, as large as the screen with its margins. Only what has changed since the last one is painted.
  const Bitmap& Draw();
  const std::vector<PixelBox>& Changed() const { return _changed; }

  // For frames that follow each other in real time: rather a picture that is soft for a moment than a late
  // one.
  void Hurry();

  Fonts fonts;
  Pictures pictures;

 private:
  struct Item;
  using Items = std::vector<Item>;

  void Gather(const SceneObject& object, const DrawScope& outer, Items& canvas, Items& group);
  static void Survey(Items& items, Brush& brush);
  static void Paint(const Items& items, Brush& brush);
  static void Paint(const Item& item, Brush& brush);

  Bitmap _frame;
  Changes _changes;
  std::vector<PixelBox> _changed;
  // To ask a component what it is takes long, and its class answers for it.
  struct Kind {
    bool surrounds, isSeen;
  };
  Kind KindOf(const Component& component);

  std::unordered_map<const std::type_info*, Kind> _kinds;
  Items* _all = nullptr;
  unsigned long _turn = 0;
};

}  // namespace engine
