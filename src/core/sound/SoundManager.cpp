#include "core/sound/SoundManager.h"

#include <algorithm>

#include "core/sound/BackgroundMusic.h"
#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/files/Store.h"
#include "state/Service.h"
#include "state/config/Configure.h"

using engine::SoundSource;

namespace {

constexpr int kPool = 7;
constexpr int TockSoundNum = 7;  // rising tones

}  // namespace

Look<SoundManager> SoundManager::current() {
  if (_current) return _current.get();
  return MakeService<SoundManager>(Configure::SoundManager());
}

void SoundManager::Created() {
  if (_current) return;
  _current = this;
  Object().KeepAcrossScenes();
  const auto source = [this](Clip clip) -> SoundSource& {
    SoundSource& added = Object().Add<SoundSource>();
    added.clip = clip;
    return added;
  };
  _land = source("TockSound");
  _pop = source("");
  _wheel = source("WheelRotateSound");
  for (int i = 0; i < kPool; ++i) _pool.emplace_back(source(""));
  SetSoundVolume(SoundVolume);
  Started();  // the first sound comes before the next frame
}

// Again, because the first scene may have set the switches meanwhile.
void SoundManager::Started() {
  UpdateMusicOn();
  UpdateSoundOn();
}

void SoundManager::UpdateMusicOn() { IsOpenMusic = engine::store().GetInt("music_on") == 1; }

void SoundManager::UpdateSoundOn() {
  IsOpenSound = engine::store().GetInt("sound_on") == 1;
  engine::sounds().SetVolume(IsOpenSound ? 1 : 0);
}

void SoundManager::SetSoundVolume(int) {
  const float volume = static_cast<float>(SoundVolume) / 100;
  for (const Ref<SoundSource>& source : Object().GetAll<SoundSource>()) source->volume = volume;
}

void SoundManager::PlaySound(Clip clip, float volume) {
  if (IsOpenSound && !clip.empty()) {
    engine::sounds().PlayOnce(clip, static_cast<float>(SoundVolume) / 100 * volume);
  }
}

void SoundManager::PlayMusic(Clip clip) {
  if (!IsOpenSound) return;  // and the music stays
  if (BackgroundMusic::Instance) BackgroundMusic::Instance->GiveWay(engine::sounds().Length(clip));
  PlaySound(clip);
}

void SoundManager::PlayOnAudioSource(Clip clip) {
  if (!IsOpenSound || clip.empty()) return;
  auto source = std::ranges::find_if(_pool, [clip](const auto& each) { return each->clip == clip; });
  if (source == _pool.end()) {
    source = std::ranges::find_if(_pool, [](const auto& each) { return !each->IsPlaying(); });
  }
  if (source == _pool.end()) return;
  (*source)->clip = clip;
  (*source)->Play();
}

void SoundManager::CollectTargetAudio() { PlayOnFixedSource(4, "collectTarget"); }

void SoundManager::TargetBombAudio() { PlayOnFixedSource(5, "DragonShow"); }

void SoundManager::PlayOnFixedSource(std::size_t place, Clip clip) {
  if (!IsOpenSound) return;
  _pool[place]->clip = clip;
  _pool[place]->PlayUnlessPlaying();
}

void SoundManager::PlayJewelPopSound(int cascade) {
  if (!IsOpenSound) return;
  _pop->clip = "TockSoundList_" + std::to_string(cascade % TockSoundNum);
  _pop->Play();
}

// --- Neither the game nor a tool calls these ---

void SoundManager::PlayJewelLandSound() {
  if (IsOpenSound) _land->Play();
}

void SoundManager::PlayWheelRotateSound() { _wheel->Play(); }

void SoundManager::SetMusicVolume(int newMusicVolume) { SoundVolume = std::clamp(newMusicVolume, 0, 100); }
