/*
 * Changes the shown scene in two steps: a request only notes the name and frame, and a later frame
 * takes the old objects down, builds the new ones and tells the listeners.
 */
#include "engine/scene/Scenes.h"

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/Input.h"
#include "engine/files/Assets.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Templates.h"

namespace engine {

void Scenes::Load(std::string_view name) {
  if (!templates().FindScene(name)) return Log::Error("there is no scene {}", name);
  _next = name;
  _askedInFrame = clock().Frame();
}

void Scenes::LoadPending() {
  if (_next.empty() || _askedInFrame == clock().Frame()) return;
  input().ForgetHand();  // the player aimed at the old picture
  clock().RestartPhysics();
  _unloading = true;
  objects().RemoveScene();
  _unloading = false;
  assets().ForgetCached();
  // Emptied before the build, so a Load made by the builder or a listener stays for a later frame.
  _name = std::exchange(_next, {});
  objects().Build([this] { Guarded(_name, "building the scene", *templates().FindScene(_name)); });
  for (const auto& listener : std::vector(onLoaded)) {
    Guarded(_name, "scene loaded", [&] { listener(_name); });
  }
}

}  // namespace engine
