#include "core/MusicButton.h"

#include "core/BackgroundMusic.h"
#include "core/EventSystem.h"
#include "core/SoundManager.h"

void MusicButton::Turned(bool on) {
  if (BackgroundMusic::Instance) BackgroundMusic::Instance->SetVolume(on ? 1 : 0);
  SoundManager::current()->UpdateMusicOn();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_MUSIC_ON_OFF, on);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_MUSIC_TIPS);
}
