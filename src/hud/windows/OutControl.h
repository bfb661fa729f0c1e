#pragma once

#include "core/windows/BackCloses.h"

// Asks whether the player wants to leave the game. The back key says no.
class OutControl : public BackCloses {
 public:
  void QuitGame();
};
