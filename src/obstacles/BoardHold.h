#pragma once

#include "engine/Engine.h"

class GameManager;

// As long as one of these lives, the board doesn't count as landed: pieces fall and match, but the player,
// the steps after a move and the end of the level wait. It stands in steps, so it lets go however they end.
class BoardHold {
 public:
  BoardHold();
  BoardHold(const BoardHold&) = delete;
  ~BoardHold();

 private:
  Ref<GameManager> _game;
};

// As long as one of these lives, the last move may still win: something is on its way that can meet an
// objective. The player doesn't wait for it, but the end of the level does.
class TurnHold {
 public:
  TurnHold();
  TurnHold(const TurnHold&) = delete;
  ~TurnHold();

 private:
  Ref<GameManager> _game;
};

// For the steps that follow a move: until its matches are over, and nothing holds the board.
Steps BoardSettles();
