#include "engine/World.h"

#include <fmt/format.h>

#include <filesystem>
#include <stdexcept>
#include <vector>

#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/device/Sounds.h"
#include "engine/device/WallClock.h"
#include "engine/files/Assets.h"
#include "engine/files/DataFolder.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Settings.h"
#include "engine/files/Store.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Physics.h"
#include "engine/motion/Tweens.h"
#include "engine/outside/Answer.h"
#include "engine/outside/Links.h"
#include "engine/outside/LocalServices.h"
#include "engine/outside/Web.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sequences.h"
#include "engine/scene/Templates.h"
#include "engine/scene/WorldValue.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

using detail::CurrentPlace;
using detail::currents;

World* running = nullptr;

// A game that was unpacked, one that was installed, or one that still lies where it was built.
std::string FindAssets() {
  namespace fs = std::filesystem;
  std::error_code ignored;
  const fs::path home = fs::read_symlink("/proc/self/exe", ignored).parent_path();
  const fs::path beside = home / "assets", shared = home.parent_path() / "share/games/tessmere";
  for (const fs::path& folder : {beside, shared, fs::path(TESSMERE_ASSETS)}) {
    if (fs::exists(folder / "settings.json", ignored)) return folder;
  }
  throw std::runtime_error(fmt::format("the game's assets are missing: they belong in {} or in {}",
                                       beside.string(), shared.string()));
}

// The stand-ins go on serving where there is no real service.
void Replace(Services& standIns, const Services& real) {
  if (real.advertising) standIns.advertising = real.advertising;
  if (real.consent) standIns.consent = real.consent;
  if (real.social) standIns.social = real.social;
  if (real.cloud) standIns.cloud = real.cloud;
  if (real.purchases) standIns.purchases = real.purchases;
}

// Also what stands still hears of its window, and begins what it does then by its own clock.
void Tell(Objects& objects, Clock& clock, void (Component::*what)(), const char* name) {
  objects.standstill.SwapClocks(clock);
  objects.Call(what, name);
  objects.standstill.SwapClocks(clock);
}

// Also of a world that could not begin, nothing stays behind for the next.
void End(std::unique_ptr<Sequences>& sequences, std::unique_ptr<Tweens>& tweens,
         std::unique_ptr<Animations>& animations, std::unique_ptr<Objects>& objects) {
  sequences.reset();
  tweens.reset();
  animations.reset();
  delete currents;
  currents = nullptr;
  objects.reset();
  detail::ForgetWorldValues();
  running = nullptr;
}

}  // namespace

World::World(WorldOptions chosen) : options(std::move(chosen)) {
  if (running) throw std::logic_error("one world runs at a time");
  try {
    _assets = std::make_unique<Assets>(options.assets.empty() ? FindAssets() : options.assets);
    if (options.dataFolder.empty()) _privateFolder = std::make_unique<PrivateFolder>();
    _dataFolder =
        std::make_unique<DataFolder>(_privateFolder ? _privateFolder->Path().string() : options.dataFolder);
    _store = std::make_unique<Store>(_dataFolder->Root() / "store",
                                     _privateFolder ? Power::StaysOn : Power::MayFail);
    running = this;
    currents = new std::vector<CurrentPlace>;
    _settings = std::make_unique<Json>(LoadSettings(*_assets, *_dataFolder));
    _wallClock = std::make_unique<WallClock>();
    _answers = std::make_unique<AnswerQueue>();
    _web = std::make_unique<Web>();
    if (options.outside) _web->UseNetwork();
    _device = std::make_unique<Device>(Device::OfThisMachine(*_settings, *_dataFolder));
    _links = std::make_unique<Links>(options.outside);
    _localServices = std::make_unique<LocalServices>(_dataFolder->Root() / "services", *_answers, *_settings);
    _services = _localServices->All();
    if (options.services) Replace(_services, *options.services);
    _clock = std::make_unique<Clock>();
    _random = std::make_unique<RandomStreams>(options.seed);
    _screen = std::make_unique<Screen>();
    _input = std::make_unique<Input>();
    _userInterface = std::make_unique<UserInterface>();
    _templates = std::make_unique<Templates>();
    _objects = std::make_unique<Objects>();
    _sequences = std::make_unique<Sequences>();
    _scenes = std::make_unique<Scenes>();
    _sounds = std::make_unique<Sounds>();
    _tweens = std::make_unique<Tweens>();
    _animations = std::make_unique<Animations>();
    _physics = std::make_unique<Physics>();
    if (options.templates) options.templates(*_templates);
  } catch (...) {
    if (_objects) _objects->RemoveAll();
    End(_sequences, _tweens, _animations, _objects);
    throw;
  }
}

World::~World() {
  Quit();
  _objects->RemoveAll();
  _store->Write();  // with what the last goodbyes have changed
  End(_sequences, _tweens, _animations, _objects);
}

// The order is a promise to the game: each line may lean on what the lines above it have done.
void World::Step() {
  const bool stands = _objects->standstill.Lasts();  // then nothing comes from outside but the hand
  _clock->Advance();
  _wallClock->Pass(TimeSpan::Seconds(Clock::kFrame));
  _input->Capture();
  if (!stands) _web->Deliver();
  if (!stands) _answers->Deliver(Clock::kFrame);
  _sounds->Advance();
  if (!stands) _scenes->LoadPending();
  _objects->Start();
  _userInterface->TakeTouches();
  while (!stands && _clock->TakePhysicsStep()) {
    _physics->Step();
    _sequences->RunPhysicsStep();
  }
  _tweens->Run();
  _objects->Update();
  _sequences->Run();
  _animations->Run();
  _objects->LateUpdate();
  _userInterface->TellSizes();
  _sequences->RunEndOfFrame();
  _objects->Remove();
  _objects->standstill.Follow(*_clock);
  _store->WriteIfAsked();
}

void World::Run(double seconds) {
  const double end = _clock->Unscaled() + seconds - Clock::kTolerance;
  while (_clock->Unscaled() < end) Step();
}

bool World::RunUntil(const std::function<bool()>& condition, double limit) {
  const double end = _clock->Unscaled() + limit;
  while (!condition()) {
    if (_clock->Unscaled() >= end) return false;
    Step();
  }
  return true;
}

void World::Pause() {
  if (std::exchange(_paused, true)) return;
  _input->CancelTouches();
  Tell(*_objects, *_clock, &Component::Paused, "Paused");
  _sounds->FollowWindow();
  _store->Write();
}

void World::Resume() {
  if (!std::exchange(_paused, false)) return;
  _sounds->FollowWindow();
  Tell(*_objects, *_clock, &Component::Resumed, "Resumed");
}

void World::Quit() {
  if (std::exchange(_quitting, true)) return;
  Tell(*_objects, *_clock, &Component::Quitting, "Quitting");
  _store->Write();
}

std::string World::Dump() const { return _objects->Describe() + _sequences->Describe(); }

bool HasWorld() { return running != nullptr; }

World& world() {
  if (!running) throw std::logic_error("no world is running");
  return *running;
}

Animations& animations() { return *world()._animations; }
AnswerQueue& answers() { return *world()._answers; }
Assets& assets() { return *world()._assets; }
Clock& clock() { return *world()._clock; }
DataFolder& dataFolder() { return *world()._dataFolder; }
Device& device() { return *world()._device; }
Input& input() { return *world()._input; }
Links& links() { return *world()._links; }
Objects& objects() { return *world()._objects; }
Physics& physics() { return *world()._physics; }
RandomStreams& random() { return *world()._random; }
Scenes& scenes() { return *world()._scenes; }
Screen& screen() { return *world()._screen; }
Sequences& sequences() { return *world()._sequences; }
Services& services() { return world()._services; }
const Json& settings() { return *world()._settings; }
Sounds& sounds() { return *world()._sounds; }
Store& store() { return *world()._store; }
Templates& templates() { return *world()._templates; }
WallClock& wallClock() { return *world()._wallClock; }
Web& web() { return *world()._web; }
Tweens& tweens() { return *world()._tweens; }
UserInterface& userInterface() { return *world()._userInterface; }

namespace detail {

int NewCurrentSlot() {
  static int slots = 0;  // one for each type of the program, the same in every world
  return slots++;
}

void SetCurrent(int slot, void* target, Referable::Token* token) {
  if (!currents) return;
  if (static_cast<std::size_t>(slot) >= currents->size())
    currents->resize(static_cast<std::size_t>(slot) + 1);
  (*currents)[static_cast<std::size_t>(slot)] = {target, Ref<Referable>(nullptr, token)};
}

}  // namespace detail

}  // namespace engine
