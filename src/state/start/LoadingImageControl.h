#pragma once

#include "engine/Engine.h"

namespace engine {
class Animator;
class Slider;
class Text;
}  // namespace engine

// The picture of the loading curtain with its bar.
class LoadingImageControl : public Component {
 public:
  Look<SceneObject> LoadingIcon;  // holds the jewel that dances meanwhile
  Look<engine::Animator> Ani;
  Look<SceneObject> LoadingProgressBar;
  Look<engine::Text> LoadingProgressBarText;
  Look<engine::Slider> LoadingProgressBarSlider;
  float LoadingProgressBarValue = 0;  // from 0 to 1

  void SetProgressVisible(bool visible);
  void SetProgress(float value);

 protected:
  void Created() override;
};
