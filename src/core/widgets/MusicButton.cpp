#include "core/widgets/MusicButton.h"

#include "core/bus/EventSystem.h"
#include "core/sound/BackgroundMusic.h"
#include "core/sound/SoundManager.h"

void MusicButton::Turned(bool on) {
  if (BackgroundMusic::Instance) BackgroundMusic::Instance->SetOn(on);
  SoundManager::current()->UpdateMusicOn();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_MUSIC_ON_OFF, on);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_MUSIC_TIPS);
}
