#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// A door to another scene. Whoever wants the change sets the scene and calls PerformTransition.
class SceneTransition : public Component {
 public:
  std::string scene = "<Insert scene name>";
  int BgType = 0;  // 2: the picture comes out of the dark
  float duration = 1;
  engine::Color color{0, 0, 0, 1};

  // "ShopLife" opens the shop for lives on arrival.
  void PerformTransition(std::string_view OpenWin = "");
  void SetMapName(std::string_view MapName) { scene = MapName; }
};
