#pragma once

#include "engine/Engine.h"
#include "engine/ui/Button.h"

// A button that first moves under the finger and then calls its listeners; it takes no second click
// meanwhile.
//   ui::AddButton<AnimatedButton>(panel, "SpinBtn", ...)
// If its object has an animator already, that one shows the press with its clip "Pressed".
class AnimatedButton : public engine::Button {
 public:
  float clickIntervalTime = 0.2f;  // seconds until the next click, even if the game stands still

  void OnClick() override;
  void Press();  // as if it had been clicked
  void InvokeOnClickAction();
  bool ShowsPress() const { return _press && !interactable; }  // its listeners are still to be called

 protected:
  void Created() override;

 private:
  Steps Pressed();

  Look<Animator> _animator;
  Running _press;
};
