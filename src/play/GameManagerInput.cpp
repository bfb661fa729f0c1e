#include <cmath>
#include <cstdlib>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/ControlKit.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animator.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "obstacles/Block.h"
#include "obstacles/BoardHold.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/Rope.h"
#include "pieces/Jewel.h"
#include "pieces/LaserControl.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "tutorial/guide/HintManager.h"

namespace {

Cell NeighbourOf(const Jewel& jewel, Actions direction) {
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

bool AreNeighbors(Cell a, Cell b) { return std::abs(a.Column - b.Column) + std::abs(a.Row - b.Row) == 1; }

// The rope that hangs between two neighbours, if there is one.
Ref<Rope> RopeBetween(const std::vector<Ref<Rope>>& ropes, Cell a, Cell b) {
  const Cell first{std::min(a.Column, b.Column), std::min(a.Row, b.Row)};
  const auto found = std::ranges::find_if(ropes, [&](const Ref<Rope>& rope) {
    return rope && rope->IsHorizontal == (a.Column == b.Column) && Cell{rope->Column, rope->Row} == first;
  });
  return found == ropes.end() ? nullptr : *found;
}

void Swing(Rope& rope, Cell from, Cell to) {
  from.Row < to.Row || from.Column < to.Column ? rope.SwingLeft() : rope.SwingRight();
}

// A lesson accepts only the move that it shows.
bool LessonRefuses(GameModes mode, const Ref<Jewel>& target, const Ref<Jewel>& destination) {
  HintManager* lesson = HintManager::current.get();
  return lesson && (mode == GameModes::Hint || !lesson->needWaitGuide) &&
         !lesson->IsMoveValid(target, destination);
}

}  // namespace

// --- Gestures ---

void GameManager::OnSwipe(Actions action) {
  if (action == Actions::Escape || !TakesGestures()) return;
  if (GameMode == GameModes::Play && PopupManager::Instance()->Covers(ControlKit::current->TouchPosition))
    return;
  const engine::Vec3 pressed = GameCamera->ScreenToWorld(ControlKit::current->TouchPosition);
  selectedJewel = PoolManager::current->GetJewelCanSelect(pressed);
  if (selectedJewel && selectedJewel->IsJewelNoSelet()) {
    selectedJewel = nullptr;
    return;
  }
  const Cell cell = Cell::Around(pressed);
  if ((action == Actions::Touch || action == Actions::Tap) && UseHammer(cell)) return;
  if (action == Actions::Touch) return OnTouch(cell);
  const bool isClick = action == Actions::Tap || action == Actions::DoubleTap;
  const bool isArmed = gameHeader && !gameHeader->ActiveBooster.empty();
  if (isClick && !isArmed && touchJewel && selectedJewel &&
      AreNeighbors(touchJewel->OwnCell(), selectedJewel->OwnCell())) {
    HintHandShowBoo = false;
    return SwipeJewels(touchJewel, selectedJewel);
  }
  if (!selectedJewel || level->GetTopReinforceLevelBool(selectedJewel->column, selectedJewel->row)) return;
  if (UseBooster()) return;
  if (action <= Actions::Down) return OnDrag(action);
  const Ref<HintManager> lesson = HintManager::current;
  if (lesson && lesson->LetsTap(selectedJewel->OwnCell())) return FireByClick();
  if (GameMode == GameModes::Hint || (lesson && !lesson->needWaitGuide)) return;
  if (action == Actions::Tap && selectedJewel->PowerUp == Jewel::kLaser) {
    if (Header::current) Header::current->ShowLaserWin();
    selectedJewel->ShowLaser(true);
    return LaserControl::Open(selectedJewel);
  }
  FireByClick();
}

bool GameManager::TakesGestures() const {
  if (gameHeader && gameHeader->TargetObj && gameHeader->TargetObj->ActiveInScene()) return false;
  if (HeaderMoves::current && HeaderMoves::current->GetMovesLeft() < 1) return false;
  if (!HasSettled() || !pendingMatches.empty() || !GameCamera) return false;
  const bool isWon = Header::current && level->IsLevelCompleted();  // without a top bar nothing is asked for
  return GameMode == GameModes::Hint || (GameMode == GameModes::Play && !isEntering && !isWon);
}

// The hammer strikes whatever stands on a cell.
bool GameManager::UseHammer(Cell cell) {
  if (!gameHeader || gameHeader->ActiveBooster != "Lightening" || GameMode == GameModes::Hint) return false;
  const auto [column, row] = cell;
  if (!level->Has(column, row)) return false;
  if (!level->GetBlockAtLocation(column, row) && !level->GetGhostAtLocation(column, row) &&
      !level->GetJewel(column, row) && !level->GetLeavesAtLocation(column, row))
    return false;
  BeginCombination();
  processBooster(column, row, "Lightening");
  EndBooster();
  return true;
}

// In a lesson a booster is used where the lesson shows it.
bool GameManager::UseBooster() {
  if (!gameHeader || gameHeader->ActiveBooster.empty()) return false;
  const std::string booster = gameHeader->ActiveBooster;
  if (GameMode == GameModes::Hint) {
    const Cell cell = selectedJewel->OwnCell();
    if (booster == "Lightening" && cell != Cell{3, 2}) return true;
    if (booster == "SilverBooster" && cell != Cell{4, 6}) return false;
    if (booster == "GoldBooster" && cell != Cell{2, 4}) return false;
  }
  processBooster(selectedJewel, booster);
  EndBooster();
  return true;
}

// A double click is one click: it sets off no special that it has made or freed.
void GameManager::EndBooster() {
  EndHint();
  ControlKit::current->EndGesture();
  selectedJewel = touchJewel = nullptr;
  if (HintManager::current) HintManager::current->ShowNextOk();
}

// A touch marks a piece. With one marked already, a touch beside it moves that piece or waits for the
// release.
void GameManager::OnTouch(Cell cell) {
  const bool besideMarked = touchJewel && AreNeighbors(touchJewel->OwnCell(), cell);
  if (besideMarked && !selectedJewel && CanSelete(cell.Column, cell.Row) && IsFreeCell(cell)) {
    HintHandShowBoo = false;
    SwipeJewelsPos(touchJewel, {.column = cell.Column, .row = cell.Row});
  } else if (besideMarked && selectedJewel) {
    return;
  } else {
    // One that is held has no marker, and must not take the next click beside it.
    touchJewel =
        selectedJewel && CanSelete(selectedJewel->column, selectedJewel->row) ? selectedJewel : nullptr;
    MarkTouched();
  }
  if (const Ref<Block> block = level->GetBlockAtLocation(cell.Column, cell.Row)) block->OnTouchAni();
  if (const Ref<Ghost> ghost = level->GetGhostAtLocation(cell.Column, cell.Row)) ghost->OnTouchAni();
}

void GameManager::MarkTouched() {
  if (GameMode == GameModes::Hint) return;
  if (!touchJewel) return PoolManager::current->SelectJewelHide();
  const PoolManager::Effect marker = PoolManager::current->GetPooledSelectJewel();
  marker->SetPosition(touchJewel->OwnCell().Middle());
  marker->SetActive(true);
  if (const Ref<engine::Animator> shine = marker->GetInChildren<engine::Animator>()) shine->Play("Selected");
  touchJewel->OnTouch();
}

void GameManager::OnDrag(Actions direction) {
  const Cell cell = NeighbourOf(*selectedJewel, direction);
  if (level->GetTopReinforceLevel(cell.Column, cell.Row) != 0) return;
  const Ref<Jewel> destination = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
  if (!destination && !IsFreeCell(cell)) return;
  HintHandShowBoo = false;
  if (destination) {
    SwipeJewels(selectedJewel, destination);
  } else {
    SwipeJewelsPos(selectedJewel, {.column = cell.Column, .row = cell.Row});
  }
  selectedJewel = nullptr;
}

void GameManager::FireByClick() {
  if (!IsPowerUpManualTriggerMode() || selectedJewel->IsLocked()) return;
  if (!selectedJewel->isCanHint) return;  // it is still being made, and would only cost a move
  if (!selectedJewel->IsLineOrBomb()) return;
  FireAlone(selectedJewel);
  CleanSelectJewel();
  selectedJewel = nullptr;
}

// A move like any other.
void GameManager::FireAlone(Ref<Jewel> special) {
  EndHint();
  BeginCombination();
  OnValidSwipe();
  ActivatePowerJewelManual(special, nullptr);
}

// What a tap sets off is counted anew, as with a swap.
void GameManager::BeginCombination() {
  ComboCount = 0;
  PoolManager::current->ComboHitCounter = 0;
}

bool GameManager::IsFreeCell(Cell cell) const {
  const int code = level->getLevelMapCodeAtLocation2(cell.Column, cell.Row);
  return code == cell::kOpen || code == cell::kBare;
}

bool GameManager::CanSelete(int column, int row) const {
  return level->GetTopReinforceLevel(column, row) == 0 && !level->GetBlockAtLocation(column, row) &&
         !level->GetGhostAtLocation(column, row);
}

void GameManager::CleanSelectJewel() {
  PoolManager::current->SelectJewelHide();
  touchJewel = nullptr;
}

void GameManager::SwipeJewels(Ref<Jewel> target, Ref<Jewel> destination) {
  CleanSelectJewel();
  if (!target || !destination || LessonRefuses(GameMode, target, destination)) return;
  if (isEntering && GameMode != GameModes::Hint) return;  // boosters are on their way to their pieces
  if (!target->IsLanded || !destination->IsLanded || target->IsFeather || destination->IsFeather) return;
  if (!IsMoveValid(target, destination, true)) return;

  ComboCount = 0;
  EndHint();
  SetIsLanded(false);
  ShowSwapArrow(target, destination->column - target->column, destination->row - target->row);
  allowHint = false;
  LastMoveVertical = target->column != destination->column;
  target->Swipe(destination);
  if (!target->IsSwipe) SetIsLanded(PoolManager::current->AllJewelsLanded());  // the piece has refused
}

void GameManager::SwipeJewelsPos(Ref<Jewel> target, const DropLocation& destination) {
  CleanSelectJewel();
  const HintManager* lesson = HintManager::current.get();
  if (!target || GameMode == GameModes::Hint || (lesson && !lesson->needWaitGuide)) return;
  if (!target->IsLanded || target->IsLocked()) return;
  const Cell from = target->OwnCell(), to{destination.column, destination.row};
  if (const Ref<Rope> rope = RopeBetween(ropes, from, to)) return Swing(*rope, from, to);
  ComboCount = 0;
  EndHint();
  ShowSwapArrow(target, destination.column - target->column, destination.row - target->row);
  allowHint = false;
  LastMoveVertical = target->column != destination.column;
  target->SwipeOne(destination, false);
  if (target->IsSwipe) SetIsLanded(false);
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
  const Ref<Rope> rope = RopeBetween(ropes, target->OwnCell(), destination->OwnCell());
  if (rope && swingRopes) Swing(*rope, target->OwnCell(), destination->OwnCell());
  return !rope;
}

bool GameManager::IsPowerUpManualTriggerMode() const {
  const Ref<Configure> settings = Configure::instance();
  return settings && settings->s5_ab_powerup_trigger != 0;
}

void GameManager::ActivatePowerJewelManual(const Ref<Jewel>& j, const Ref<Jewel>& swapPartner) {
  if (!j || !j->IsLineOrBomb()) return;
  j->OnHit({.target = swapPartner,
            .horizontal = LastMoveVertical,
            .IsProcessMatchBomb = level->GetLeavesSpreadAtLocation(j->column, j->row)});
  if (j && !j->IsDestroyed) OnJewelLand(j);  // it has ignored the hit, and the move is over
}

// --- A move counts ---

// What acts after a move waits until the board has settled, also when a click has moved nothing yet.
void GameManager::OnValidSwipe() {
  SetIsLanded(false);
  CleanShowHint();
  if (HeaderMovesObj && HeaderMovesObj->ActiveInScene() && HeaderMoves::current)
    HeaderMoves::current->OnMove(false);
  Start(_OnValidSwipe(), "_OnValidSwipe");
}

// One crocodile swallows the piece in its cell, and a penguin that has lain bare from the start goes.
Steps GameManager::_OnValidSwipe() {
  const TurnHold hold;
  co_await Until([this] { return IsLanded; });
  for (int column = 0; column < level->Columns; ++column) {
    for (int row = 0; row < level->Rows; ++row) CheckPenguin(column, row);
  }
  std::vector<Ref<Chrocodile>> hungry;
  for (const Ref<Chrocodile>& chrocodile : chrocodiles) {
    if (chrocodile && chrocodile->HasJewel()) hungry.push_back(chrocodile);
  }
  if (!hungry.empty()) hungry[engine::random().board.Range(0, static_cast<int>(hungry.size()))]->OnMove();
}
