#pragma once

#include <functional>
#include <string>

#include "engine/Engine.h"

// A component that works in developers' builds only.
class DeveloperTool : public Component {
 protected:
  virtual void Begin() {}  // the build is one of them

  // At the left edge of the canvas "Canvas", below those that are there.
  Ref<SceneObject> AddToolButton(std::string text, std::function<void()> action);

 public:
  // --- Neither the game nor a tool calls these ---
  void Started() override;
};
