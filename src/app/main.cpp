#include <fcntl.h>
#include <sys/file.h>

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "app/Options.h"
#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/Sounds.h"
#include "engine/device/Speakers.h"
#include "engine/device/Window.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Renderer.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "services/PracticePanels.h"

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

// Two games with one save would overwrite each other's progress. The claim lasts until the program ends.
bool Claim(const std::string& folder) {
  if (folder.empty()) return true;
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  const int lock = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
  return lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string FirstScene(const Options& options) {
  if (!options.scene.empty()) return options.scene;
  return options.level > 0 ? "PlayNew" : "Start";
}

bool Show(engine::World& world, long frames) {
  try {
    engine::Window window("Tessmere");
    window.Decorate("ui/app_icon", "backdrops/land_1_wide");
    engine::Renderer renderer;
    engine::sounds().UseSpeakers(engine::OpenSpeakers());
    if (engine::LocalServices* local = engine::services().local) local->orders.panels = MakePracticePanels();
    window.Run(world, renderer, frames);
    return true;
  } catch (...) {
    engine::Log::Error("{}; --headless plays without one", engine::ErrorText());
    return false;
  }
}

}  // namespace

int main(int count, char** arguments) {
  const Options options = ReadOptions(count, arguments);
  const std::string folder = DataFolder(options);
  if (!Claim(folder)) {
    engine::Log::Error("this save is being played already, in another window");
    return 1;
  }
  engine::World world({.seed = options.seed ? options.seed : NewSeed(),
                       .dataFolder = folder,
                       .assets = {},
                       .outside = !options.headless,
                       .templates = AddWholeGame});
  if (options.level > 0) LevelFactory::CurrentLevel = options.level;
  engine::scenes().Load(FirstScene(options));
  if (options.headless) {
    while (!world.Quitting() && (options.frames == 0 || engine::clock().Frame() < options.frames))
      world.Step();
  } else if (!Show(world, options.frames)) {
    return 1;
  }
  if (options.screenshot.empty()) return 0;
  return engine::SavePng(engine::Renderer().Draw(), options.screenshot) ? 0 : 1;
}
