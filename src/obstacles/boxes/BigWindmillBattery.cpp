#include "obstacles/boxes/BigWindmillBattery.h"

#include "engine/draw/Surroundings.h"

// --- Neither the game nor a tool calls these ---

void BigWindmillBattery::Set(int row) {
  if (row == 1 || row == 2) SetStencil(row == 1 ? kUpper : kLower);
}

// Under a stencil that the case doesn't have, nothing is seen.
void BigWindmillBattery::SetStencil(int stencil) {
  Ref<engine::ClipArea> window = Get<engine::ClipArea>();
  if (!window) window = Object().Add<engine::ClipArea>();
  window->area = {-1, stencil == kUpper ? 0.f : -1.f, 2, stencil == kUpper || stencil == kLower ? 1.f : 0.f};
}
