#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Clock;
class Component;
class Input;
class Objects;
class Scenes;
class Screen;
class Sequences;
class Templates;
struct RandomStreams;

// What a world is made from.
struct WorldOptions {
  std::uint64_t seed = 1;
  std::string dataFolder;  // what the player keeps; empty: a private one, removed at the end
  std::string assets;      // empty: the folder that the build knows
  std::function<void(Templates&)> templates;  // registers the game's templates and scenes
};

// Everything that a running game consists of. A test makes one, steps it and throws it away; one runs
// at a time in a process, and the functions below look into it.
class World {
 public:
  explicit World(WorldOptions options = {});
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  void Step();  // one frame of 1/60 s
  void Run(double seconds);
  bool RunUntil(const std::function<bool()>& condition, double limit = 30);  // false: the limit was reached

  void Pause();  // the window was minimised; also writes the store
  void Resume();
  void Quit();  // asked for by the game; the app's loop ends
  bool Quitting() const { return _quitting; }

  std::string Dump() const;  // the object tree and the running sequences with their waits

  const WorldOptions options;

 private:
  friend Clock& clock();
  friend Input& input();
  friend Objects& objects();
  friend RandomStreams& random();
  friend Scenes& scenes();
  friend Screen& screen();
  friend Sequences& sequences();
  friend Templates& templates();

  bool _quitting = false;
  bool _paused = false;
  std::unique_ptr<Clock> _clock;
  std::unique_ptr<RandomStreams> _random;
  std::unique_ptr<Screen> _screen;
  std::unique_ptr<Input> _input;
  std::unique_ptr<Templates> _templates;
  std::unique_ptr<Objects> _objects;
  std::unique_ptr<Sequences> _sequences;
  std::unique_ptr<Scenes> _scenes;
};

bool HasWorld();
World& world();

// Parts of the running world. Include the header of the one you use.
Clock& clock();
Input& input();
Objects& objects();
RandomStreams& random();
Scenes& scenes();
Screen& screen();
Sequences& sequences();
Templates& templates();

}  // namespace engine
