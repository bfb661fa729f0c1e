#pragma once

#include "engine/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchHandlers.h"

// A button that first moves under the finger and then calls its listeners; it takes no second click
// meanwhile, and the back key cannot close its window before it has been heard.
//   ui::AddButton<AnimatedButton>(panel, "SpinBtn", ...)
// If its object has an animator already, that one shows the press with its clip "Pressed".
class AnimatedButton : public engine::Button, public engine::BackHandler {
 public:
  float clickIntervalTime = 0.2f;  // seconds until the next click, even if the game stands still

  void Press() override;
  void InvokeOnClickAction();
  bool OnBack() override { return _busy; }

 protected:
  void Created() override;

 private:
  Steps Pressed();

  Look<Animator> _animator;
  bool _busy = false;  // its listeners are still to be called
};
