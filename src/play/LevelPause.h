#pragma once

#include "engine/Engine.h"

class GameManager;

// As long as one of these lives, the level waits: nothing new falls in, and no swap counts. A window over the
// board holds one, and so does what is counted up before the player's eyes. With the last one the level goes
// on as if it had never waited: it is won, or out of moves, if that has come about meanwhile.
class LevelPause {
 public:
  LevelPause();
  LevelPause(const LevelPause&) = delete;
  ~LevelPause();

 private:
  Ref<GameManager> _game;
};
