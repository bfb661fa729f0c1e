/*
 * Puts a check before the engine's calls: an empty path gives a null reference without asking for
 * a template, and destroying a null object does nothing.
 */
#include "core/util/SceneObjectWrap.h"

#include "engine/scene/Templates.h"

Ref<SceneObject> SceneObjectWrap::Instantiate(std::string_view path) {
  return path.empty() ? nullptr : engine::Instantiate(path);
}

Ref<SceneObject> SceneObjectWrap::Instantiate(std::string_view path, engine::Vec3 position, float rotation) {
  return path.empty() ? nullptr : engine::Instantiate(path, {.position = position, .rotation = rotation});
}

// --- Neither the game nor a tool calls these ---

void SceneObjectWrap::Destroy(const Ref<SceneObject>& object) {
  if (object) object->Destroy();
}
