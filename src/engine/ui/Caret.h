#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class TextInput;

// Blinks behind the last letter of the line that is being written. It lies on that line's label.
class Caret : public Graphic {
 public:
  Ref<TextInput> field;

  Caret() { catchesTouches = false; }
  void Draw(Brush& brush) const override;
};

}  // namespace engine
