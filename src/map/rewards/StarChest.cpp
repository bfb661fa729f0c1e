#include "map/rewards/StarChest.h"

#include <algorithm>

#include "shop/rewards/Rewards.h"
#include "state/save/GameData.h"

std::optional<StarChest> StarChest::Next() {
  constexpr std::size_t kStarNum = 1, kItemList = 2;
  const Row* next = GameData::instance()->GetStarAward();
  const Row* last = GameData::instance()->GetStarAwardUp();
  if (!next) return std::nullopt;
  return StarChest{.stars = (*next)[kStarNum].Int(),
                   .before = last ? (*last)[kStarNum].Int() : 0,
                   .itemList = (*next)[kItemList].Text()};
}

float StarChest::Share(int held) const {
  if (held >= stars) return 1;
  return std::max(0.f, static_cast<float>(held - before) / static_cast<float>(std::max(1, stars - before)));
}

std::string StarChest::Contents() const { return Rewards::Write(Rewards::Read(itemList)); }
