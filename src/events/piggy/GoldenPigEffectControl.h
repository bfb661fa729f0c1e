#pragma once

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// Shows what a level has put into the piggy bank, and goes.
class GoldenPigEffectControl : public Component {
 public:
  Look<engine::Text> AddCoinText, FullText;
  Look<engine::Image> Bar;

  void UpdateCoinEffect(int addNum);  // the bank holds them already

 private:
  Steps FillBar(float from, float to);
};
