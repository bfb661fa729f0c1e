#include "play/GameManager.h"

// The level begins when its board is there.
Steps GameManager::FistGoIn() {
  co_await Until([this] { return IsLanded; });
  if (GameMode == GameModes::Spawn) ResumePlay();
}
