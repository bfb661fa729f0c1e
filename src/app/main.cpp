#include <fcntl.h>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <malloc.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "app/Options.h"
#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/EndSignals.h"
#include "engine/device/Sounds.h"
#include "engine/device/Speakers.h"
#include "engine/device/Window.h"
#include "engine/device/WindowWishes.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Renderer.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "hud/windows/CloseQuestion.h"
#include "levels/Catalogue.h"
#include "services/PracticePanels.h"

namespace {

std::uint64_t NewSeed() {
  return static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
}

// A player's game is kept where the desktop expects it. A run without a window keeps nothing unless told
// where.
std::string DataFolder(const Options& options) {
  if (!options.dataFolder.empty() || options.headless) return options.dataFolder;
  const auto isFolder = [](const char* name) { return name && *name == '/'; };
  if (const char* data = std::getenv("XDG_DATA_HOME"); isFolder(data)) return std::string(data) + "/tessmere";
  const char* home = std::getenv("HOME");
  if (const passwd* user = isFolder(home) ? nullptr : getpwuid(getuid())) home = user->pw_dir;
  if (!isFolder(home))
    throw std::runtime_error("there is no home folder to keep your game in; --data-dir names another");
  return std::string(home) + "/.local/share/tessmere";
}

// Two games with one save would overwrite each other's progress. The claim lasts until the program ends.
void Claim(const std::string& folder) {
  if (folder.empty()) return;
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  const std::string file = folder + "/lock";
  int lock = open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
  if (lock < 0) lock = open(file.c_str(), O_RDONLY | O_CLOEXEC);  // another user made it
  if (lock < 0) {
    // Where not even a lock can be made, no save can be overwritten either, and the game tells the player.
    if (!std::filesystem::exists(file, ignored)) return;
    throw std::runtime_error(fmt::format("{} belongs to another user, who may be playing this save", file));
  }
  if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    throw std::runtime_error("this save is being played already, in another window");
}

void LoadFirstScene(const Options& options) {
  LevelFactory::HasLayout(1);  // reads the mends, which every level asks for, while nobody waits for a frame
  if (options.level) {
    if (*options.level > 0) Catalogue::instance().Mended(*options.level);  // one with a typo says where
    if (*options.level < 1 || !LevelFactory::HasLayout(*options.level))
      throw std::runtime_error(fmt::format("there is no level {}; the road leads from 1 to {}",
                                           *options.level, LevelFactory::TotalLevels));
    LevelFactory::CurrentLevel = *options.level;
  }
  const std::string scene = !options.scene.empty() ? options.scene : options.level ? "PlayNew" : "Start";
  if (!engine::templates().FindScene(scene))
    throw std::runtime_error(fmt::format("there is no scene \"{}\"; there are: {}", scene,
                                         fmt::join(engine::templates().SceneNames(), ", ")));
  engine::scenes().Load(scene);
}

engine::Window OpenWindow() {
  try {
    return engine::Window("Tessmere");
  } catch (...) {
    throw std::runtime_error(engine::ErrorText() + "; --headless plays without one");
  }
}

// Large pictures come and go. Left to itself, the allocator learns to keep their room, once for each thread.
void ReturnLargeBlocks() {
  constexpr int kLarge = 512 << 10;  // bytes
  mallopt(M_MMAP_THRESHOLD, kLarge);
  mallopt(M_TRIM_THRESHOLD, 2 * kLarge);
}

void Show(engine::World& world, long frames) {
  ReturnLargeBlocks();
  engine::Window window = OpenWindow();
  engine::windowWishes->asksBeforeClosing = CloseQuestion::Asks;
  window.SetIcon("ui/app_icon");
  engine::Renderer renderer;
  engine::sounds().UseSpeakers(engine::OpenSpeakers());
  if (engine::LocalServices* local = engine::services().local) local->orders.panels = MakePracticePanels();
  window.Run(world, renderer, frames);
}

void RunUnseen(engine::World& world, long frames) {
  while (!engine::IsAskedToEnd() && !world.Quitting() && (frames == 0 || engine::clock().Frame() < frames))
    world.Step();
}

int Play(const Options& options) {
  const std::string folder = DataFolder(options);
  Claim(folder);
  engine::World world({.seed = options.seed ? *options.seed : NewSeed(),
                       .dataFolder = folder,
                       .assets = {},
                       .outside = !options.headless,
                       .templates = AddWholeGame});
  LoadFirstScene(options);
  engine::HearEndSignals();
  options.headless ? RunUnseen(world, options.frames) : Show(world, options.frames);
  if (options.screenshot.empty()) return 0;
  return engine::SavePng(engine::Renderer().Draw(), options.screenshot) ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  const Options options = ReadOptions(count, arguments);
  engine::Log::ShowFrom(options.verbose ? engine::LogLevel::Info : engine::LogLevel::Warning);
  try {
    return Play(options);
  } catch (...) {
    engine::Log::Error("{}", engine::ErrorText());
    return 1;
  }
}
