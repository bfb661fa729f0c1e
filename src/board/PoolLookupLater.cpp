#include "board/PoolManager.h"
#include "pieces/Jewel.h"
#include "pieces/JewelScore.h"

Ref<Jewel> PoolManager::GetJewelAtCoordination(int, int) const { return {}; }
Ref<Jewel> PoolManager::GetJewelAtLocation(int, int) const { return {}; }
Ref<Jewel> PoolManager::GetJewelAtPosition(engine::Vec3) const { return {}; }
Ref<Jewel> PoolManager::GetJewelCanSelect(engine::Vec3) const { return {}; }
std::array<Ref<Jewel>, 8> PoolManager::GetNeighborJewels(int, int) const { return {}; }
Ref<Jewel> PoolManager::GetJewelLaser() const { return {}; }
int PoolManager::GetActiveDirtCount() const { return 0; }
int PoolManager::GetActiveLilipadCount() const { return 0; }
int PoolManager::GetActiveFruitCount() const { return 0; }
int PoolManager::GetActiveCollectCount() const { return 0; }
bool PoolManager::AllJewelsLanded() const { return false; }
bool PoolManager::IsCellLanded(int, int) const { return false; }
bool PoolManager::IsColumnLanded(int) const { return false; }
void PoolManager::RefreshDirts() {}
