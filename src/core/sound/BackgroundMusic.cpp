#include "core/sound/BackgroundMusic.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "state/save/GameData.h"

BackgroundMusic& BackgroundMusic::Make(std::string clip) {
  SceneObject& object = SceneObject::Make("BackgroundMusic");
  auto& source = object.Add<engine::SoundSource>();
  source.clip = std::move(clip);
  source.loop = source.playsWhenActivated = true;
  return object.Add<BackgroundMusic>();
}

void BackgroundMusic::Created() {
  Instance = this;
  _source = Get<engine::SoundSource>();
  _source->music = true;
  SetOn(engine::store().GetInt("music_on", 1) == 1);
  const bool isLeaving = GameData::current && GameData::current->IsLoadingShow;
  if (!isLeaving) FadeIn();
}

void BackgroundMusic::FadeIn() { Begin(FadeInTime, Fade::In); }

void BackgroundMusic::FadeOut() { Begin(FadeOutTime, Fade::Out); }

void BackgroundMusic::GiveWay(double seconds) {
  Stop(_fade);
  _fade = Start(ReturnAfter(seconds));
}

Steps BackgroundMusic::ReturnAfter(double seconds) {
  co_await FadeAudio(0.3f, Fade::Out);
  co_await UnscaledSeconds(seconds);
  co_await FadeAudio(FadeInTime, Fade::In);
}

void BackgroundMusic::Begin(float time, Fade fadeType) {
  Stop(_fade);
  _fade = Start(FadeAudio(time, fadeType));
}

// From where it is. In unscaled time, as the curtain.
Steps BackgroundMusic::FadeAudio(float time, Fade fadeType) {
  const float end = fadeType == Fade::In ? 1 : 0;
  while (_volume != end) {
    const float step = time > 0 ? engine::clock().UnscaledDelta() / time : 1;
    _volume += std::clamp(end - _volume, -step, step);
    ShowVolume();
    co_await NextFrame();
  }
}

void BackgroundMusic::SetOn(bool on) {
  _isOn = on;
  ShowVolume();
}

void BackgroundMusic::ShowVolume() { _source->volume = _isOn ? _volume : 0; }
