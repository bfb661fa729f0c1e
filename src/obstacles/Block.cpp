#include "obstacles/Block.h"

#include <algorithm>

#include "board/CellCodes.h"
#include "board/Covers.h"
#include "board/Level.h"
#include "engine/World.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/crates/Boulder.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// The blow that opened a cover doesn't reach what was below it. Only a roof tile gives no such shelter.
void Protect(const Level& level, Cell cell) {
  if (const Ref<Jewel> jewel = level.GetJewel(cell.Column, cell.Row)) jewel->SetHitCoolDown();
  if (const Ref<Block> block = level.GetBlockAtLocation(cell.Column, cell.Row)) block->SetHitCoolDown();
}

}  // namespace

// --- Hits ---

void Block::OnHit(const Hit& hit) {
  if (_closed) return;
  if (engine::clock().Now() >= _coolUntil - engine::Clock::kTolerance) return TakeHit(hit);
  if (const Ref<Crate> crate = Get<Crate>()) crate->IsButterflyAttack = false;  // the next flyer may come
}

void Block::CoolDown(float seconds) { _coolUntil = engine::clock().Now() + seconds; }

// --- Onto the board ---

void Block::SetLocation(int _column, int _row) {
  column = _column;
  row = _row;
}

void Block::Enter(Footprint cells) {
  footprint = std::move(cells);
  Level& level = *GameManager::current->level;
  for (const Cell& cell : Cells()) {
    if (footprint.plane == Plane::Block) level.SetBlockLocation(this, cell.Column, cell.Row);
    if (footprint.plane == Plane::Cover) level.SetBlockMapTopLocation(this, cell.Column, cell.Row);
  }
}

std::vector<Cell> Block::Cells() const {
  if (!footprint.cells.empty()) return footprint.cells;
  std::vector<Cell> cells;
  for (int y = 0; y < footprint.height; ++y) {
    for (int x = 0; x < footprint.width; ++x) cells.push_back({column + x, row + y});
  }
  return cells;
}

// --- Off the board ---

void Block::Leave(Exit exit) {
  if (_left) return;
  _left = _closed = true;
  const bool freed = exit.way != Exit::Way::Boulder && FreeAll();
  const Ref<ObstacleCollect> collect = Get<ObstacleCollect>();
  if (exit.way == Exit::Way::Fly && (!collect || !collect->Counts())) exit = Exit::Now();
  if (collect) collect->Collect({.FlySelf = exit.way == Exit::Way::Fly});
  if (freed) WakeBoard();
  Go(exit);
}

void Block::FreeCells() {
  if (FreeAll()) WakeBoard();
}

bool Block::FreeAll() {
  std::vector<Cell> freed = Cells();
  std::erase_if(freed, [&](const Cell& cell) { return !FreeCell(cell); });
  for (const Cell& cell : freed) OnCellFreed(cell.Column, cell.Row);
  return !freed.empty();
}

bool Block::FreeCell(Cell cell) {
  if (!GameManager::current) return false;
  Level& level = *GameManager::current->level;
  if (footprint.plane == Plane::Block && level.BlockMap.Get(cell.Column, cell.Row) == this) {
    level.SetBlockLocation({}, cell.Column, cell.Row);
    level.setLevelMapCodeAtLocation(cell::kOpen, cell.Column, cell.Row);
    return true;
  }
  if (footprint.plane == Plane::Cover && level.BlockMapTop.Get(cell.Column, cell.Row) == this) {
    level.SetBlockMapTopLocation({}, cell.Column, cell.Row);
    const int code = level.GetTopReinforceLevel(cell.Column, cell.Row);
    level.setTopMapCodeAtLocation(cover::IsCurtain(code) ? cover::kCurtain : cover::kNone, cell.Column,
                                  cell.Row);
    if (code != cover::kTile) Protect(level, cell);
    return true;
  }
  return false;
}

void Block::WakeBoard() {
  GameManager::current->SetIsLanded(false);
  GameManager::current->CheckProcessMatch();
}

void Block::OnCellFreed(int _column, int _row) { GameManager::current->CheckPenguin(_column, _row); }

void Block::Go(const Exit& exit) {
  const Ref<Animator> animator = Get<Animator>();
  switch (exit.way) {
    case Exit::Way::Now:
      return Object().Destroy();
    case Exit::Way::After:
      return Object().Destroy(exit.seconds);
    case Exit::Way::Clip:  // by time, not by the clip's end: something may hide it meanwhile
      if (!animator || !animator->Has(exit.clip)) return Object().Destroy();
      animator->Play(exit.clip);
      return Object().Destroy(animator->Length(exit.clip));
    case Exit::Way::Boulder:
      return Get<Boulder>()->BoulderDestroy(column, row);
    case Exit::Way::Fly:  // the counter removes it
      return;
  }
}

void Block::Report(std::string_view objective, const Counted& what) {
  ReportCleared(Object(), objective, what);
}
