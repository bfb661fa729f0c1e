#include "hud/LevelClearedMessage.h"

#include "core/EventSystem.h"
#include "hud/DragonAniControl.h"

void LevelClearedMessage::Started() {
  constexpr int kBehind = 3;  // the boss's hint makes room for the banner
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_EVILTIPS, kBehind);
  DragonAniControl::Ask(DragonAniControl::DragonAni::Win);
}
