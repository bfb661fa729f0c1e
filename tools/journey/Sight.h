#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

// Something on the screen that may answer to a tap.
struct Target {
  Ref<SceneObject> object;
  Ref<SceneObject> window;  // none: it belongs to the scene itself
  engine::Vec2 pixel;

  std::string WindowName() const;  // or the scene's
  std::string Name() const;        // "ShopLife/CloseBtn"
  bool CanBeReached() const;       // nothing lies in front of it; dear to ask
};

// What a player sees of the running game, without knowing any of its windows.
namespace Sight {

std::vector<Target> Targets();
std::vector<Target> Lists();  // what can be pushed along
bool IsCovered();             // a window or a service's panel is up
std::string NameOf(const SceneObject& window);

}  // namespace Sight
