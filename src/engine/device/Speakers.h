#pragma once

#include <memory>
#include <string>

namespace engine {

// What makes sounds heard. A world without a window has none; nothing else differs.
class Speakers {
 public:
  virtual ~Speakers() = default;

  struct Sound {
    std::string file;
    float volume = 1;
    bool loop = false;
    bool music = false;  // read while it plays; a new one replaces the old one
  };
  // Answers a voice to change or stop it by. A voice that has ended takes every call in silence.
  virtual int Play(const Sound& sound) = 0;
  virtual void SetVolume(int voice, float volume) = 0;
  virtual void Stop(int voice) = 0;
  virtual void SetPaused(bool paused) = 0;  // the music; other sounds ring out
};

// The machine's own. None when it has no sound, which is logged.
std::unique_ptr<Speakers> OpenSpeakers();

}  // namespace engine
