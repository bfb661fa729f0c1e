#pragma once

#include "engine/Engine.h"

namespace engine {
class Sprite;
}

// An iron box shows what lies in it before its last hit.
class FeBox : public Component {
 public:
  static constexpr int kUnknown = -999;  // the picture stays

  Look<SceneObject> dropImage;
  Look<engine::Sprite> feboxDropSprite;

  void SetDropImage(bool isActive, int dropid);
};
