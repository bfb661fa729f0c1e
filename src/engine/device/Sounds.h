#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Speakers;

// A place in the scene that a sound comes from. An object may carry several. Hiding it ends its sound.
class SoundSource : public Component {
 public:
  std::string clip;  // by name, as in assets/sounds; empty: none
  float volume = 1;
  bool loop = false;
  bool music = false;  // goes on when the effects are switched off
  bool playsWhenActivated = false;

  void Play();  // from the beginning
  void PlayUnlessPlaying();
  void Stop();
  bool IsPlaying() const;

 protected:
  void Activated() override;
  void Deactivated() override { Stop(); }

 private:
  friend class Sounds;

  double _end = 0;  // in the time of Sounds
  int _voice = 0;   // in the speakers; 0: none
};

// All that is heard in a world. With or without speakers a sound lasts as long as its clip, and a missing
// clip is silence.
class Sounds {
 public:
  Sounds();
  ~Sounds();

  void PlayOnce(std::string_view clip, float volume = 1);  // without a source
  double Length(std::string_view clip);                    // in seconds; 0 for a missing one

  void SetVolume(float volume) { _volume = volume; }  // of all but the music, from this frame on
  void SetPaused(bool paused);                        // the music too

  // What has begun since the last call, oldest first; only the last thousand are kept.
  struct Begun {
    std::string clip;
    float volume;
  };
  std::vector<Begun> TakeBegun();

  void UseSpeakers(std::unique_ptr<Speakers> speakers);
  void Advance();  // once a frame

 private:
  friend class SoundSource;

  struct Clip {
    std::string file;
    double length = 0;
  };

  struct Once {  // is heard without a source
    const Clip* clip;
    float volume;
    int voice;
    long frame;  // of its begin
    double end;
  };

  const Clip& Find(std::string_view name);
  void Play(SoundSource& source);
  void Stop(SoundSource& source);
  float Loudness(const SoundSource& source) const;
  void Note(std::string_view clip, float volume);

  std::map<std::string, Clip, std::less<>> _clips;
  std::vector<Ref<SoundSource>> _playing;
  std::vector<Once> _once;
  std::vector<Begun> _begun;
  std::unique_ptr<Speakers> _speakers;
  double _now = 0;
  float _volume = 1;
  bool _paused = false;
};

}  // namespace engine
