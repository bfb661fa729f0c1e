#include "obstacles/ghosts/Crawler.h"

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

bool IsWeb(const Level& level, Cell cell) {
  return level.getLevelMapItemAtLocation(cell.Column, cell.Row) == cell::kWeb;
}

bool HasFoothold(const Level& level, Cell cell) {
  const Ref<Jewel> piece = level.GetJewel(cell.Column, cell.Row);
  return piece && !piece->IsDirt && !piece->IsDestroyed && !piece->IsSwipe &&
         (!piece->IsLocked() || IsWeb(level, cell)) && !level.GetGhostAtLocation(cell.Column, cell.Row);
}

// Many spiders would soon hold every piece, and nobody could move any more.
bool IsHalfWebbed(const Level& level) {
  int free = 0, webbed = 0;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (!level.GetJewel(column, row)) continue;
      ++(IsWeb(level, {column, row}) ? webbed : free);
    }
  }
  return webbed >= free;
}

}  // namespace

void Crawler::OnHit(int powerup) {
  IsButterflyAttack = false;
  if (!WouldTake(powerup) || !TakeTurnToBeHit()) return;  // a harmless hit is no shelter from the next one
  if (HitPoints > 1) return Hurt("FireHitSound");
  SoundManager::current()->PlayBombExplosionSound();
  Explode("FireHitSound");
}

void Crawler::OnMove(MoveStep&) {
  if (CanSetOff() && !IsPinned()) Start(MoveAround(), "MoveAround");
}

Steps Crawler::MoveAround() {
  isMoving = true;
  co_await WaitForCalm();
  if (const std::optional<Cell> destination = GetDestination2()) {
    lastPosition = {column, row};
    Occupy(*destination);
    OnLeft(lastPosition);
    co_await Glide();
  }
  isMoving = false;
}

// An open cell is twice as likely as a web.
std::optional<Cell> Crawler::GetDestination2() const {
  const Level& level = *GameManager::current->level;
  std::vector<Cell> onward, any;
  for (const Cell cell : {Cell{column + 1, row}, {column - 1, row}, {column, row + 1}, {column, row - 1}}) {
    if (!HasFoothold(level, cell)) continue;
    any.push_back(cell);
    if (cell != lastPosition && !level.GetTeleporterAtLocation(cell.Column, cell.Row))
      onward.insert(onward.end(), IsWeb(level, cell) ? 1 : 2, cell);
  }
  const std::vector<Cell>& ways = onward.empty() ? any : onward;
  if (ways.empty()) return std::nullopt;
  return ways[engine::random().board.Range(0, static_cast<int>(ways.size()))];
}

bool Spider::IsPinned() const {
  return GameManager::current->IsClouds(column, row) || GameManager::current->IsReinforce(column, row);
}

void Spider::OnLeft(Cell cell) {
  GameManager& game = *GameManager::current;
  const Level& level = *game.level;
  const auto [x, y] = cell;
  if (MoveLeave.empty() || level.IsCellLocked(x, y) || level.GetTeleporterAtLocation(x, y)) return;
  if (level.BlockMap.Get(x, y) || !level.GetJewel(x, y)) return;  // there is nothing to hold
  if (IsHalfWebbed(level)) return;
  game.AddItem({.name = MoveLeave, .position = cell});
  SoundManager::current()->PlayOnAudioSource(WebCreateSound);
}
