/*
 * Answers by walking through all the pools in _pieces, with no index by cell. Only active pieces
 * count, and the remaining members give fixed answers.
 */
#include "board/PoolManager.h"
#include "pieces/Jewel.h"
#include "pieces/JewelScore.h"

// If two active pieces share a cell, the one from the earlier pool wins. Covers are not
// considered.
Ref<Jewel> PoolManager::GetJewelAtCoordination(int column, int row) const {
  for (const std::vector<Ref<Jewel>>& pieces : _pieces) {
    for (const Ref<Jewel>& jewel : pieces) {
      if (jewel && jewel->IsActive && jewel->column == column && jewel->row == row) return jewel;
    }
  }
  return nullptr;
}
Ref<Jewel> PoolManager::GetJewelAtLocation(int x, int y) const { return GetJewelAtCoordination(x, y); }
Ref<Jewel> PoolManager::GetJewelAtPosition(engine::Vec3) const { return {}; }
Ref<Jewel> PoolManager::GetJewelCanSelect(engine::Vec3) const { return {}; }
std::array<Ref<Jewel>, 8> PoolManager::GetNeighborJewels(int, int) const { return {}; }
Ref<Jewel> PoolManager::GetJewelLaser() const { return {}; }
int PoolManager::GetActiveDirtCount() const { return 0; }
int PoolManager::GetActiveLilipadCount() const { return 0; }
int PoolManager::GetActiveFruitCount() const { return 0; }
int PoolManager::GetActiveCollectCount() const { return 0; }
// One active piece that has not landed is enough for false; a board without active pieces counts
// as landed.
bool PoolManager::AllJewelsLanded() const {
  for (const std::vector<Ref<Jewel>>& pieces : _pieces) {
    for (const Ref<Jewel>& jewel : pieces) {
      if (jewel && jewel->IsActive && !jewel->IsJewelLanded()) return false;
    }
  }
  return true;
}
// Answers false whatever the column holds, so waiting for true would not end.
bool PoolManager::IsCellLanded(int, int) const { return false; }
bool PoolManager::IsColumnLanded(int) const { return false; }
void PoolManager::RefreshDirts() {}
