#include "board/Waves.h"

#include "board/Grid.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/Block.h"
#include "obstacles/ghosts/Ghost.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

std::vector<std::vector<Cell>> WaveRings(const std::vector<Cell>& from) {
  constexpr int kReach = 16;
  const Level& level = *GameManager::current->level;
  Grid<bool> reached(level.Columns, level.Rows);
  std::vector<std::vector<Cell>> rings = {from};
  for (const Cell cell : from) reached.Set(cell.Column, cell.Row, true);
  for (int distance = 1; distance <= kReach; ++distance) {
    std::vector<Cell> ring;
    for (const Cell cell : rings.back()) {
      for (const Cell next : {Cell{cell.Column - 1, cell.Row},
                              {cell.Column + 1, cell.Row},
                              {cell.Column, cell.Row + 1},
                              {cell.Column, cell.Row - 1}}) {
        if (reached.Get(next.Column, next.Row, true)) continue;
        reached.Set(next.Column, next.Row, true);
        ring.push_back(next);
      }
    }
    if (ring.empty()) break;
    rings.push_back(std::move(ring));
  }
  return rings;
}

void HitByWave(Cell cell, bool IsLeavesSpread, const std::string& color2) {
  const Level& level = *GameManager::current->level;
  if (const Ref<Ghost> ghost = level.GetGhostAtLocation(cell.Column, cell.Row)) {
    ghost->OnHit(Hit::kLine);
  } else if (const Ref<Block> block = level.GetBlockAtLocation(cell.Column, cell.Row)) {
    block->OnHit({.neighborHit = true, .powerup = Hit::kLine, .DirectDestruction = true, .color2 = color2});
  } else if (const Ref<Jewel> jewel = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row)) {
    jewel->OnHit({.is_effect_hit = true, .IsLeavesSpread = IsLeavesSpread});
  }
}
