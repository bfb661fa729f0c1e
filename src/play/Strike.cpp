#include "play/Strike.h"

#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/Block.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/riders/FlyColor.h"
#include "pieces/Jewel.h"

std::string Strike::Color() const {
  const Ref<FlyColor> own = flyer ? flyer->Get<FlyColor>() : nullptr;
  return own ? own->color : "";
}

JewelHit Strike::HitOn(const Jewel& piece) const {
  JewelHit hit{.is_effect_hit = !IsBanana && BirdColor != "BirdYellow",
               .powerup = Hit::kLine,
               .IsLeavesSpread = IsLeavesSpread};
  if (!piece.WouldTake(hit)) hit.is_effect_hit = true;
  return hit;
}

bool WouldFeelStrike(const Level& level, Cell cell, const std::string& color) {
  const auto [column, row] = cell;
  if (level.IsUnrivaled(column, row)) return false;
  if (const Ref<Ghost> ghost = level.GetGhostAtLocation(column, row)) return ghost->WouldTake(Hit::kLine);
  if (const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(column, row))
    return piece->WouldTake({.is_effect_hit = true, .powerup = Hit::kLine});
  const Ref<Block> block = level.GetBlockAtLocation(column, row);
  return block && block->WouldTake({.powerup = Hit::kLine, .column = column, .row = row, .color2 = color});
}
