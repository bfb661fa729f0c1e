#pragma once

#include <map>

#include "core/Singleton.h"
#include "engine/Engine.h"

namespace engine {
class Templates;
}

namespace GameEngine {

// Makes the shadows of all objects that have one, and moves them along.
class SceneObject2DShadowManager : public Singleton<SceneObject2DShadowManager> {
 public:
  static constexpr float X_OFFSET = 0.3f;  // for a height of 1
  static constexpr float Y_OFFSET = -0.3f;
  static constexpr const char* SHADOW_TEMPLATE = "Prefab/Effect/Shadow";

  void AddShadow(SceneObject& go, bool IsFollowUp);
  void DelShadow(SceneObject& go);
  void UpdateTransform(SceneObject& go, float HeightZ, bool IsFollowUp);

 private:
  Ref<SceneObject> CreateShadow(SceneObject& go, bool IsFollowUp);

  std::map<unsigned long, Ref<SceneObject>> _shadowDict;  // by the object's id
  Ref<SceneObject> _shadowGoRoot;                         // of those that don't follow
};

}  // namespace GameEngine

void AddShadowTemplate(engine::Templates& templates);
