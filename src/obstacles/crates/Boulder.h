#pragma once

#include <string>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

class Weeder;

// Takes over the end of a large obstacle: it frees the cells at once, or a wave rolls over the board first.
class Boulder : public Component {
 public:
  bool IsBigWindwill = false;  // the wave goes over the whole board,
  bool isBombMachine = false;  // or two cells far
  std::string Replacement;     // an item for each of its cells, if it goes without a wave

  // The board shakes, waits for a moment, and shakes again with the wave.
  struct Shake {
    float time;
    int num;
    float x, y;
  };
  Shake first{1.5f, 20, 0.2f, 0.2f}, second{1, 50, 0.5f, 0.5f};
  float ShowTime = 2;

  void BoulderDestroy(int column, int row);
  void WeederBoudleDestory(Weeder& one, Weeder& other);  // they have met; once for a pair

 private:
  void DestoryThis();
  Steps BigWindwillHit();
  Steps BombMachineHit(Cell middle);
  Steps WeederHit(Ref<Weeder> head, Ref<Weeder> tail);
  Steps Roll(std::vector<std::vector<Cell>> rings, bool IsLeavesSpread, double pace = 0.1);
  void ShowBlast() const;
};
