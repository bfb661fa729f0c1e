/*
 * Shows memory figures on demand. Shortly after the start, the settings decide whether the button
 * and the read-out are visible at all.
 */
#include "spare/PssInfo.h"

#include <fmt/format.h>

#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/scene/Clock.h"
#include "spare/CrossPlatform.h"
#include "state/config/Configure.h"

void PssInfo::Started() {
  After(0.2, [this] {
    const Ref<Configure> configure = Configure::instance();
    Show(configure && configure->versionDebug == Configure::debug_marker);
  });
}

void PssInfo::Update() {
  RefreshTime += engine::clock().Delta();
  if (RefreshTime > 1) RefreshTime = 0;
}

void PssInfo::Show(bool on) {
  if (btn) btn->SetActive(on);
  Object().SetActive(on);
}

void PssInfo::ShowPss() {
  // The time is set to -0.2 below and climbs in Update, so a second call within about 0.2 seconds
  // finds it under 0 and hides everything.
  if (RefreshTime < 0) Show(false);
  if (pss) pss->text = GetPss();
  RefreshTime = -0.2f;
}

std::string PssInfo::GetPss() const {
  // The kB figures are divided by 1000 for display: 512000 kB read as 512MB.
  return fmt::format("Memory.{}MB.{}MB.PSS.{}MB.UsedMemory.{}MB.", CrossPlatform::getAvailMemory(),
                     engine::device().memoryMegabytes, CrossPlatform::getPSS() / 1000,
                     CrossPlatform::getTotalUsedMemory() / 1000);
}
