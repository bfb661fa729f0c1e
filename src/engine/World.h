#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/outside/Services.h"

namespace engine {

class Animations;
class AnswerQueue;
class Assets;
class Clock;
class Component;
class DataFolder;
class Input;
class Json;
class Links;
class Objects;
class Physics;
class PrivateFolder;
class Scenes;
struct Screen;
class Sequences;
class Sounds;
class Store;
class Templates;
class WallClock;
class Web;
class Tweens;
class UserInterface;
struct Device;
struct RandomStreams;

// What a world is made from.
struct WorldOptions {
  std::uint64_t seed = 1;
  std::string dataFolder;  // what the player keeps; empty: a private one, removed at the end
  std::string assets;      // empty: beside the program, in ../share/games/tessmere, or as built
  bool outside = false;    // may use the network and open links; otherwise both are only noted
  // Without services the local stand-ins serve, which need no network.
  std::optional<Services> services;
  std::function<void(Templates&)> templates;  // registers the game's templates and scenes
};

// Everything that a running game consists of. A test makes one, steps it and throws it away; one runs
// at a time in a process, and functions such as clock() and random() look into it.
class World {
 public:
  explicit World(WorldOptions options = {});
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  void Step();  // one frame of 1/60 s
  void Run(double seconds);
  bool RunUntil(const std::function<bool()>& condition, double limit = 30);  // answers false at the limit

  void Pause();  // the window was minimised; the store is written to the disk
  void Resume();
  bool Paused() const { return _paused; }
  void Quit();  // asked for by the game; the app's loop ends
  bool Quitting() const { return _quitting; }

  std::string Dump() const;  // the object tree and the running sequences with their waits

  const WorldOptions options;

 private:
  friend Animations& animations();
  friend AnswerQueue& answers();
  friend Assets& assets();
  friend Clock& clock();
  friend DataFolder& dataFolder();
  friend Device& device();
  friend Input& input();
  friend Links& links();
  friend Objects& objects();
  friend Physics& physics();
  friend RandomStreams& random();
  friend Scenes& scenes();
  friend Screen& screen();
  friend Sequences& sequences();
  friend Services& services();
  friend const Json& settings();
  friend Sounds& sounds();
  friend Store& store();
  friend Templates& templates();
  friend WallClock& wallClock();
  friend Web& web();
  friend Tweens& tweens();
  friend UserInterface& userInterface();

  bool _quitting = false;
  bool _paused = false;
  std::unique_ptr<PrivateFolder> _privateFolder;
  std::unique_ptr<DataFolder> _dataFolder;
  std::unique_ptr<Assets> _assets;
  std::unique_ptr<Json> _settings;
  std::unique_ptr<Store> _store;
  std::unique_ptr<WallClock> _wallClock;
  std::unique_ptr<AnswerQueue> _answers;
  std::unique_ptr<Web> _web;
  std::unique_ptr<Device> _device;
  std::unique_ptr<Links> _links;
  std::unique_ptr<LocalServices> _localServices;
  Services _services;
  std::unique_ptr<Clock> _clock;
  std::unique_ptr<RandomStreams> _random;
  std::unique_ptr<Screen> _screen;
  std::unique_ptr<Input> _input;
  std::unique_ptr<UserInterface> _userInterface;
  std::unique_ptr<Templates> _templates;
  std::unique_ptr<Objects> _objects;
  std::unique_ptr<Sequences> _sequences;
  std::unique_ptr<Scenes> _scenes;
  std::unique_ptr<Sounds> _sounds;
  std::unique_ptr<Tweens> _tweens;
  std::unique_ptr<Animations> _animations;
  std::unique_ptr<Physics> _physics;
};

bool HasWorld();
World& world();

// Parts of the running world. Include the header of the one you use.
Animations& animations();
AnswerQueue& answers();
Assets& assets();
Clock& clock();
DataFolder& dataFolder();
Device& device();
Input& input();
Links& links();
Objects& objects();
Physics& physics();
RandomStreams& random();
Scenes& scenes();
Screen& screen();
Sequences& sequences();
Services& services();
const Json& settings();  // assets/settings.json: addresses, ids and keys
Sounds& sounds();
Store& store();
Templates& templates();
WallClock& wallClock();
Web& web();
Tweens& tweens();
UserInterface& userInterface();

}  // namespace engine
