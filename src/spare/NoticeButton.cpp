/*
 * Passes a turn of the switch on to the settings, if they exist.
 */
#include "spare/NoticeButton.h"

#include "state/config/Configure.h"

void NoticeButton::Turned(bool) {
  if (const Ref<Configure> settings = Configure::instance()) settings->ChangeSetupSpeedGuide();
}
