#pragma once

#include <string>

#include "engine/Engine.h"

namespace engine {
class Image;
}

// A picture with two looks, on and off. It begins with on.
class SpriteSwapper : public Component {
 public:
  std::string enabledSprite, disabledSprite;
  Look<SceneObject> enabledObj, disabledObj;  // shown with the one look only

  void SwapSprite();

 protected:
  void Created() override;

 private:
  Look<engine::Image> _image;
  bool _on = true;

 public:
  // --- Neither the game nor a tool calls these ---
  bool IsEnabled() const { return _on; }
};
