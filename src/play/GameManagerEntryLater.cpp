#include "play/GameManager.h"

// The board is there at once, and empty.
Steps GameManager::Spawn(bool, bool) {
  GameRunning = allowHint = AllowMove = true;
  SetIsLanded(false);
  GameMode = GameModes::Play;
  co_return;
}
Steps GameManager::FistGoIn() { co_return; }
