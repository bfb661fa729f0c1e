#include "map/rewards/StarChest.h"

#include "shop/rewards/Rewards.h"
#include "state/save/GameData.h"

std::optional<StarChest> StarChest::Next() {
  constexpr std::size_t kStarNum = 1, kItemList = 2;
  const Row* next = GameData::instance()->GetStarAward();
  if (!next) return std::nullopt;
  return StarChest{.stars = (*next)[kStarNum].Int(), .itemList = (*next)[kItemList].Text()};
}

float StarChest::Share(int held) const {
  return held >= stars ? 1 : static_cast<float>(held) / static_cast<float>(stars);
}

std::string StarChest::Contents() const { return Rewards::Write(Rewards::Read(itemList)); }
