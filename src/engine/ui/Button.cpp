#include "engine/ui/Button.h"

#include <utility>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Sounds.h"
#include "engine/draw/Brush.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UserInterface.h"

namespace engine {

void Button::AskAnew() {
  constexpr double kToRead = 0.6;
  _counts = false;
  _readAt = clock().Unscaled() + kToRead;
}

void Button::OnPress(const Touch& touch) {
  if (clock().Unscaled() < _readAt) return AskAnew();
  _pressed = interactable;
  _counts = interactable && !((flips || costs) && touch.isSecond);
}

void Button::OnClick() {
  if (std::exchange(_counts, false)) Press();
}

void Button::Press() {
  if (interactable) CallListeners();
}

void Button::CallListeners() {
  if (onClick.Empty()) return;
  const long heard = sounds().Asked();
  onClick.Call(Object().Name(), "onClick");
  if (!quiet && sounds().Asked() == heard && userInterface().clickSound) userInterface().clickSound();
}

void Button::Enter(DrawScope& scope) const {
  constexpr float kPressed = 0.94f;
  const UiRect* rect = UiRect::Of(Object());
  if (!_pressed || !rect || CoversPicture(scope.place, rect->Area())) return;
  scope.place = scope.place * Affine::At(rect->Area().Center() * (1 - kPressed), kPressed);
}

}  // namespace engine
