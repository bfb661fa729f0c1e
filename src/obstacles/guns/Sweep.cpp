#include "obstacles/guns/Sweep.h"

#include <algorithm>

#include "board/Level.h"
#include "pieces/BlastLock.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

bool Arm::Reaches(const Jewel& piece) const { return !piece.IsDestroyed && (piece.IsLanded || step == kUp); }

Steps Run(Sweep sweep) {
  constexpr double kFrame = 1.0 / 60, kSlowest = 0.03;
  const BlastLock lock;
  const std::shared_ptr<Level> level = GameManager::current->level;
  std::vector<Arm> arms;
  for (const Cell way : sweep.ways)
    arms.push_back({way, level->GetLeavesSpreadAtLocation(sweep.from.Column, sweep.from.Row)});

  for (int distance = 1;; ++distance) {
    bool isOnBoard = false;
    for (Arm& arm : arms) {
      const Cell cell{sweep.from.Column + distance * arm.step.Column,
                      sweep.from.Row + distance * arm.step.Row};
      if (!level->Has(cell.Column, cell.Row)) continue;
      isOnBoard = true;
      sweep.strike(arm, cell);
    }
    if (!isOnBoard) break;
    co_await Seconds(sweep.pace > 0 ? sweep.pace : std::min(kFrame * (distance - 1), kSlowest));
  }
}

Ref<Jewel> ExposedPiece(Cell cell) {
  const Level& level = *GameManager::current->level;
  if (!level.Has(cell.Column, cell.Row) || level.GetGhostAtLocation(cell.Column, cell.Row)) return nullptr;
  return PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
}

void Blast(Cell cell, int powerup, bool carriesLeaves) {
  GameManager& game = *GameManager::current;
  if (const Ref<Jewel> piece = ExposedPiece(cell)) {
    if (!piece->OrbShooting) piece->OnHit({.is_effect_hit = true, .IsLeavesSpread = carriesLeaves});
  } else if (game.level->Has(cell.Column, cell.Row)) {
    game.OnHit({.column = cell.Column, .row = cell.Row, .powerup = powerup, .IsLeavesSpread = carriesLeaves});
  }
}
