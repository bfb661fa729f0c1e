#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/Rope.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/Configure.h"

// Plain jewels enter where the top row is free.
void GameManager::DropJewels() {
  PoolManager& pool = *PoolManager::current;
  if (!level || !GameRunning || !AllowMove || !pool.JewelLockIds.empty()) return;
  bool dropped = false;
  const int top = level->Rows - 1;
  for (int column = 0; column < level->Columns; ++column) {
    if (!level->IsCellEmpty(column, top)) continue;
    const int code = level->getLevelMapItemAtLocation(column, top);
    if (code >= 100 && code < 10000) continue;
    const Ref<Jewel> jewel = pool.GetPooledJewel(pool.GetRandomColor({}, level->JewelTypes, true));
    if (!jewel) continue;
    jewel->column = column;
    jewel->row = top;
    jewel->Object().SetPosition(engine::Vec3(static_cast<float>(column), static_cast<float>(top + 1)));
    jewel->Object().SetActive(true);
    DecayUpdate(jewel);
    SetIsLanded(false);
    dropped = true;
  }
  if (dropped && !_refillCheck) _refillCheck = Start(WaitCheckProcessMatch2(), "WaitCheckProcessMatch2");
}

// A piece that enters behind a falling one keeps to its pace.
void GameManager::DecayUpdate(const Ref<Jewel>& pooledJewel) const {
  const Ref<Configure> settings = Configure::instance();
  if (!settings) return;
  const int column = pooledJewel->column;
  for (int row = pooledJewel->row - 1; row > 0; --row) {
    const Ref<Jewel> below = level->GetJewel(column, row);
    if (below && !below->IsLanded) {
      pooledJewel->SetGravityInit(
          std::min(settings->drop_gravity, settings->gravity_decay * below->GetGravity()));
      pooledJewel->IsDecay = true;
      return;
    }
    if (level->GetBlockAtLocation(column, row)) return;
  }
}

bool GameManager::DropLocationsCanDrop() const {
  return std::any_of(level->DropLocations.begin(), level->DropLocations.end(),
                     [&](const DropLocation& entry) { return level->IsCellEmpty(entry.column, entry.row); });
}

bool GameManager::IsDropperExists(int column, int row) const {
  const auto stands = [&](const auto& entry) { return entry.column == column && entry.row == row; };
  return std::any_of(level->DropperLocations.begin(), level->DropperLocations.end(), stands) ||
         std::any_of(level->DropLocations.begin(), level->DropLocations.end(), stands);
}

bool GameManager::IsRopeExists(int column, int row, bool horizontal) const {
  return std::any_of(ropes.begin(), ropes.end(), [&](const Ref<Rope>& rope) {
    return rope && rope->Column == column && rope->Row == row && rope->IsHorizontal == horizontal;
  });
}
