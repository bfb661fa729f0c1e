#pragma once

#include "engine/Engine.h"

// The map's button of the win streak.
class WinBuffBtnControl : public Component {
 public:
  void PlayAction();  // one win more
};
