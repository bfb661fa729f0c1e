#pragma once

#include <vector>

#include "obstacles/Staged.h"

// A machine of three by three cells. One hit pours a drink and the next serves it; its dial shows how many
// are left.
class EleDrinksApparatus : public Staged {
 public:
  bool isGather = false;  // a drink stands poured
  Look<SceneObject> Pointer;
  Look<engine::Sprite> drink;

  void SetLevel(int lives);  // so many drinks

 protected:
  void Strike(const Hit& hit) override;

 private:
  float PointerRota(int mark) const;  // degrees

  std::vector<Look<SceneObject>> SliderValues;  // the marks of its dial
};
