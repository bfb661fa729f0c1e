#include "board/LevelData.h"
#include "board/PoolManager.h"
#include "pieces/Jewel.h"

bool Jewel::IsLocked() const { return false; }
bool Jewel::IsReinforce() const { return false; }
bool Jewel::IsMatchable() const { return false; }
bool Jewel::isBlock() const { return false; }
bool Jewel::IsJewelNoSelet() const { return false; }
void CellNumber::Report() {
  if (_jewel.IsActive && PoolManager::current) PoolManager::current->OnJewelCell(_jewel);
}
