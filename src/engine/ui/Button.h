#pragma once

#include "engine/base/Listeners.h"
#include "engine/draw/Visual.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

// Calls its listeners when the player clicks it. Under a finger its picture gives way a little.
class Button : public Surrounding, public ClickHandler {
 public:
  bool interactable = true;
  Listeners<> onClick;

  bool IsPressed() const { return _pressed; }

  void OnPress(const Touch& touch) override { _pressed = interactable; }
  void OnRelease(const Touch& touch) override { _pressed = false; }
  void OnClick() override;
  void Enter(DrawScope& scope) const override;

 private:
  bool _pressed = false;
};

}  // namespace engine
