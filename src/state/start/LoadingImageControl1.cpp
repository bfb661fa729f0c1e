#include "state/start/LoadingImageControl1.h"

#include "engine/World.h"
#include "engine/device/Screen.h"

void LoadingImageControl1::Started() {
  const float scale = ScaleFor(engine::screen().Size());
  imagebg->SetLocalScale({scale, scale, 0});
}

float LoadingImageControl1::ScaleFor(engine::Vec2 screen) {
  constexpr engine::Vec2 kReference = engine::Screen::kReference;
  if (screen.x < kReference.x) return 1.3f - (kReference.x - screen.x) / 1000;
  if (screen.y > kReference.y) return 1.3f + (screen.y - kReference.y) / 2000;
  return screen == kReference ? 1.4f : 1.3f;
}
