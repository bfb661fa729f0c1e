#include "obstacles/walkers/Walker.h"

#include "board/Level.h"
#include "obstacles/BoardHold.h"
#include "play/GameManager.h"

void Walker::Strike(const Hit&) {
  Jolt(TouchName, HitSound);
  if (!CanStep()) return;
  ++moveCount;
  if (!_walk) _walk = Start(Recovery(), "Recovery");
}

Steps Walker::Recovery() {
  co_await BoardSettles();
  co_await EndOfFrame();  // all who wait set off together
  const BoardHold hold;
  busing = true;
  while (moveCount > 0 && CanStep()) {
    --moveCount;
    co_await MoveNext();
  }
  moveCount = 0;
  busing = false;
}

void Walker::Occupy(Cell cell) {
  constexpr int kTaken = 54;
  SetLocation(cell.Column, cell.Row);
  Enter({});
  GameManager::current->level->setLevelMapCodeAtLocation(kTaken, cell.Column, cell.Row);
}

void Walker::Vacate(Cell cell) {
  if (!FreeCell(cell)) return;
  OnCellFreed(cell.Column, cell.Row);
  WakeBoard();
}
