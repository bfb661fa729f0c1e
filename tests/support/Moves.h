#pragma once

#include "support/Board.h"

// A move is counted, as if the player had made one that changes nothing.
inline void BeginMove(Board& board) {
  ++board.Game().UseStepNum;
  board.Game().CheckMoveInfluenceForObstacle();
}

// And all that follows it is over.
inline void PassMoves(Board& board, int moves) {
  for (int move = 0; move < moves; ++move) {
    BeginMove(board);
    board.world.Run(3);
    board.Run();
  }
}
