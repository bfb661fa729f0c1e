#include "state/save/Boosters.h"

#include <algorithm>

#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

int GetBooster(int GameData::* count, int mended) {
  const GameData& player = *GameData::current;
  if (player.*count < 0) SaveBooster(count, mended);
  return player.*count;
}

void SaveBooster(int GameData::* count, int number) {
  constexpr int kMost = 99;
  Save(count, std::min(number, kMost));
}
