#include <chrono>
#include <cstdlib>
#include <string>

#include "app/Options.h"
#include "app/Rooms.h"
#include "engine/Clock.h"
#include "engine/Scenes.h"
#include "engine/Sounds.h"
#include "engine/Speakers.h"
#include "engine/World.h"

namespace {

std::uint64_t NewSeed() {
  return static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
}

// A player's game is kept where the desktop expects it. A run without a window keeps nothing unless told
// where.
std::string DataFolder(const Options& options) {
  if (!options.dataFolder.empty() || options.headless) return options.dataFolder;
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* home = std::getenv("HOME");
  if (data && *data == '/') return std::string(data) + "/tessmere";
  return home ? std::string(home) + "/.local/share/tessmere" : "";
}

}  // namespace

int main(int count, char** arguments) {
  const Options options = ReadOptions(count, arguments);
  engine::World world({.seed = options.seed ? options.seed : NewSeed(),
                       .dataFolder = DataFolder(options),
                       .assets = {},
                       .outside = !options.headless,
                       .templates = AddRooms});
  if (!options.headless) engine::sounds().UseSpeakers(engine::OpenSpeakers());
  if (!options.scene.empty()) engine::scenes().Load(options.scene);
  while (!world.Quitting() && (options.frames == 0 || engine::clock().Frame() < options.frames)) world.Step();
  return 0;
}
