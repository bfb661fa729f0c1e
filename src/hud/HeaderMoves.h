#pragma once

#include "engine/Engine.h"

// The moves that are left. None on levels that count seconds.
class HeaderMoves : public Component {
 public:
  static inline Current<HeaderMoves> current;

  int MoveCount = 0;
  Ref<SceneObject> MovesNumber;  // the text: shots start there at the end of a level

  int GetMovesLeft() const { return MoveCount; }
  void SetMoves(int newMoves, int addMoves, bool WithAction);  // with the action it adds, without it sets
  void AddMovesByJewel(int addMoves);
  void OnMove(bool showEffect);  // the player has made a move: obstacles take theirs
};
