#include "obstacles/fire/Fire.h"

#include <utility>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BoardHold.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

struct Fires {
  LastMoves spread, putOut;
  int startedMove = -1;  // that in which no fire has taken its step yet
};

Fires& AllFires() { return GameManager::current->level->State<Fires>(); }

// A blaze takes lines and bombs, too, but keeps to open cells.
bool FeedsBlaze(const Jewel& piece) {
  return CanBurn(piece) &&
         GameManager::current->level->getLevelMapItemAtLocation(piece.column, piece.row) == cell::kOpen;
}

}  // namespace

void Fire::Started() {
  Crate::Started();
  ShowHeat();
}

void Fire::OnCellFreed(int _column, int _row) {
  Fires& fires = AllFires();
  if (fires.startedMove >= 0) fires.putOut[flame] = fires.startedMove;
  Crate::OnCellFreed(_column, _row);
}

void Fire::OnMove(MoveStep& step) {
  if (!GameManager::current->CanFireMove(column, row)) return;
  step.fireMoved = true;
  Start(MoveSpread(step.serial), "MoveSpread");
}

Steps Fire::MoveSpread(int move) {
  Fires& fires = AllFires();
  fires.startedMove = move;
  co_await BoardSettles();
  if (IsLeaving()) co_return;
  fires.startedMove = -1;
  if (++counter >= SpreadDelay) {
    counter = 0;
    if (fires.putOut[flame] != move && fires.spread[flame] != move && Spread()) fires.spread[flame] = move;
  }
  ShowHeat();
}

bool Fire::Spread() {
  GameManager& game = *GameManager::current;
  if (flame == Flame::Blaze) {
    if (game.level->getNeighbors(column, row, false).length() == 0) return false;
    Start(BlazeSpread(), "BlazeSpread");
    return true;
  }
  if (SpreadFrom({column, row}, flame) == 0) return false;
  SoundManager::current()->PlayCreateFireSound(flame == Flame::Inferno ? 1 : 0);
  if (flame == Flame::Fire && std::exchange(game.UpdateOnceFire, false)) game.CheckNoMoreMoves();
  return true;
}

// It looks at one neighbour after the other, and goes on from each cell that has caught fire.
Steps Fire::BlazeSpread() {
  constexpr int kPasses = 4;
  const GameManager& game = *GameManager::current;
  std::vector<Cell> around = game.level->GetNeighborCells(column, row, false);
  bool isHeard = false;
  for (int pass = 0; pass < kPasses; ++pass) {
    for (std::size_t i = 0; i < around.size() && game.IsInPlay(); ++i) {
      const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(around[i].Column, around[i].Row);
      if (piece && FeedsBlaze(*piece)) {
        around = game.level->GetNeighborCells(piece->column, piece->row, false);
        Ignite(*piece, flame);
        if (!std::exchange(isHeard, true)) SoundManager::current()->PlayCreateFireSound(1);
      }
      co_await Seconds(0.1);
    }
  }
}

// Each flickers at a pace of its own, and wildly before it spreads.
void Fire::ShowHeat() {
  const float heat = counter == SpreadDelay - 1 ? 2.5f : 1;
  TouchAni->SetSpeed(heat * engine::random().show.Range(0.85f, 1.15f));
}
