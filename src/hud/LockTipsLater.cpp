#include "hud/LockTips.h"

LockTips::LockTips() : Subscriber({EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE}) {}
void LockTips::ShowTips(int) {}
void LockTips::EventProcess(std::string_view, const Value&) {}
void LockTips::Update() {}
