#include "core/text/LocalizationText.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/catalogue/PayTable.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

std::optional<PayRow> PackOf(int id) { return PayTable::Find("gift" + std::to_string(id)); }

}  // namespace

std::string PayShowGiftItem::ProductOf(int id) { return std::to_string(id) + "failgift"; }

bool PayShowGiftItem::IsForSale(int id) { return PackOf(id).has_value(); }

void PayShowGiftItem::Init(int id) {
  GiftId = id;
  const PayRow pack = PackOf(id).value();
  MoneyText->text = Purchaser::PriceOf(ProductOf(id));
  NameText->Say(pack.itemName);
  picture->sprite = "shop/bundle_" + std::to_string(id);
  adsObj->SetActive(MyAdRotator::HasAnyToRemove());
  awards->Show(pack.Contents());
}

void PayShowGiftItem::GiftClick() { Purchaser::current()->BuyProduct(ProductOf(GiftId)); }

void PayShowFailGiftItem::Init(const FailShopConfigData& pack) {
  payId = pack.PayID;
  NameText->Say(pack.Nmae);
  MoneyText->text = Purchaser::PriceOf(payId);
  Goods goods;
  for (const AwardConfigData& award : pack.awardGroups) goods.push_back({award.ID, award.AwardCount});
  awards->Show(goods);
}

void PayShowFailGiftItem::GiftClick() { Purchaser::current()->BuyProduct(payId); }
