#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

// Stands over a cell and drops pieces into it. Icons show what is still to come.
class Dropper : public Component {
 public:
  Look<SceneObject> IconsObj;  // they lie below it, side by side
  std::vector<Ref<SceneObject>> IconList;

  void SetIcons(const std::vector<int>& dropMax, const std::vector<std::string>& pictures);
  void PlayDropAni();
  void IconHide(int index);
};
