#pragma once

#include "engine/Engine.h"

// Speaks with the network that sends adverts, and asks for the player's consent to them.
class AdService : public Component {
 public:
  static inline Current<AdService> current;  // none before adverts have been started on a map

  bool IsGDPRObtained() const;
  void ResetGDPR();  // asks again
  void GM_SetBannerSucceedTime();
};
