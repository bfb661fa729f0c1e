#include "board/LevelData.h"
#include "board/PoolManager.h"
#include "pieces/Jewel.h"

void CellNumber::Report() {
  if (PoolManager::current) PoolManager::current->OnJewelCell(_jewel);
}

void Jewel::Created() { id = ++PoolManager::current->counter; }
void Jewel::Activated() {
  PoolManager::current->OnJewelEnter(*this);
  IsActive = true;
  PowerUp = color == "orb" ? kOrb : kPlain;
}
void Jewel::Deactivated() {
  if (PoolManager::current) PoolManager::current->OnJewelLeave(*this);
  IsActive = false;
}
void Jewel::Update() {}

bool Jewel::IsLocked() const { return false; }
bool Jewel::IsReinforce() const { return false; }
bool Jewel::IsMatchable() const { return false; }
bool Jewel::isBlock() const { return false; }
bool Jewel::IsJewelNoSelet() const { return false; }
