#include "core/widgets/SoundButton.h"

#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"

void SoundButton::Turned(bool) {
  SoundManager::current()->UpdateSoundOn();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_SOUND_TIPS);
}
