#pragma once

#include "engine/Engine.h"

// Thanks the player for having brought the game up to date.
class VersionUpdateGift : public Component {
 public:
  void GetGift();
};
