// How lines, bombs and lasers go off. All that they reach is hit in turn, so blasts chain.

#include <array>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "obstacles/Block.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"

namespace {

constexpr int kFastLevel = 7;  // lines sweep faster there

// One of the two ways of a line.
struct Lane {
  Cell step;
  std::string_view side;
  bool carriesLeaves;
  bool isStopped = false;
};

std::array<Lane, 2> LanesOf(const Jewel& line, bool carriesLeaves) {
  if (line.Horizontal) return {{{{-1, 0}, "left", carriesLeaves}, {{1, 0}, "right", carriesLeaves}}};
  return {{{{0, -1}, "down", carriesLeaves}, {{0, 1}, "up", carriesLeaves}}};
}

std::string ColorOf(const Ref<Jewel>& jewel) { return jewel ? jewel->color : ""; }

// Who stands in the way of a blast. A ghost shields its piece.
Ref<Jewel> Target(const Level& level, Cell cell) {
  return level.GetGhostAtLocation(cell.Column, cell.Row)
             ? nullptr
             : PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
}

void SweepPiece(Jewel& line, Lane& lane, const Ref<Jewel>& piece, bool leavesStay, bool usePos) {
  const bool isSeen = piece->IsLanded || lane.side == "up";  // what falls onto the line meets it
  if (piece->IsDestroyed || !isSeen) return;
  if (piece->IsLilipadHard && !piece->IsReinforce()) {
    lane.isStopped = true;
    Configure::instance()->CheckLilipadHardStopEffect(piece, lane.side, true);
  }
  lane.carriesLeaves = !piece->IsLocked() && !piece->IsLilipad && (lane.carriesLeaves || leavesStay);
  if (piece->OrbShooting) return;
  piece->OnHit({.target = line,
                .is_effect_hit = true,
                .usePos = usePos,
                .IsLeavesSpread = lane.carriesLeaves,
                .PlaySound = false});
}

void Sweep(Jewel& line, Lane& lane, Cell cell, const JewelHit& hit, const std::string& color2) {
  const Level& level = *GameManager::current->level;
  if (lane.isStopped || !level.Has(cell.Column, cell.Row)) return;
  const bool leavesStay = level.GetLeavesSpreadAtLocationOne(cell.Column, cell.Row);
  if (const Ref<Jewel> piece = Target(level, cell)) {
    SweepPiece(line, lane, piece, leavesStay, hit.usePos);
    return;
  }
  lane.carriesLeaves = lane.carriesLeaves && leavesStay;
  GameManager::current->OnHit({.jewel = line,
                               .column = cell.Column,
                               .row = cell.Row,
                               .powerup = Hit::kLine,
                               .IsLeavesSpread = lane.carriesLeaves,
                               .color2 = color2});
}

void ShowExplosion(const Jewel& jewel) {
  ShowBombBlast(jewel.Object().Position(), jewel.Object().tag, jewel.PowerUp == Jewel::kBigBomb);
}

}  // namespace

Steps Jewel::BlastLine(JewelHit hit, bool IsGameOnHit) {
  HorizontalSilver->SetActive(false);
  VerticalSilver->SetActive(false);
  SoundManager::current()->PlaySilverExplosionSound();
  AddSilverBeams(Object().Position(), Horizontal, true);
  GameManager::current->AddCellHighlights(column, row, Horizontal);
  if (IsGameOnHit)
    GameManager::current->OnHit({.jewel = this,
                                 .column = column,
                                 .row = row,
                                 .neighbors = true,
                                 .powerup = Hit::kLine,
                                 .is_effect_hit = hit.is_effect_hit});

  const std::string color2 = ColorOf(hit.target);
  const Cell centre{column, row};
  const int reach = GameManager::current->level->Columns;
  const double pace = IsRoadLevel(kFastLevel) ? 0 : 0.03;
  std::array<Lane, 2> lanes = LanesOf(*this, hit.IsLeavesSpread);
  for (int distance = 1; distance < reach; ++distance) {
    if (distance == 4) GameManager::current->ShakeByTweenEffect3(0.35f, 40, 0.05f, 0.1f);
    for (Lane& lane : lanes) {
      const Cell cell{centre.Column + distance * lane.step.Column, centre.Row + distance * lane.step.Row};
      Sweep(*this, lane, cell, hit, color2);
    }
    co_await Seconds(distance <= 2 ? 0 : pace);
  }
  PowerUp = kPlain;
  co_await Seconds(0.2);
}

// A bomb clears 5 x 5 cells, a big one 7 x 7.
Steps Jewel::BlastArea(JewelHit hit, bool IsGameOnHit) {
  const bool isBig = PowerUp == kBigBomb;
  const Cell centre{column, row};
  const std::shared_ptr<Level> level = GameManager::current->level;
  if (isBig) {
    GameManager::current->CellHighlightEffect2(column, row);
  } else {
    GameManager::current->CellHighlightEffect(column, row);
  }
  SoundManager::current()->PlayBombExplosionSound();
  ShowExplosion(*this);
  if (IsGameOnHit)
    GameManager::current->OnHit({.jewel = this,
                                 .column = column,
                                 .row = row,
                                 .powerup = Hit::kBomb,
                                 .is_effect_hit = hit.is_effect_hit});

  const std::string color2 = ColorOf(hit.target);
  const bool carriesLeaves =
      hit.IsLeavesSpread || level->GetLeavesSpreadAtLocationBomb(centre.Column, centre.Row, isBig);
  for (const Cell cell : level->GetNeighborCellsBomb(centre.Column, centre.Row, isBig)) {
    Ref<Jewel> piece = Target(*level, cell);
    if (!piece) {
      GameManager::current->OnHit({.jewel = this,
                                   .column = cell.Column,
                                   .row = cell.Row,
                                   .powerup = Hit::kBomb,
                                   .IsLeavesSpread = carriesLeaves,
                                   .color2 = color2});
      if (!isBig) co_await NextFrame();
      continue;
    }
    if (!isBig && piece->PowerUp == kBomb) co_await NextFrame();  // bombs go off one after the other
    if (piece->OrbShooting) continue;
    if (piece->IsDestroyed && level->GetLeavesColorAtLocation(cell.Column, cell.Row)) {
      GameManager::current->OnHit({.jewel = this,
                                   .column = cell.Column,
                                   .row = cell.Row,
                                   .powerup = Hit::kBomb,
                                   .is_effect_hit = true});
    } else {
      piece->OnHit(
          {.target = this, .is_effect_hit = true, .powerup = Hit::kBomb, .IsLeavesSpread = carriesLeaves});
    }
  }
  AddShatterEffect();
  if (carriesLeaves) BringLeaves();
  co_await Seconds(0.25);
}

Steps Jewel::BlastLaser() {
  SoundManager::current()->PlayLaserExplosionSound();
  ShowExplosion(*this);
  co_await Seconds(0.1);
  const Level& level = *GameManager::current->level;
  for (const Cell cell : level.GetNeighborCells(column, row, true)) {
    if (const Ref<Jewel> piece = Target(level, cell)) {
      piece->OnHit({.target = this});
    } else {
      GameManager::current->OnHit(
          {.jewel = this, .column = cell.Column, .row = cell.Row, .powerup = Hit::kBomb});
    }
  }
}
