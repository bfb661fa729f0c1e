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

  void Play();  // what it played before rings out
  void PlayUnlessPlaying();
  void Stop();             // all of it
  bool IsPlaying() const;  // the sound that it began last

 protected:
  void Activated() override;
  void Deactivated() override { Stop(); }

 private:
  friend class Sounds;

  double _end = 0;  // in the time of Sounds
};

// All that is heard in a world. With or without speakers a sound lasts as long as its clip, and a missing
// clip is silence. No sound cuts off another: what begins anew is heard over what still rings. Only what
// comes too fast for that, such as the jewels of one match, is one blow.
class Sounds {
 public:
  Sounds();
  ~Sounds();

  void PlayOnce(std::string_view clip, float volume = 1);  // without a source
  double Length(std::string_view clip);                    // in seconds; 0 for a missing one

  void SetVolume(float volume) { _volume = volume; }  // of all but the music, from this frame on
  void SetPaused(bool paused);                        // what has begun rings out, but for the music
  void FollowWindow();                                // nobody hears a hidden one, either

  // What has begun since the last call, oldest first; only the last thousand are kept.
  struct Begun {
    std::string clip;
    float volume;
  };
  std::vector<Begun> TakeBegun();

  long Asked() const { return _asked; }  // how many sounds, ever

  void UseSpeakers(std::unique_ptr<Speakers> speakers);
  void Advance();  // once a frame

 private:
  friend class SoundSource;

  struct Clip {
    std::string file;
    double length = 0;
  };

  struct Heard {
    const Clip* clip;
    Ref<SoundSource> source;  // may be none
    float volume;             // without a source, which has its own
    double begun;
    double end = 0;
    int voice = 0;       // in the speakers; 0: none
    float loudness = 0;  // there
  };

  const Clip& Find(std::string_view name);
  void Play(SoundSource& source);
  void Stop(SoundSource& source);
  void Begin(std::string_view clip, SoundSource* source, float volume);
  float Loudness(const Heard& sound) const;
  void Note(std::string_view clip, float volume);

  std::map<std::string, Clip, std::less<>> _clips;
  std::vector<Heard> _heard;
  std::vector<Begun> _begun;
  std::unique_ptr<Speakers> _speakers;
  long _asked = 0;
  double _now = 0;
  float _volume = 1;
  bool _paused = false;
};

}  // namespace engine
