#include "pieces/Jewel.h"

#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Butterfly.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Parrot.h"
#include "obstacles/riders/Pumpkin.h"
#include "obstacles/riders/SilverCoin.h"
#include "obstacles/riders/Snowman.h"
#include "obstacles/throwers/Feather.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

template <class T>
void FindRider(const SceneObject& object, Ref<T>& rider, bool& rides) {
  rider = object.Get<T>();
  rides = static_cast<bool>(rider);
}

// A line that is fired by a click is drawn smaller.
engine::Vec3 LineScale(const Look<SceneObject>& line) {
  return Configure::instance()->s5_ab_powerup_trigger != 0 ? engine::Vec3(0.7f, 0.7f, 1) : line->LocalScale();
}

}  // namespace

// --- A piece's lives: the pools make it once, and it comes to the board again and again ---

void Jewel::Created() {
  if (PoolManager::current) id = ++PoolManager::current->counter;
  defaultSize = Object().LocalScale();
  startVelocity = Configure::instance()->drop_speed;
  startGravity = {0, Configure::instance()->drop_gravity};
  if (HorizontalSilver) hSilverPowerUpLocalScale = LineScale(HorizontalSilver);
  if (VerticalSilver) vSilverPowerUpLocalScale = LineScale(VerticalSilver);

  FindRider(Object(), BombPref, IsBomb);
  FindRider(Object(), ButterflyPref, IsButterfly);
  FindRider(Object(), SnowmanPref, IsSnowman);
  FindRider(Object(), FossilPref, IsFossil);
  FindRider(Object(), FeatherPref, IsFeather);
  FindRider(Object(), ParrotPref, IsParrot);
  FindRider(Object(), silverCoin, IsSilverCoin);
  FindRider(Object(), PumpkinPref, IsPumpkin);
}

void Jewel::Activated() {
  if (PoolManager::current) PoolManager::current->OnJewelEnter(*this);
  IsActive = true;
  PowerUp = Object().tag == "orb" ? kOrb : kPlain;
  AllowMove = isCanHint = true;
  IsLanded = IsBouncing = IsSwipe = IsDestroyed = IsMerger = IsButterflyAttack = is_double_click = false;

  velocity_initial = startVelocity;
  velocity = startVelocity * Configure::instance()->GetSetupSpeed();
  gravity = startGravity;
  downTime = 0;
  IsDecay = false;

  for (const Look<SceneObject>* art : {&Gold, &HorizontalSilver, &VerticalSilver}) (*art)->SetActive(false);
  SetJewelPicVisiable(PowerUp == kPlain);
  Object().SetLocalScale(1);
  if (LilipadFlashAni) Start(LilipadFlashAniRandom(), "LilipadFlashAniRandom");
  Start(JewelShineRoutine(), "JewelShineRoutine");
}

void Jewel::Deactivated() {
  PoolManager* pools = PoolManager::current.get();
  if (pools) pools->OnJewelLeave(*this);
  IsActive = IsMerger = IsButterflyAttack = false;
  if (!pools || engine::scenes().Unloading() || engine::world().Quitting()) return;

  pools->JewelLockIds.Remove(id);
  CheckTimeBonus();
  GiveBackLights();
  JewelShineObj->SetActive(false);
  if (GameManager::current && GameManager::current->touchJewel == this)
    GameManager::current->CleanSelectJewel();
  // The board may rest now. A piece that the pools have just made was never a part of it.
  if (column >= 0 && GameManager::current) GameManager::current->OnJewelLand(*this);
}

void Jewel::SetJewelPicVisiable(bool visible) { JewelPic->Object().SetActive(visible); }

// --- What may be done with it ---

bool Jewel::IsLocked() const { return GameManager::current->level->IsCellLocked(column, row); }

bool Jewel::IsReinforce() const { return GameManager::current->level->GetTopReinforceLevelBool(column, row); }

bool Jewel::IsMatchable() const {
  return !IsFruit && !IsDirt && !IsLilipad && !GameManager::current->IsClouds(column, row);
}

bool Jewel::isBlock() const {
  return IsLilipad || IsLilipadHard || IsButterfly || IsSnowman || IsSilverCoin || IsPumpkin || IsFossil;
}

bool Jewel::IsJewelNoSelet() const { return IsButterflyAttack || IsDestroyed || IsSwipe || !AllowMove; }
