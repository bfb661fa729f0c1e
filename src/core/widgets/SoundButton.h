#pragma once

#include "core/widgets/SwitchButton.h"

// Turns all sounds but the music on and off.
class SoundButton : public SwitchButton {
 public:
  SoundButton() : SwitchButton("sound_on") {}

 protected:
  void Turned(bool on) override;
};
