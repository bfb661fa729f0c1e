#pragma once

#include <memory>

#include "engine/Engine.h"

class Level;

enum class GameModes {
  Init,
  Spawn,
  Hint,
  Play,
  Paused,
  TimeUp,
  OutOfMoves,
  MissionFailed,
  LevelCleared,
  WaitLaserJewel,
  Quit,
  ShowTime,
};

// Controls the level that is being played.
class GameManager : public Component {
 public:
  static inline Current<GameManager> current;  // none outside a level

  GameModes GameMode = GameModes::Init;
  int ComboCount = 0;  // cascades of the current move
  std::shared_ptr<Level> level;

  void ShakeByTweenEffect(float duration, int num);
};
