#pragma once

#include "engine/base/Listeners.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

class UiRect;

// A value that the player drags, or a bar that shows one.
class Slider : public Component, public ClickHandler, public DragHandler {
 public:
  float min = 0;
  float max = 1;
  bool wholeNumbers = false;
  bool interactable = true;
  Look<UiRect> fill;    // reaches from the left edge to the value
  Look<UiRect> handle;  // lies at the value
  Listeners<float> onChanged;

  float Value() const { return _value; }
  void SetValue(float value);
  float Share() const;  // of the way from min to max

  void OnPress(const Touch& touch) override { Follow(touch); }
  void OnDrag(const Touch& touch) override { Follow(touch); }

 protected:
  void Activated() override { Show(); }

 private:
  void Follow(const Touch& touch);
  void Show();

  float _value = 0;
};

}  // namespace engine
