#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Input.h"
#include "engine/ui/UiRect.h"

namespace engine {

float Slider::Share() const { return max == min ? 0 : std::clamp((_value - min) / (max - min), 0.f, 1.f); }

void Slider::SetValue(float value) {
  value = std::clamp(wholeNumbers ? std::round(value) : value, std::min(min, max), std::max(min, max));
  if (value == _value) return;
  _value = value;
  Show();
  onChanged.Call(Object().Name(), "onChanged", value);
}

void Slider::Follow(const Touch& touch) {
  const UiRect* rect = UiRect::Of(Object());
  if (!interactable || !rect || rect->Width() <= 0) return;
  const float share = (rect->ToLocal(touch.position).x - rect->Area().x) / rect->Width();
  SetValue(Lerp(min, max, std::clamp(share, 0.f, 1.f)));
}

void Slider::Show() {
  const float share = Share();
  if (fill) fill->place.anchor.max.x = share;
  if (handle) handle->place.anchor.min.x = handle->place.anchor.max.x = share;
}

}  // namespace engine
