#include <utility>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/Block.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/ghosts/Ghost.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

int ScoreOfSpecial(int powerUp) { return powerUp == Jewel::kOrb ? 100 : 20 * powerUp + 20; }

// Daily tasks count what the player makes.
void CountTask(int powerUp) {
  const Ref<GameData> player = GameData::instance();
  if (player && powerUp >= Jewel::kLine && powerUp <= Jewel::kOrb) player->AddTasksNumList(5 + powerUp, 1);
}

}  // namespace

// --- Is the board at rest ---

void GameManager::SetIsLanded(bool landed) {
  if (holds > 0) landed = false;
  if (landed && !IsLanded) landedFrame = engine::clock().Frame();
  lastFalseTime = landed ? -1 : engine::clock().Now();  // whatever sets off, matches or is hit starts it anew
  IsLanded = landed;
}

// Steps may look before the last piece lands, and so see it in the next frame only.
bool GameManager::HasSettled() const { return IsLanded && engine::clock().Frame() >= landedFrame + 2; }

// It lasts until the last of all flights has ended.
void GameManager::SetIsFly(bool flies, float seconds) {
  const double now = engine::clock().Now();
  if (flies && (lastIsFlyTime <= 0 || now + seconds > lastIsFlyTime + curIsFlyTime)) {
    lastIsFlyTime = now;
    curIsFlyTime = seconds;
  }
  IsFly = flies;
}

// The player may be moving already: only a match stirs the board again.
Steps GameManager::EndFlight() {
  if (level->FindBestMatch().length() > 0) CheckProcessMatch();
  co_await NextFrame();
  if (CanTriggerAutoMatch()) EndTurn();
}

void GameManager::EndTurn() {
  if (!NotNeedWait()) return;
  AddBananaOnce = true;
  CheckNoMoreMoves();
}

bool GameManager::NotNeedWait() const {
  return IsLanded && shakingBombs == 0 && GameMode == GameModes::Play && !IsFly && IsButterflyFly == 0 &&
         !IsRocketGunHit;
}

bool GameManager::CanTriggerAutoMatch() const {
  return !isSpecialEffectPlaying && shakingBombs == 0 && !IsEffectBombTime && !isProcessingMatch &&
         pendingMatches.empty();
}

void GameManager::OnJewelMove() { SetIsLanded(false); }

void GameManager::OnJewelLand(const Ref<Jewel>&) {
  if (GameMode == GameModes::Spawn && !GameRunning) return;  // a deal takes back what would match
  if (IsLanded || !CanTriggerAutoMatch() || DropLocationsCanDrop()) return;
  if (!PoolManager::current || !PoolManager::current->AllJewelsLanded()) return;
  ++ComboCount;
  ProcessMatch(level->FindBestMatch());
}

void GameManager::CheckProcessMatch() {
  if (level && CanTriggerAutoMatch()) ProcessMatch(level->FindBestMatch());
}

Steps GameManager::WaitCheckProcessMatch() {
  co_await Seconds(0.6);
  SetIsLanded(false);
  CheckProcessMatch();
}

// Looks for the next match once every piece has landed.
Steps GameManager::WaitCheckProcessMatch2() {
  co_await Seconds(0.1);
  co_await Until([] { return !PoolManager::current || PoolManager::current->AllJewelsLanded(); });
  CheckProcessMatch();
}

// --- The queue: at most one match a frame ---

// An empty match goes through it, too: its end wakes resting pieces and closes the turn.
void GameManager::ProcessMatch(const Match& match) {
  pendingMatches.push_back(match);
  if (!isProcessingMatch) Start(ProcessMatchQueue(), "ProcessMatchQueue");
}

Steps GameManager::ProcessMatchQueue() {
  isProcessingMatch = true;
  engine::Log::Debug("[MatchQueue] Start, Count = {}", pendingMatches.size());
  while (!pendingMatches.empty()) {
    const Match match = std::move(pendingMatches.front());
    pendingMatches.pop_front();
    if (shakingBombs > 0 && FindBomb(match)) continue;  // it is looked for anew when the shaking is over
    if (testMode || (!IsJeweactiveSelf(match) && (match.length() < 4 || IsJeweAllowMove(match)))) {
      engine::Guarded("GameManager", "ProcessMatchQueue", [&] { JewelProcessMatch(match); });
    } else if (!IsJeweactiveSelf(match)) {
      co_await ProcessMatchWait2(match);
    }
    co_await NextFrame();
    if (pendingMatches.empty()) QueueWhatIsLeft();
  }
  OnMatchQueueFinished();
}

// The last piece may have landed while the queue was busy, and nobody looked.
void GameManager::QueueWhatIsLeft() {
  if (!PoolManager::current->AllJewelsLanded()) return;
  const Match left = level->FindBestMatch();
  if (left.length() > 0) pendingMatches.push_back(left);
}

void GameManager::OnMatchQueueFinished() {
  allowHint = true;
  SetIsLanded(PoolManager::current->AllJewelsLanded());
  EndTurn();
  isProcessingMatch = false;
  engine::Log::Debug("[MatchQueue] Finished");
}

bool GameManager::IsJewelMovable(const Ref<Jewel>& jewel) const {
  return jewel->IsLanded && !jewel->IsButterflyAttack && !jewel->IsDestroyed && !jewel->IsSwipe;
}

bool GameManager::IsJeweAllowMove(const Match& match) const {
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (!jewel || !IsJewelMovable(jewel)) return true;
  }
  return false;
}

bool GameManager::IsJeweactiveSelf(const Match& match) const {
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (!jewel || !jewel->Object().ActiveSelf()) return true;
  }
  return false;
}

// --- One match ---

void GameManager::JewelProcessMatch(Match match) {
  SetIsLanded(false);
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (jewel && level->GetLeavesSpreadAtLocation(jewel->column, jewel->row)) match.IsLeavesSpread = true;
  }
  if (const Ref<Jewel> bomb = FindBomb(match)) {
    Start(ProcessMatchWait(match, bomb), "ProcessMatchWait");
    return;
  }
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (!jewel) continue;
    jewel->hitCoolDown = 0;  // that was against the blow which took its cover, not against a match
    if (match.powerUp > 0 && jewel->id == match.powerUpId && GameMode != GameModes::LevelCleared) {
      MakeSpecial(match, jewel);
    } else {
      jewel->OnHit(
          {.IsLeavesSpread = match.IsLeavesSpread, .IsProcessMatchBomb = jewel->PowerUp == Jewel::kBomb});
    }
  }
  const Match next = level->FindBestMatch();
  if (next.length() > 0) ProcessMatch(next);
}

// The piece becomes the special that the match earns. One that is a special already goes off first.
void GameManager::MakeSpecial(const Match& match, const Ref<Jewel>& jewel) {
  LastSilverVertical = !LastSilverVertical;
  const int column = jewel->column, row = jewel->row;
  const engine::Vec3 place = jewel->Object().Position();
  const bool wasSpecial = jewel->IsLineOrBomb();
  if (wasSpecial) FireBeforeRemaking(match, jewel);
  ScoreSpecial(match.powerUp, place);
  OnHit({.jewel = jewel,
         .column = column,
         .row = row,
         .neighbors = true,
         .IsLeavesSpread = match.IsLeavesSpread,
         .IsSetPowerUp = wasSpecial ? 0 : match.powerUp});
}

// It comes back as the new special. Where a click fires specials, it just goes with the others.
void GameManager::FireBeforeRemaking(const Match& match, const Ref<Jewel>& special) {
  JewelHit hit{.IsLeavesSpread = match.IsLeavesSpread,
               .IsProcessMatchBomb = level->GetLeavesSpreadAtLocation(special->column, special->row)};
  if (IsPowerUpManualTriggerMode()) {
    special->SetPowerUp({.powerup = Jewel::kPlain});
  } else {
    hit.powerup = match.powerUp;
    hit.dontDestory = true;
    hit.horizontal = LastMoveVertical;
  }
  special->OnHit(hit);
}

void GameManager::ScoreSpecial(int powerUp, engine::Vec3 place) {
  if (HeaderScore::current)
    HeaderScore::current->AddScore({.addition = ScoreOfSpecial(powerUp), .location = place});
}

// --- One cell ---

void GameManager::OnHit(const CellHit& hit) {
  if (!IsLanded) SetIsLanded(false);
  const int column = hit.column, row = hit.row;
  if (hit.IsLeavesSpread && !level->CanLeavesSpreadAtLocation(column, row))
    AddItem({.name = "LeavesSpread", .position = {column, row}});

  const Ref<Leaves> leaves = level->GetLeavesAtLocation(column, row);
  if (leaves && !level->GetBlockAtLocation(column, row) && !level->IsCellLocked(column, row))
    leaves->OnHit(hit.jewel, hit.powerup, hit.is_effect_hit);

  HitLoosePiece(hit, column, row);
  HitBlock(hit, column, row, false);
  if (hit.neighbors && !hit.is_effect_hit) HitNeighbors(hit);
  if (const Ref<Ghost> ghost = level->GetGhostAtLocation(column, row)) ghost->OnHit(hit.powerup);
  PoolManager::current->RefreshDirts();

  if (hit.IsSetPowerUp > 0 && hit.jewel) {
    hit.jewel->IsButterflyAttack = false;
    hit.jewel->Object().SetActive(true);
    hit.jewel->SetPowerUp({.powerup = hit.IsSetPowerUp, .horizontal = LastMoveVertical});
    CountTask(hit.IsSetPowerUp);
  }
  CheckNoMoreMoves();
  CheckProcessMatch();
}

void GameManager::HitBlock(const CellHit& hit, int column, int row, bool neighborHit) {
  if (IsCurtain(column, row) || (neighborHit && IsWindowBland(column, row))) return;
  if (const Ref<Block> block = level->GetBlockAtLocation(column, row))
    block->OnHit({.jewel = hit.jewel,
                  .neighborHit = neighborHit,
                  .powerup = hit.powerup,
                  .column = column,
                  .row = row,
                  .color2 = hit.color2});
}

// Dirt and shelled pieces are also hit through their cell.
void GameManager::HitLoosePiece(const CellHit& hit, int column, int row) {
  const Ref<Jewel> piece = level->GetJewel(column, row);
  if (piece && (piece->IsDirt || (piece->IsLilipad && !piece->IsLocked())))
    piece->OnHit({.target = hit.jewel});
}

void GameManager::HitNeighbors(const CellHit& hit) {
  const int column = hit.column, row = hit.row;
  for (const Cell cell : {Cell{column - 1, row}, {column + 1, row}, {column, row - 1}, {column, row + 1}})
    HitBlock(hit, cell.Column, cell.Row, true);

  const Cell around[] = {{column - 1, row}, {column + 1, row}, {column, row + 1}, {column, row - 1}};
  for (const bool dirt : {true, false}) {
    for (const Cell cell : around) {
      const Ref<Jewel> piece = level->GetJewel(cell.Column, cell.Row);
      if (piece && piece->IsDirt == dirt && level->GetTopReinforceLevel(cell.Column, cell.Row) == 0)
        HitLoosePiece(hit, cell.Column, cell.Row);
    }
  }
  for (const Cell cell : around) {
    const Ref<Ghost> ghost = level->GetGhostAtLocation(cell.Column, cell.Row);
    if (ghost && ghost->neighbors) ghost->OnHit(hit.powerup);
  }
}
