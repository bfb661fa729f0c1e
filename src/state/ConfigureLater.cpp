/*
 * Members of the settings object with empty bodies: calling them changes nothing.
 */
#include "state/Configure.h"

void Configure::Started() {}
void Configure::Paused() {}
void Configure::Resumed() {}
void Configure::Quitting() {}
void Configure::SetHintTips() {}
void Configure::ChangeSetupSpeedGuide() {}
void Configure::AnotherDayCheck(std::string_view) {}
