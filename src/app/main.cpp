#include <chrono>

#include "app/Options.h"
#include "app/Rooms.h"
#include "engine/Clock.h"
#include "engine/Scenes.h"
#include "engine/World.h"

namespace {

std::uint64_t NewSeed() {
  return static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
}

}  // namespace

int main(int count, char** arguments) {
  const Options options = ReadOptions(count, arguments);
  engine::World world({.seed = options.seed ? options.seed : NewSeed(),
                       .dataFolder = options.dataFolder,
                       .assets = {},
                       .templates = AddRooms});
  if (!options.scene.empty()) engine::scenes().Load(options.scene);
  while (!world.Quitting() && (options.frames == 0 || engine::clock().Frame() < options.frames)) world.Step();
  return 0;
}
