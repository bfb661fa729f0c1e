#pragma once

#include "engine/Engine.h"

// Fits the light behind the start picture to the screen.
class LoadingImageControl1 : public Component {
 public:
  Ref<SceneObject> imagebg;

  static float ScaleFor(engine::Vec2 screen);  // its size in pixels

 protected:
  void Started() override;
};
