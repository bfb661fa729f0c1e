#include "obstacles/covers/NoteCover.h"

#include "board/CellCodes.h"
#include "board/Level.h"
#include "obstacles/Block.h"
#include "play/GameManager.h"

void NoteCover(const Block& block, int code, int first, int last) {
  Level& level = *GameManager::current->level;
  level.setTopMapCodeAtLocation(code, block.column, block.row);
  const int made = level.getLevelMapCodeAtLocation(block.column, block.row);
  if (made >= first && made <= last) level.setLevelMapCodeAtLocation(cell::kOpen, block.column, block.row);
}
