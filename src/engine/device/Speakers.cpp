#include "engine/device/Speakers.h"

#include <SDL_mixer.h>
#include <SDL_timer.h>

#include <algorithm>
#include <array>
#include <unordered_map>
#include <utility>

#include "engine/base/Log.h"

namespace engine {
namespace {

constexpr int kRate = 48000;  // that of our clips
constexpr int kChannels = 48;
constexpr int kBreath = 150;              // milliseconds in which music comes and sounds go; a cut clicks
constexpr std::size_t kMemory = 4 << 20;  // bytes of decoded effects; all of them would take seven times that

int Volume(float volume) { return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + .5f); }

class Mixer : public Speakers {
 public:
  Mixer() { Mix_AllocateChannels(kChannels); }

  ~Mixer() override {
    Mix_FadeOutChannel(-1, kBreath);
    Mix_FadeOutMusic(kBreath);
    if (Mix_PlayingMusic() || Mix_Playing(-1)) SDL_Delay(kBreath + 50);  // the ear is a little behind
    Mix_HaltChannel(-1);
    Mix_HaltMusic();  // or it would be waited for
    Mix_FreeMusic(_music);
    for (const auto& [file, effect] : _effects) Mix_FreeChunk(effect.chunk);
    Mix_CloseAudio();
  }

  int Play(const Sound& sound) override { return sound.music ? PlayMusic(sound) : PlayEffect(sound); }

  void SetVolume(int voice, float volume) override {
    if (voice == _musicVoice) {
      Mix_VolumeMusic(Volume(volume));
    } else if (const int channel = Channel(voice); channel >= 0) {
      Mix_Volume(channel, Volume(volume));
    }
  }

  void Stop(int voice) override {
    if (voice == _musicVoice) {
      Mix_FadeOutMusic(kBreath);
      _musicVoice = 0;
    } else if (const int channel = Channel(voice); channel >= 0) {
      if (!Mix_FadeOutChannel(channel, kBreath)) Mix_HaltChannel(channel);  // a silent one doesn't fade
    }
  }

  void SetPaused(bool paused) override {
    if (std::exchange(_isPaused, paused) == paused || _musicVoice == 0) return;
    if (paused) {
      _musicAt = Mix_GetMusicPosition(_music);
      Mix_FadeOutMusic(kBreath);
    } else {
      Mix_HaltMusic();  // or it would be waited for
      StartMusic(kBreath);
    }
  }

 private:
  struct Effect {
    Mix_Chunk* chunk = nullptr;  // none: its file can't be read
    int voice = 0;               // the last that has played it
  };

  int PlayEffect(const Sound& sound) {
    if (!_effects.contains(sound.file)) Load(sound.file);
    Effect& effect = _effects.at(sound.file);
    if (!effect.chunk) return 0;
    const int channel = Mix_PlayChannel(-1, effect.chunk, sound.loop ? -1 : 0);
    if (channel < 0) return 0;  // more sounds than anybody can tell apart
    Mix_Volume(channel, Volume(sound.volume));
    return _voices[static_cast<std::size_t>(channel)] = effect.voice = ++_lastVoice;
  }

  void Load(const std::string& file) {
    while (_bytes > kMemory && ForgetOldest()) continue;
    const Mix_Chunk* chunk = _effects[file].chunk = Mix_LoadWAV(file.c_str());
    if (!chunk) return Log::Warning("sound {}: {}", file, Mix_GetError());
    _bytes += chunk->alen;
  }

  // False: all are being heard.
  bool ForgetOldest() {
    auto oldest = _effects.end();
    for (auto each = _effects.begin(); each != _effects.end(); ++each) {
      const bool isOlder = oldest == _effects.end() || each->second.voice < oldest->second.voice;
      if (isOlder && each->second.chunk && !IsHeard(each->second.chunk)) oldest = each;
    }
    if (oldest == _effects.end()) return false;
    _bytes -= oldest->second.chunk->alen;
    Mix_FreeChunk(oldest->second.chunk);
    _effects.erase(oldest);
    return true;
  }

  static bool IsHeard(const Mix_Chunk* chunk) {
    for (int channel = 0; channel < kChannels; ++channel) {
      if (Mix_Playing(channel) && Mix_GetChunk(channel) == chunk) return true;
    }
    return false;
  }

  int PlayMusic(const Sound& sound) {
    Mix_HaltMusic();
    Mix_FreeMusic(_music);
    _music = Mix_LoadMUS(sound.file.c_str());
    _musicAt = 0;
    _musicLoops = sound.loop;
    Mix_VolumeMusic(Volume(sound.volume));
    if (!_music || (!_isPaused && !StartMusic(0))) {
      Log::Warning("music {}: {}", sound.file, Mix_GetError());
      return _musicVoice = 0;
    }
    return _musicVoice = ++_lastVoice;
  }

  bool StartMusic(int fade) const {
    return Mix_FadeInMusicPos(_music, _musicLoops ? -1 : 0, fade, _musicAt) == 0;
  }

  int Channel(int voice) const {  // -1: it has ended, and another sound may have its place
    const auto found = std::find(_voices.begin(), _voices.end(), voice);
    return voice == 0 || found == _voices.end() ? -1 : static_cast<int>(found - _voices.begin());
  }

  std::unordered_map<std::string, Effect> _effects;  // by file
  std::size_t _bytes = 0;
  std::array<int, kChannels> _voices{};
  Mix_Music* _music = nullptr;
  int _musicVoice = 0;
  double _musicAt = 0;  // seconds of it that were heard before the pause
  bool _musicLoops = false;
  bool _isPaused = false;
  int _lastVoice = 0;
};

}  // namespace

std::unique_ptr<Speakers> OpenSpeakers() {
  if (Mix_OpenAudio(kRate, AUDIO_S16SYS, 2, 1024) != 0) {
    Log::Warning("this machine plays no sound: {}", Mix_GetError());
    return nullptr;
  }
  return std::make_unique<Mixer>();
}

}  // namespace engine
