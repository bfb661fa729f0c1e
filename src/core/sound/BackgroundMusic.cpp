#include "core/sound/BackgroundMusic.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"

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
  if (engine::store().GetInt("music_on", 1) == 1) {
    FadeIn();
  } else {
    _source->volume = 0;
  }
}

void BackgroundMusic::FadeIn() { Begin(FadeInTime, Fade::In); }

void BackgroundMusic::Begin(float time, Fade fadeType) {
  if (engine::store().GetInt("music_on") != 1) return;
  Stop(_fade);
  _fade = Start(FadeAudio(time, fadeType));
}

Steps BackgroundMusic::FadeAudio(float time, Fade fadeType) {
  for (float part = 0; part < 1;) {
    part = time > 0 ? std::min(1.f, part + engine::clock().Delta() / time) : 1;
    _source->volume = fadeType == Fade::In ? part : 1 - part;
    co_await NextFrame();
  }
}

void BackgroundMusic::SetVolume(float volume) {
  Stop(_fade);
  _source->volume = volume;
}

// --- Neither the game nor a tool calls these ---

void BackgroundMusic::FadeOut() { Begin(FadeOutTime, Fade::Out); }
