#pragma once

#include "play/GameManager.h"

// The board waits while one of these lives: specials shake before they go off.
class ShakingBomb {
 public:
  explicit ShakingBomb(const Ref<GameManager>& game) : _game(game) { ++_game->shakingBombs; }
  ShakingBomb(const ShakingBomb&) = delete;
  ~ShakingBomb() {
    if (_game) --_game->shakingBombs;
  }

 private:
  Ref<GameManager> _game;
};
