#pragma once

#include "engine/Engine.h"
#include "engine/ui/Button.h"

// A button that first moves under the finger and then calls its listeners. It takes no second click
// meanwhile.
class AnimatedButton : public engine::Button {
 public:
  float clickIntervalTime = 0.2f;  // seconds until the next click, even if the game stands still

  void OnClick() override;
  void Press();  // as if it had been clicked
  void InvokeOnClickAction();

 protected:
  void Started() override;

 private:
  Steps Pressed();

  Look<Animator> _animator;
  Running _press;
};
