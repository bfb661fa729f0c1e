/*
 * Turns the device's memory figures into the units that the read-outs expect.
 */
#include "spare/CrossPlatform.h"

#include "engine/World.h"
#include "engine/device/Device.h"

using engine::Device;

std::int64_t CrossPlatform::getAvailMemory() { return Device::FreeMemory() >> 20; }

int CrossPlatform::getPSS() { return static_cast<int>(Device::UsedMemory() >> 10); }

int CrossPlatform::getTotalUsedMemory() {
  // Widened to 64 bits before the shift: 4096 MB become 4194304 kB.
  const std::int64_t all = std::int64_t{engine::device().memoryMegabytes} << 10;
  return static_cast<int>(all - (Device::FreeMemory() >> 10));
}
