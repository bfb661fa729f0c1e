#include "obstacles/ghosts/Ghost.h"

#include <algorithm>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "obstacles/BoardHold.h"
#include "obstacles/ObstacleCollect.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

// --- Hits ---

void Ghost::SetHitPoints(int points) {
  HitPoints = points;
  if (!Bodies.empty())
    HighLightObj->picture = Bodies[std::clamp(points, 1, static_cast<int>(Bodies.size())) - 1];
}

void Ghost::OnTouchAni() {
  if (!isMoving && !isDestroyed) anim->Play("Touch");
}

bool Ghost::TakeTurnToBeHit() {
  constexpr double kCoolDown = 0.4;
  const double now = engine::clock().Now();
  if (isDestroyed || now - LastHitTime < kCoolDown - engine::Clock::kTolerance) return false;
  LastHitTime = now;
  return true;
}

void Ghost::Hurt(std::string_view sound) {
  SetHitPoints(HitPoints - 1);
  anim->Play("Hit");
  ShowChips(debris, Object().Position());
  SoundManager::current()->PlayOnAudioSource(sound);
}

void Ghost::Explode(std::string_view sound) {
  isDestroyed = true;
  StopAll();
  engine::Tween::KillAll(Object());
  Level& level = *GameManager::current->level;
  if (level.GetGhostAtLocation(column, row) == this) level.SetGhostLocation({}, column, row);
  if (const Ref<ObstacleCollect> collect = Get<ObstacleCollect>()) collect->Collect();

  ShowWreck(debris, Object().Position(), 1);
  SoundManager::current()->PlayOnAudioSource(sound);
  anim->Play("Gone");
  Object().Destroy(anim->Length("Gone"));
  WakeBoard();
}

// --- Ways ---

std::optional<Cell> Ghost::GetDestination() const {
  const Level& level = *GameManager::current->level;
  std::vector<Cell> cells;
  for (int x = 1; x < level.Columns - 1; ++x) {
    for (int y = 0; y < level.Rows - 1; ++y) {
      if (x != column && y != row && level.GetJewel(x, y) && !level.IsCellLocked(x, y))
        cells.push_back({x, y});
    }
  }
  if (cells.empty()) return std::nullopt;
  return cells[engine::random().board.Range(0, static_cast<int>(cells.size()))];
}

bool Ghost::CanSetOff() const { return GameManager::current->IsInPlay() && !isDestroyed && !isMoving; }

Steps Ghost::WaitForCalm() {
  do {
    co_await BoardSettles();
  } while (GameManager::current->IsButterflyFly != 0);
}

void Ghost::Occupy(Cell cell) {
  Level& level = *GameManager::current->level;
  level.SetGhostLocation(this, cell.Column, cell.Row);
  level.SetGhostLocation({}, column, row);
  SetLocation(cell.Column, cell.Row);
}

Steps Ghost::Glide() {
  anim->Play("Walk");
  const engine::Vec3 place(static_cast<float>(column), static_cast<float>(row), 0.5f);
  const engine::Tween way = engine::Tween::Move(Object(), place, 1 / moveSpeed).Ease(engine::Ease::InOutQuad);
  co_await EndOfFrame();  // the others set off, too, while the board still rests
  WakeBoard();
  co_await way;
  anim->Play("Idle");
}

void Ghost::WakeBoard() {
  GameManager::current->SetIsLanded(false);
  GameManager::current->CheckProcessMatch();
}
