#pragma once

#include "core/widgets/SwitchButton.h"

// Turns the notices on and off that the game sends while it isn't played.
class NoticeButton : public SwitchButton {
 public:
  NoticeButton() : SwitchButton("notice_on") {}

 protected:
  void Turned(bool on) override;
};
