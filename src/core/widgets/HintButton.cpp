#include "core/widgets/HintButton.h"

#include "core/bus/EventSystem.h"
#include "state/config/Configure.h"

void HintButton::Turned(bool) {
  if (const Ref<Configure> settings = Configure::instance()) settings->SetHintTips();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SYSTEM_HINT_TIPS);
}
