#include "core/NoticeButton.h"

#include "state/Configure.h"

void NoticeButton::Turned(bool) {
  if (const Ref<Configure> settings = Configure::instance()) settings->ChangeSetupSpeedGuide();
}
