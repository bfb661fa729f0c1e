#include "obstacles/BoardHold.h"

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Scenes.h"
#include "play/GameManager.h"

BoardHold::BoardHold() : _game(GameManager::current) {
  ++_game->holds;
  _game->SetIsLanded(false);
}

BoardHold::~BoardHold() {
  if (!_game) return;
  --_game->holds;
  if (_game->IsLeaving() || !_game->IsActive() || engine::scenes().Unloading() || engine::world().Quitting())
    return;
  engine::Guarded("BoardHold", "CheckProcessMatch", [this] { _game->CheckProcessMatch(); });
}

TurnHold::TurnHold() : _game(GameManager::current) { ++_game->turnHolds; }

TurnHold::~TurnHold() {
  if (_game) --_game->turnHolds;
}

Steps BoardSettles() {
  const TurnHold hold;
  co_await NextFrame();  // the move is counted before its match has stirred the board
  co_await Until([] { return GameManager::current->IsLanded && GameManager::current->AllowMove; });
}
