#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/ui/UiRect.h"

struct QVSafeArea {
  static float GetSafeArea();  // how much of the screen's top a notch covers, in pixels
};

// Moves an element at the top of the screen below the notch.
class SafeAreaAdapt : public Component {
 public:
  enum class AdaptType { STATIC, ANIMATED };
  // A clip that moves an element, and the element's path below this one.
  struct AdaptAnim {
    std::string animationClip;
    std::string path;
  };

  AdaptType adaptType = AdaptType::STATIC;
  float originPosY = 0;               // its height on a screen without a notch
  std::vector<AdaptAnim> adaptAnims;  // if it is animated

  void AdaptOnce();

 protected:
  void Created() override;

 private:
  float Inset() const;  // in units of the canvas
  void AdaptClips() const;

  Ref<engine::UiRect> _rect;
};
