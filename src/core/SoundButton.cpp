#include "core/SoundButton.h"

#include "core/EventSystem.h"
#include "core/SoundManager.h"

void SoundButton::Turned(bool) {
  SoundManager::current()->UpdateSoundOn();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_SOUND_TIPS);
}
