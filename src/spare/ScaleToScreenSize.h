#pragma once

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"

// Stretches a picture of the scene over all that the camera sees, in a window of any shape.
class ScaleToScreenSize : public Component {
 protected:
  void Started() override { Update(); }
  void Update() override {
    const Ref<engine::Sprite> sprite = Get<engine::Sprite>();
    const Ref<engine::Camera> camera = engine::Camera::main;
    if (!sprite || !camera) return;
    if (sprite->size == engine::Vec2{}) sprite->size = {1, 1};  // in place of the size it was drawn with
    const engine::Rect view = camera->View();
    Object().SetLocalScale({view.width / sprite->size.x, view.height / sprite->size.y, 1});
  }
};
