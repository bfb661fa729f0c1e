#include <cmath>
#include <cstdlib>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/ControlKit.h"
#include "engine/Camera.h"
#include "engine/World.h"
#include "hud/Header.h"
#include "obstacles/Rope.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/Configure.h"
#include "tutorial/HintManager.h"

namespace {

Cell Beside(const Jewel& jewel, Actions direction) {
  switch (direction) {
    case Actions::Left:
      return {jewel.column - 1, jewel.row};
    case Actions::Right:
      return {jewel.column + 1, jewel.row};
    case Actions::Up:
      return {jewel.column, jewel.row + 1};
    default:
      return {jewel.column, jewel.row - 1};
  }
}

// Does this rope hang between the two neighbours?
bool Separates(const Rope& rope, const Jewel& a, const Jewel& b) {
  if (a.column == b.column)
    return rope.IsHorizontal && rope.Column == a.column && rope.Row == std::min<int>(a.row, b.row);
  return !rope.IsHorizontal && rope.Row == a.row && rope.Column == std::min<int>(a.column, b.column);
}

// A lesson accepts only the move that it shows.
bool LessonRefuses(GameModes mode, const Ref<Jewel>& target, const Ref<Jewel>& destination) {
  HintManager* lesson = HintManager::current.get();
  return lesson && (mode == GameModes::Hint || !lesson->needWaitGuide) &&
         !lesson->IsMoveValid(target, destination);
}

}  // namespace

void GameManager::OnSwipe(Actions action) {
  if (action > Actions::Down || !IsLanded || !pendingMatches.empty()) return;
  const bool isWon = Header::current && level->IsLevelCompleted();  // without a top bar nothing is asked for
  if (GameMode != GameModes::Hint && (GameMode != GameModes::Play || isWon)) return;

  if (!GameCamera) return;
  const engine::Vec3 pressed = GameCamera->ScreenToWorld(ControlKit::current->TouchPosition);
  selectedJewel = PoolManager::current->GetJewelCanSelect(pressed);
  if (!selectedJewel || selectedJewel->IsJewelNoSelet()) return;

  const Cell cell = Beside(*selectedJewel, action);
  if (level->GetTopReinforceLevel(cell.Column, cell.Row) != 0) return;
  if (const Ref<Jewel> destination = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row))
    SwipeJewels(selectedJewel, destination);
  selectedJewel = nullptr;
}

bool GameManager::CanSelete(int column, int row) const {
  return level->GetTopReinforceLevel(column, row) == 0 && !level->GetBlockAtLocation(column, row) &&
         !level->GetGhostAtLocation(column, row);
}

void GameManager::CleanSelectJewel() {
  PoolManager::current->SelectJewelHide();
  touchJewel = nullptr;
}

void GameManager::SwipeJewels(const Ref<Jewel>& target, const Ref<Jewel>& destination) {
  CleanSelectJewel();
  if (!target || !destination || LessonRefuses(GameMode, target, destination)) return;
  if (!target->IsLanded || !destination->IsLanded || target->IsFeather || destination->IsFeather) return;
  if (!IsMoveValid(target, destination, true)) return;

  ComboCount = 0;
  if (!testMode) HintHandObj->SetActive(false);
  SetIsLanded(false);
  ShowSwapArrow(target, destination->column - target->column, destination->row - target->row);
  allowHint = false;
  LastMoveVertical = target->column != destination->column;
  target->Swipe(destination);
  if (!target->IsSwipe) SetIsLanded(PoolManager::current->AllJewelsLanded());  // the piece has refused
}

// From the piece towards the cell that many steps away.
void GameManager::ShowSwapArrow(const Ref<Jewel>& target, int columns, int rows) {
  const PoolManager::Effect arrow = PoolManager::current->GetPooledChangeJewel();
  const bool neighbor = std::abs(columns) + std::abs(rows) == 1;
  const engine::Vec3 half(0.5f * static_cast<float>(columns), 0.5f * static_cast<float>(rows));
  arrow->SetPosition(target->Object().Position() + (neighbor ? half : engine::Vec3{}));
  arrow->SetRotation(neighbor ? 90.0f * static_cast<float>(rows) : 0);
  arrow->SetActive(true);
}

bool GameManager::IsMoveValid(const Ref<Jewel>& target, const Ref<Jewel>& destination,
                              bool swingRopes) const {
  if (!target || !destination || target->id == destination->id) return false;
  for (const Ref<Jewel>& jewel : {target, destination}) {
    const int column = jewel->column, row = jewel->row;
    if (!jewel->Object().ActiveInScene() || jewel->IsDestroyed || jewel->IsDirt || !jewel->AllowMove ||
        jewel->IsLocked() || IsClouds(column, row) || IsCurtain(column, row) || IsReinforce(column, row))
      return false;
  }
  for (const Ref<Rope>& rope : ropes) {
    if (!rope || !Separates(*rope, *target, *destination)) continue;
    const bool fromBelowOrLeft = target->row < destination->row || target->column < destination->column;
    if (swingRopes) fromBelowOrLeft ? rope->SwingLeft() : rope->SwingRight();
    return false;
  }
  return true;
}

bool GameManager::IsPowerUpManualTriggerMode() const {
  const Ref<Configure> settings = Configure::instance();
  return settings && settings->s5_ab_powerup_trigger != 0;
}

void GameManager::ActivatePowerJewelManual(const Ref<Jewel>& j, const Ref<Jewel>& swapPartner) {
  if (!j || (j->PowerUp != Jewel::kLine && j->PowerUp != Jewel::kBomb)) return;
  j->OnHit({.target = swapPartner,
            .horizontal = LastMoveVertical,
            .IsProcessMatchBomb = level->GetLeavesSpreadAtLocation(j->column, j->row)});
}
