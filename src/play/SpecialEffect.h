#pragma once

#include "play/GameManager.h"

// Holds back the search for matches while it lives, inside the steps of a special's blast.
class SpecialEffect {
 public:
  SpecialEffect() : _game(GameManager::current) {
    if (_game) _game->StartSpecialEffect();
  }
  SpecialEffect(const SpecialEffect&) = delete;
  ~SpecialEffect() {
    if (_game) _game->EndSpecialEffect();
  }

 private:
  Ref<GameManager> _game;
};
