#include "obstacles/crates/Boulder.h"

#include <algorithm>
#include <cstdlib>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "board/Waves.h"
#include "engine/draw/Visual.h"
#include "obstacles/BoardHold.h"
#include "obstacles/Crate.h"
#include "obstacles/walkers/WeederStart.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "pieces/effects/JewelBombForwardShakeControl.h"
#include "play/GameManager.h"

namespace {

constexpr int kReach = 2;  // cells that a bomb machine reaches to each side

void ShakeBoard(const Boulder::Shake& shake) {
  GameManager::current->ShakeByTweenEffect3(shake.time, shake.num, shake.x, shake.y);
}

}  // namespace

void Boulder::BoulderDestroy(int column, int row) {
  if (IsBigWindwill) {
    if (const Ref<Crate> mill = Get<Crate>()) mill->PlayBigWindwillAni("BigWindmill_Boom");
    Start(BigWindwillHit());
  } else if (isBombMachine) {
    Start(BombMachineHit({column, row}));
  } else {
    DestoryThis();
  }
}

void Boulder::DestoryThis() {
  if (const Ref<Block> block = Get<Block>()) {
    // What follows stands there first, or a penguin below would think itself free.
    for (const Cell& cell : block->Cells()) {
      if (!Replacement.empty() && GameManager::current->level->Has(cell.Column, cell.Row))
        GameManager::current->AddItem({.name = Replacement, .position = cell});
    }
    block->FreeCells();
  }
  Object().Destroy();
}

// --- Waves ---

Steps Boulder::BigWindwillHit() {
  const std::vector<Cell> mill = Get<Block>()->Cells();
  GameManager::current->SetIsFly(true, ShowTime + 2);  // the last move may win by the wave
  ShakeBoard(first);
  co_await Seconds(ShowTime);
  ShakeBoard(second);
  const bool spreads = std::ranges::any_of(mill, [](const Cell& cell) {
    return GameManager::current->level->GetLeavesSpreadAtLocation(cell.Column, cell.Row);
  });
  co_await Roll(WaveRings(mill), spreads);
  DestoryThis();
}

Steps Boulder::BombMachineHit(Cell middle) {
  const TurnHold turn;
  GameManager& game = *GameManager::current;
  for (int x = -kReach; x <= kReach; ++x) {
    for (int y = -kReach; y <= kReach; ++y)
      game.AddCellHighlight(middle.Column + x, middle.Row + y, "CellHighlight5");
  }
  ShakeBoard(first);
  co_await Seconds(ShowTime);
  ShakeBoard(second);
  ShowBlast();

  std::vector<std::vector<Cell>> rings = WaveRings({middle});
  rings.resize(std::min<std::size_t>(rings.size(), 2 * kReach + 1));
  for (std::vector<Cell>& ring : rings) {
    std::erase_if(ring, [&](const Cell& cell) {
      return std::abs(cell.Column - middle.Column) > kReach || std::abs(cell.Row - middle.Row) > kReach;
    });
  }
  co_await Roll(std::move(rings), game.level->GetLeavesSpreadAtLocation(middle.Column, middle.Row));

  engine::SetSorting(Object(), engine::SortingLayer::Effect);
  engine::RaiseSorting(Object(), 200);
  Get<Block>()->FreeCells();
  Object().Destroy(0.5);
}

void Boulder::WeederBoudleDestory(Weeder& one, Weeder& other) {
  if (one.isComplete) return;
  one.WindUp();
  other.WindUp();
  Start(one.Get<WeederStart>() ? WeederHit(one, other) : WeederHit(other, one), "WeederHit");
}

// Across the way that they have come: their columns if they stand in a row, or else their rows.
Steps Boulder::WeederHit(Ref<Weeder> head, Ref<Weeder> tail) {
  const BoardHold hold;
  GameManager& game = *GameManager::current;
  const Cell from = head->At(), to = tail->At();
  const bool lies = from.Row != to.Row;
  const auto isOutside = [=](const Cell& cell) {
    return lies ? (cell.Row - from.Row) * (cell.Row - to.Row) > 0
                : (cell.Column - from.Column) * (cell.Column - to.Column) > 0;
  };
  std::vector<std::vector<Cell>> rings = WaveRings({from});
  for (std::vector<Cell>& ring : rings) {
    std::erase_if(ring, isOutside);
    for (const Cell& cell : ring) game.AddCellHighlight(cell.Column, cell.Row, "CellHighlight5");
  }
  std::erase_if(rings, [](const std::vector<Cell>& ring) { return ring.empty(); });
  co_await Seconds(ShowTime);

  for (const Ref<Weeder>& weeder : {head, tail}) {
    weeder->Burst();
    ShowLineBeam(weeder->Object().Position(), lies, "green");
  }
  co_await Roll(std::move(rings), game.level->GetLeavesSpreadAtLocation(from.Column, from.Row), 0.03);
  head->Collect();
  tail->Collect();
}

void Boulder::ShowBlast() const {
  const PoolManager::Effect blast = PoolManager::current->GetPooledGoldExplosionEffect();
  if (!blast) return;
  blast->SetPosition(Object().Position());
  if (const Ref<JewelBombForwardShakeControl> control = blast->Get<JewelBombForwardShakeControl>())
    control->Init("blue");
  blast->SetActive(true);
}

// From ring to ring, `pace` seconds apart. The first one is where it begins.
Steps Boulder::Roll(std::vector<std::vector<Cell>> rings, bool IsLeavesSpread, double pace) {
  const auto isTaken = [this](Cell cell) {  // a machine leaves alone the piece to which something flies
    const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
    const Level& level = *GameManager::current->level;
    return !IsBigWindwill && piece && piece->IsButterflyAttack &&
           !level.GetGhostAtLocation(cell.Column, cell.Row) &&
           !level.GetBlockAtLocation(cell.Column, cell.Row);
  };
  for (std::size_t i = 1; i < rings.size(); ++i) {
    for (const Cell& cell : rings[i]) {
      if (!isTaken(cell)) HitByWave(cell, IsLeavesSpread, "");
    }
    co_await Seconds(pace);
  }
}
