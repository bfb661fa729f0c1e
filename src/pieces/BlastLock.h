#pragma once

#include "board/PoolManager.h"

// Holds the board while a special goes off: nothing falls, lands or is refilled. It lives inside the steps of
// the blast, so that these give the board back however they end.
class BlastLock {
 public:
  BlastLock() : BlastLock(0) {}  // for an obstacle's shot: no piece has that id
  explicit BlastLock(int jewelId) : _number(PoolManager::current->JewelLockIds.Add(jewelId)) {}
  BlastLock(const BlastLock&) = delete;
  ~BlastLock() {
    if (PoolManager::current) PoolManager::current->JewelLockIds.Return(_number);
  }

 private:
  int _number;
};
