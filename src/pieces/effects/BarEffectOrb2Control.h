#pragma once

#include "engine/Engine.h"
#include "engine/base/Math.h"

namespace engine {
class Visual;
}

// An orb's beam, and the cell at which it ends.
class BarEffectOrb2Control : public Component {
 public:
  int column = -1, row = -1;
  engine::Color Color1, Color2 = engine::Color::Rgb(0xffeb04), CurColor;
  Ref<engine::Visual> beam;

  void SetColor(bool showColor2);  // the second colour of a double strike
  void ShowEffect();               // where it ends
};
