#pragma once

#include <algorithm>
#include <vector>

// The special pieces whose blast is under way. While there is one, nothing falls, lands or is refilled.
class JewelLocks {
 public:
  bool empty() const { return _locks.empty(); }
  bool Has(int jewelId) const {
    return std::any_of(_locks.begin(), _locks.end(), [&](Lock lock) { return lock.jewelId == jewelId; });
  }

  // Answers the number of this one lock: the same piece may live, and blast, again.
  int Add(int jewelId) {
    _locks.push_back({jewelId, ++_last});
    return _last;
  }
  void Remove(int jewelId) {
    std::erase_if(_locks, [&](Lock lock) { return lock.jewelId == jewelId; });
  }
  void Return(int number) {
    std::erase_if(_locks, [&](Lock lock) { return lock.number == number; });
  }
  void clear() { _locks.clear(); }

 private:
  struct Lock {
    int jewelId, number;
  };
  std::vector<Lock> _locks;
  int _last = 0;
};
