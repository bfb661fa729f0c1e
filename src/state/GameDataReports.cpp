/*
 * Answers whether the device is online and copies its version and id into the settings, once: a
 * version already there ends the call early.
 */
#include "state/GameDataReports.h"

#include "engine/Device.h"
#include "engine/World.h"
#include "state/Configure.h"

bool GameDataReports::CheckInternet() { return engine::device().IsOnline(); }

void GameDataReports::SetSystemInfoInit() {
  Configure& configure = *Configure::instance();
  if (!configure.BundleVersion.empty()) return;
  configure.BundleVersion = engine::device().version;
  configure.DeviceId = engine::device().id;
}
