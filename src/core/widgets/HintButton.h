#pragma once

#include "core/widgets/SwitchButton.h"

// Turns the hints on and off that a level gives to a player who waits.
class HintButton : public SwitchButton {
 public:
  HintButton() : SwitchButton("hint_on") {}

 protected:
  void Turned(bool on) override;
};
