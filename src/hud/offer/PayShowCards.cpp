#include <fmt/format.h>

#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"
#include "shop/catalogue/Purchaser.h"
#include "state/config/Configure.h"
#include "state/save/RewardString.h"

void PayShowCard::ShowAward(std::size_t place, int item, int count) {
  if (place >= awards.size()) return;
  const Award& award = awards.at(place);
  award.item->SetActive(true);
  award.icon->sprite = Configure::instance()->GetItemRes(item);
  award.text->text = Configure::IsLimitTimeItem(item) && count >= 60 ? std::to_string(count / 60) + " h"
                                                                     : std::to_string(count);
}

void PayShowCard::HideAwards(std::size_t from) {
  for (std::size_t i = from; i < awards.size(); ++i) awards.at(i).item->SetActive(false);
}

std::string PayShowGiftItem::ProductOf(int id) { return std::to_string(id) + "failgift"; }

// The table may not hold the packs.
bool PayShowGiftItem::IsForSale(int id) {
  const std::vector<Row>& rows = JsonLoader::instance()->PayGiftList;
  const auto place = static_cast<std::size_t>(id - 1);
  return place < rows.size() && rows[place][1].Text() == ProductOf(id);
}

void PayShowGiftItem::Init(int id) {
  GiftId = id;
  const Row& row = JsonLoader::instance()->PayGiftList.at(static_cast<std::size_t>(id - 1));
  MoneyText->text = row[2].Text();
  NameText->text = Localization::Get(row[5].Text());
  std::size_t place = 0;
  ShowAward(place++, static_cast<int>(EnumAll::ITEM_ID::Gold), row[3].Int());
  for (const RewardString::Entry& entry : RewardString::Read(row[6].Text()))
    ShowAward(place++, static_cast<int>(entry.item), entry.count);
  HideAwards(place);
}

void PayShowGiftItem::GiftClick() { Purchaser::Instance()->BuyProduct(ProductOf(GiftId)); }

void PayShowFailGiftItem::Init(const FailShopConfigData& pack) {
  payId = pack.PayID;
  NameText->text = Localization::Get(pack.Nmae);
  MoneyText->text = fmt::format("${:.2f}", pack.Price);
  std::size_t place = 0;
  for (const AwardConfigData& award : pack.awardGroups)
    ShowAward(place++, static_cast<int>(award.ID), award.AwardCount);
  HideAwards(place);
}

void PayShowFailGiftItem::GiftClick() { Purchaser::Instance()->BuyProduct(payId); }
