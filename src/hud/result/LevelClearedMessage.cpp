#include "hud/result/LevelClearedMessage.h"

#include "core/bus/EventSystem.h"
#include "hud/bar/DragonAniControl.h"

void LevelClearedMessage::Started() {
  constexpr int kBehind = 3;  // the boss's hint makes room for the banner
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_EVILTIPS, kBehind);
  DragonAniControl::Ask(DragonAniControl::DragonAni::Win);
}
