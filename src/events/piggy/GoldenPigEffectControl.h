#pragma once

#include "engine/Engine.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

// Shows what a level has put into the piggy bank, and goes.
class GoldenPigEffectControl : public Component {
 public:
  Look<engine::Text> AddCoinText, AllCoinText, BarText;
  Look<engine::Slider> Bar;

  void UpdateCoinEffect(int addNum);  // the bank holds them already

 private:
  Steps FillBar(int addNum);
  void SetBar(int coins);
};
