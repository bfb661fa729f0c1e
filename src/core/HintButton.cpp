#include "core/HintButton.h"

#include "core/EventSystem.h"
#include "state/Configure.h"

void HintButton::Turned(bool) {
  if (const Ref<Configure> settings = Configure::instance()) settings->SetHintTips();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_HINT_TIPS);
}
