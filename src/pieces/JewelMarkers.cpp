// Markers that a piece can carry: more moves, or an item that a festival collects.

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "pieces/feedback/TimeBonusControl.h"
#include "pieces/feedback/TimeBonusFlyEffectControl.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

// The marker that counts: there is one, it is seen, and somebody counts moves.
Ref<TimeBonusControl> MarkerOf(const Jewel& jewel) {
  if (!jewel.TimeBonus || !jewel.TimeBonus->ActiveInScene() || !HeaderMoves::current) return nullptr;
  return jewel.TimeBonus->Get<TimeBonusControl>();
}

void AttachMarker(Jewel& jewel, const Look<SceneObject>& marker) {
  if (!marker) return;
  jewel.TimeBonus = marker;
  marker->SetParent(&jewel.Object(), false);
  marker->SetLocalPosition({0.27f, 0.27f});
  marker->SetActive(true);
}

// A level lets only so many items fall. Those that have are collected, or on the board.
void CountFallen(int items) {
  if (const Ref<Configure> settings = Configure::instance()) settings->AddLevelDropNum(items);
}

}  // namespace

void Jewel::AddTimeBonus(int addMove) {
  if (TimeBonus) return;
  if (addMove == 0) addMove = engine::random().board.Range(0, 2) == 0 ? 5 : 3;
  PoolManager& pools = *PoolManager::current;
  AttachMarker(*this, addMove == 3 ? pools.GetTimeBonus3() : pools.GetTimeBonus());
}

void Jewel::AddCollectItem() {
  if (TimeBonus) return;
  AttachMarker(*this, PoolManager::current->AddCollectItem());
  if (!TimeBonus) return;
  CountFallen(1);
  Look<Animator>(TimeBonus->Get<Animator>())->Play("CollectBonusAppear");
}

void Jewel::CheckTimeBonus() {
  if (!TimeBonus) return;
  const Ref<TimeBonusControl> marker = TimeBonus->Get<TimeBonusControl>();
  if (marker && marker->IsAddCollect) CountFallen(-1);
  TimeBonus->SetActive(false);
  TimeBonus = nullptr;
}

void Jewel::CollectMarkedItem() {
  const Ref<TimeBonusControl> marker = MarkerOf(*this);
  if (!marker || !marker->IsAddCollect) return;
  if (const Ref<Configure> settings = Configure::instance()) settings->AddLevelCollectNum(1);
  TimeBonus->SetParent(Object().Parent());
  marker->PlayDisapear();
  TimeBonus = nullptr;
}

void Jewel::RedeemMarker() {
  CollectMarkedItem();
  const Ref<TimeBonusControl> marker = MarkerOf(*this);
  if (!marker || !GameManager::current->IsInPlay()) return;
  HeaderMoves::current->AddMovesByJewel(marker->AddMove);
  SoundManager::current()->PlayTimeBonusSound();
  if (const Look<SceneObject> moves = PoolManager::current->GetTimeBonusFly()) {
    moves->SetPosition(Object().Position());
    moves->SetActive(true);
    Look<TimeBonusFlyEffectControl>(moves->Get<TimeBonusFlyEffectControl>())->FlyToTitle(marker->AddMove);
  }
  TimeBonus->SetActive(false);
  TimeBonus = nullptr;
}
