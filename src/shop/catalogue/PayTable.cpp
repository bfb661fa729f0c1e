#include "shop/catalogue/PayTable.h"

#include <algorithm>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"

using EnumAll::ITEM_ID;

namespace {

// With a pack of coins come minutes of unlimited lives.
Goods ItemsOf(const std::string& itemList, bool isGift) {
  if (isGift) return Rewards::Read(itemList);
  const int minutes = engine::ToInt(engine::Split(itemList, ':')[0]);
  return minutes > 0 ? Goods{{ITEM_ID::LifeInfinite3, minutes}} : Goods{};
}

std::vector<PayRow> Read(const std::vector<Row>& rows, bool isGift) {
  std::vector<PayRow> packs;
  for (const Row& row : rows) {
    packs.push_back({.payId = row[0].Int(),
                     .itemId = row[1].Text(),
                     .payMoney = row[2].Text(),
                     .getGold = row[3].Int(),
                     .getAddGoldPer = row[4].Int(),
                     .itemName = row[5].Text(),
                     .items = ItemsOf(row[6].Text(), isGift),
                     .collect = row[8].Int(),
                     .isGift = isGift});
  }
  return packs;
}

std::string BoughtIds() { return engine::store().GetText(Configure::string_buy_gift_id); }

}  // namespace

Goods PayRow::Contents() const {
  Goods goods;
  if (getGold > 0) goods.push_back({ITEM_ID::Gold, getGold});
  goods.insert(goods.end(), items.begin(), items.end());
  if (collect > 0 && Configure::instance()->IsCollectActCommon)
    goods.push_back({ITEM_ID::festival_collect, collect});
  return goods;
}

bool PayRow::IsBought() const {
  return isGift && std::ranges::count(engine::Split(BoughtIds(), ':'), std::to_string(payId)) > 0;
}

void PayRow::MarkBought() const {
  Configure::instance()->alreadyBuyId = BoughtIds() + ":" + std::to_string(payId);
  engine::store().SetText(Configure::string_buy_gift_id, Configure::instance()->alreadyBuyId);
}

std::vector<PayRow> PayTable::CoinPacks() { return Read(JsonLoader::instance()->PayItemList, false); }
std::vector<PayRow> PayTable::GiftPacks() { return Read(JsonLoader::instance()->PayGiftList, true); }

std::optional<PayRow> PayTable::Find(std::string_view itemId) {
  for (const std::vector<PayRow>& packs : {CoinPacks(), GiftPacks()}) {
    const auto found = std::ranges::find(packs, itemId, &PayRow::itemId);
    if (found != packs.end()) return *found;
  }
  return std::nullopt;
}
