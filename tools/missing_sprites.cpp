// Lists the sprites that the game asks for and nobody has drawn yet: on the screen they are tiles with their
// name. Every template and scene is shown once.

#include <cstdio>
#include <string>
#include <vector>

#include "app/Rooms.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"

int main() {
  using namespace engine;
  Log::Listen([](const LogLine&) {});  // without its level many a template complains
  World world({.templates = AddRooms});
  Renderer renderer;
  const std::vector<std::string> scenes = templates().SceneNames(), paths = templates().Paths();
  for (const std::string& scene : scenes) {
    engine::scenes().Load(scene);
    world.Run(0.1);
    renderer.Draw();
  }
  for (const std::string& path : paths) {
    const Ref<SceneObject> shown = Instantiate(path);
    if (!Camera::main) SceneObject::Make("Camera").Add<Camera>();
    world.Run(0.1);
    renderer.Draw();
    if (shown) shown->Destroy();
  }
  const std::vector<std::string> missing = renderer.pictures.Missing();
  for (const std::string& name : missing) std::puts(name.c_str());
  std::printf("%zu sprites are still tiles, in %zu scenes and %zu templates.\n", missing.size(),
              scenes.size(), paths.size());
}
