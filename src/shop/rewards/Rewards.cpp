#include "shop/rewards/Rewards.h"

#include <algorithm>
#include <functional>

#include "core/bus/EventSystem.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

using EnumAll::ITEM_ID;
using EnumAll::OutputType;

namespace {

void Give(Good& good, OutputType source, int level) {
  GameData& player = *GameData::instance();
  if (good.IsCard()) {
    good.isNew = player.SetPuzzleCollectByPos(good.CardSet(), good.CardPosition(), good.count);
    if (good.isNew) EventSystem::PushDelayEvent(EventNameConfig::EVENT_PUZZLECOLLECT_RED);
  } else if (!good.IsPicture()) {
    player.ItemsUpdate(good.item, source, good.count, 0, level);
    good.incoming = Incoming(good.item, good.count);
  } else if (good.count == 1) {
    player.SaveSeasonIocn(good.Id());
  } else {
    player.SaveSeasonSide(good.Id());
  }
}

}  // namespace

Incoming IncomingOf(const Goods& goods, ITEM_ID item) {
  Incoming all;
  for (const Good& good : goods) {
    if (good.item == item) all.Join(good.incoming);
  }
  return all;
}

Goods Rewards::Read(std::string_view reward) {
  Goods goods;
  for (const auto& [item, count] : RewardString::Read(reward)) goods.push_back({item, count});
  return goods;
}

std::string Rewards::Write(const Goods& goods) {
  std::vector<RewardString::Entry> entries;
  for (const Good& good : goods) entries.push_back({good.item, good.count});
  return RewardString::Write(entries);
}

Goods Rewards::Grant(std::string_view reward, OutputType source, int level) {
  return Grant(Read(reward), source, level);
}

Goods Rewards::Grant(Goods goods, OutputType source, int level) {
  std::erase_if(goods, [](const Good& good) { return good.count < 1; });
  goods = Draw(std::move(goods));
  for (Good& good : goods) Give(good, source, level);
  engine::store().Flush();
  Report(goods, source, level);
  return goods;
}

Goods Rewards::Draw(Goods goods) {
  GameData& player = *GameData::instance();
  for (Good& good : goods) {
    if (good.item != ITEM_ID::puzzle_random) continue;
    const std::array<int, 3> card = player.GetCollectRandomId();
    if (card[0] == 0) continue;  // there is no album
    good = Good::Card(card[0], card[1], good.count);
    good.isNew = player.GetPuzzleCollectByPos(card[0], card[1]) == 0;
  }
  return goods;
}

bool Rewards::CanDouble(const Good& good) {
  return !good.IsCard() && !good.IsPicture() && good.item != ITEM_ID::puzzle_random;
}

Goods Rewards::Doubled(Goods goods) {
  for (Good& good : goods) {
    if (CanDouble(good)) good.count *= 2;
  }
  return goods;
}

Goods Rewards::Extra(Goods goods) {
  std::erase_if(goods, std::not_fn(CanDouble));
  return goods;
}

void Rewards::Report(const Goods& goods, OutputType source, int level) {
  std::string list;
  for (const Good& good : goods) {
    const ITEM_ID item = good.IsCard() ? ITEM_ID::puzzle_random : good.item;
    list = GameData::AddOutputItems(list, item, GameData::TimeToNum(item, good.count));
  }
  GameData::instance()->SendOutputList(source, list, level);
}

OutputType Rewards::ChangeOutputType(OutputType source) {
  switch (source) {
    case OutputType::star:
      return OutputType::awardDouble_1;
    case OutputType::wheelOfFortune_1:
    case OutputType::wheelOfFortune_2:
    case OutputType::wheelOfFortune_3:
      return OutputType::awardDouble_2;
    default:
      return source;
  }
}
