#pragma once

#include "play/GameManager.h"

// Puts the level into a mode, whatever would have led there. In the game only the controller can.
struct AnyMode {
  static void Set(GameModes mode) { GameManager::current->_mode = mode; }
};
