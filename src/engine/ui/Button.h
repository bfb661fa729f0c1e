#pragma once

#include "engine/base/Listeners.h"
#include "engine/draw/Visual.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

// Calls its listeners when the player clicks it. Under a finger its picture gives way a little, unless that
// is the whole screen's. A press counts only if it began while the button answered: whoever touched a resting
// one did not mean what it has become.
class Button : public Surrounding, public ClickHandler {
 public:
  bool interactable = true;
  bool flips = false;  // a second click takes the first one back, so a double click is one
  bool costs = false;  // it spends something: likewise, and even a slow one elsewhere doesn't reach it
  bool quiet = false;  // it often has no answer, and then isn't heard: only its listeners make sounds
  Listeners<> onClick;

  bool IsPressed() const { return _pressed; }

  virtual void Press();  // as if it had been clicked

  // It says something else from now on. Who taps on hasn't read that, and isn't heard before a pause.
  void AskAnew();

  void OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override { _pressed = false; }
  void OnClick() override;
  void Enter(DrawScope& scope) const override;

 protected:
  void CallListeners();

 private:
  bool _pressed = false;
  bool _counts = false;  // the touch that is, or has just been, on it
  double _readAt = 0;    // if nobody taps on until then
};

}  // namespace engine
