#include "play/LevelPause.h"

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Scenes.h"
#include "play/GameManager.h"

// A level that is decided is never taken up again.
LevelPause::LevelPause() : _game(GameManager::current) {
  if (_game && !_game->BeginPause()) _game = nullptr;
}

LevelPause::~LevelPause() {
  if (!_game || _game->IsLeaving() || engine::scenes().Unloading() || engine::world().Quitting()) return;
  engine::Guarded("LevelPause", "EndPause", [this] { _game->EndPause(); });
}
