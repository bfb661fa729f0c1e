#pragma once

#include <string_view>

#include "engine/Engine.h"

// Makes scene objects from templates and removes them.
class SceneObjectWrap {
 public:
  // None if there is no such template; an empty path is a template that nobody has set.
  static Ref<SceneObject> Instantiate(std::string_view path);
  static Ref<SceneObject> Instantiate(std::string_view path, engine::Vec3 position, float rotation);

  // --- Neither the game nor a tool calls these ---
  static void Destroy(const Ref<SceneObject>& object);  // it goes at the end of the frame
};
