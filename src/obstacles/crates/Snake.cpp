#include "obstacles/crates/Snake.h"

#include <fmt/format.h>

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "play/GameManager.h"

namespace {

// Its cells, from the anchor, and the stage at which it lets go of each.
struct Coil {
  Cell cell;
  int freedAt;
};
constexpr Coil kCoils[] = {{{1, 2}, 2}, {{0, 2}, 2}, {{1, 1}, 5}, {{0, 1}, 7}, {{1, 0}, 10}, {{0, 0}, 12}};

// Where the ring lies that each stage takes.
constexpr engine::Vec3 kRings[Snake::kStages] = {{0, 2},       {0.9f, 2},     {1.2f, 1.2f}, {1, 1},
                                                 {0.7f, 1.2f}, {0, 1.2f},     {0.1f, 0.8f}, {1.2f, 0.3f},
                                                 {1.2f, 0},    {0.8f, -0.2f}, {0.3f, 0},    {0, 0}};

}  // namespace

void Snake::SetLevel(int level) {
  HitPoints = kStages - level;
  Object().SetPosition({static_cast<float>(column), static_cast<float>(row), 1});
  std::vector<Cell> cells;
  for (const Coil& coil : kCoils) {
    if (HitPoints < coil.freedAt) cells.push_back({column + coil.cell.Column, row + coil.cell.Row});
  }
  Enter({.cells = cells});
  ShowStage();
}

void Snake::TakeHit(const Hit&) {
  CoolDown(0.5f);
  BreakEffect(++HitPoints);
  if (HitPoints == kStages) return Leave();
  ShowStage();
  for (const Coil& coil : kCoils) {
    const Cell cell{column + coil.cell.Column, row + coil.cell.Row};
    if (coil.freedAt != HitPoints || !FreeCell(cell)) continue;
    OnCellFreed(cell.Column, cell.Row);
    WakeBoard();
  }
}

void Snake::BreakEffect(int breakId) {
  const engine::Vec3 ring = Object().Position() + kRings[breakId - 1];
  GameManager::current->SetIsFly(true, 1.8f);
  Report("Snake", {.from = ring});
  SoundManager::current()->PlayOnAudioSource(HitSound);
  PoolManager::current->ShowEffect("SnakeBreak", ring);
  clips->Play("SnakeHit");
}

void Snake::ShowStage() { picture->picture = fmt::format("obstacles/snake_{:02}", kStages - HitPoints); }

void Snake::OnTouchAni() { clips->Play("SnakeTouch"); }
