/*
 * Asks the device whether it is online, and copies its version and id into Configure while
 * BundleVersion is still empty.
 */
#include "state/save/GameDataReports.h"

#include "engine/World.h"
#include "engine/device/Device.h"
#include "state/config/Configure.h"

bool GameDataReports::CheckInternet() { return engine::device().IsOnline(); }

void GameDataReports::SetSystemInfoInit() {
  Configure& configure = *Configure::instance();
  if (!configure.BundleVersion.empty()) return;
  configure.BundleVersion = engine::device().version;
  configure.DeviceId = engine::device().id;
}
