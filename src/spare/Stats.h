#pragma once

#include <array>
#include <map>
#include <string>

#include "core/tools/DeveloperTool.h"
#include "engine/base/Math.h"

namespace engine {
class Text;
}

// Lines in the middle of the screen's top on which developers watch a value: green, yellow or red.
class Stats : public DeveloperTool {
 public:
  std::array<engine::Color, 3> titleColor{engine::Color{0, 1, 0}, engine::Color::Rgb(0xffeb04),
                                          engine::Color{1, 0, 0}};

  // From the first limit on a reading is yellow, from the second on red.
  float FPSLimit1 = 20, FPSLimit2 = 10;
  float BatchesLimit1 = 300, BatchesLimit2 = 400;
  float SetPassLimit1 = 300, SetPassLimit2 = 400;
  float TextureMemLimit1 = 50, TextureMemLimit2 = 100;
  float TrisLimit1 = 10000, TrisLimit2 = 20000;
  float VertsLimit1 = 20000, VertsLimit2 = 30000;

  void ShowLayer(std::string name, int styleIndex, int index);

 private:
  std::map<int, Ref<engine::Text>> _lines;
};
