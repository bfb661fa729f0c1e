#pragma once

#include "engine/Engine.h"

class LocalizationText;

// Announces an advert between two levels and counts down to it. Who opened the window shows the advert.
class ShowAds : public Component {
 public:
  Ref<LocalizationText> TimeText;

  void SetText();     // begins to count
  void ShowIVideo();  // the player would rather see it now
  void CloseWin();    // what waited for the window goes on

 private:
  Steps CountDown();
};
