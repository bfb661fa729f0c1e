#include "pieces/CellNumber.h"

#include "board/PoolManager.h"

void CellNumber::Report() {
  if (PoolManager::current) PoolManager::current->OnJewelCell(_jewel);
}
