#pragma once

#include "core/widgets/SwitchButton.h"

// Turns the music on and off, here and in the adverts.
class MusicButton : public SwitchButton {
 public:
  MusicButton() : SwitchButton("music_on") {}

 protected:
  void Turned(bool on) override;
};
