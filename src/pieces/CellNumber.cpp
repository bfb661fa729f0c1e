#include "pieces/CellNumber.h"

#include "board/PoolManager.h"
#include "pieces/Jewel.h"

void CellNumber::Report() {
  if (_jewel.IsActive && PoolManager::current) PoolManager::current->OnJewelCell(_jewel);
}
