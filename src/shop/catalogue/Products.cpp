#include "shop/catalogue/Products.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "events/piggy/PiggyBank.h"
#include "shop/catalogue/PayTable.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

using P = ProductIds;
using enum Product::Kind;

constexpr Product kProducts[] = {
    {P::product_00, LimitedGift},
    {P::product_01, GiftPack},
    {P::product_02, GiftPack},
    {P::product_03, GiftPack},
    {P::product_04, GiftPack},
    {P::product_05, GiftPack},
    {P::product_06, GiftPack},
    {P::endless_1, Endless},
    {P::endless_2, Endless},
    {P::endless_3, Endless},
    {P::endless_4, Endless},
    {P::endless_5, Endless},
    {P::endless_6, Endless},
    {P::product_1, Coins},
    {P::product_2, Coins},
    {P::product_3, Coins},
    {P::product_4, Coins},
    {P::product_5, Coins},
    {P::product_6, Coins},
    {P::product_11, FiveLives},
    {P::product_12, UnlimitedLives},
    {P::product_13, Season},
    {P::goldenpig, Piggy},
    {P::goldenpig2, Piggy},
    {P::goldenpig3, Piggy},
    {P::thanksgiving, HolidayGift},
    {P::halloween, HolidayGift},
    {P::christmas, HolidayGift},
    {P::happynewyear, HolidayGift},
    {P::commongift, HolidayGift},
    {P::commongift1, TwinGift},
    {P::commongift2, TwinGift},
    {P::worldcup, CupGift},
    {P::removeads, RemoveAds},
    {P::geocacjingshop01, Fishing},
    {P::geocacjingshop02, Fishing},
    {P::geocacjingshop03, Fishing},
    {P::geocacjingshop04, Fishing},
    {P::geocacjingshop05, Fishing},
    {P::PRODUCT_FAILPACK1, FailPack},
    {P::PRODUCT_FAILPACK2, FailPack},
    {P::failgift1, FailGift},
    {P::failgift2, FailGift},
    {P::failgift3, FailGift},
    {P::failgift4, FailGift},
    {P::failgift5, FailGift},
    {P::failgift6, FailGift},
};

}  // namespace

std::string Product::StoreId() const { return Products::Package() + "." + std::string(id); }

bool Product::IsOffer() const {
  return kind == LimitedGift || kind == HolidayGift || kind == TwinGift || kind == CupGift;
}

bool Product::IsSoldOut() const {
  const GameData& player = *GameData::instance();
  switch (kind) {
    case LimitedGift:
      return player.IsBuyLimitedTimeGift != 0;
    case CupGift:
      return player.IsBuyWorldCupGift != 0;
    case HolidayGift:
      return player.IsBuyVersionGift == Configure::cur_version_code;
    case TwinGift:
      return (id == P::commongift1 ? player.IsBuyVersionGiftCount1 : player.IsBuyVersionGiftCount2) ==
             Configure::cur_version_code;
    case Season:
      return player.CurOpenSeasonVip == 1;
    case GiftPack:
      return PayTable::Find(id).value_or(PayRow{}).IsBought();
    case Piggy:
      return PiggyBank::Coins() < PiggyBank::Threshold();
    default:
      return false;
  }
}

std::span<const Product> Products::All() { return kProducts; }

const Product* Products::Find(std::string_view id) {
  const auto* found = std::ranges::find(kProducts, id, &Product::id);
  return found == std::end(kProducts) ? nullptr : found;
}

const Product* Products::FindInStore(std::string_view storeId) {
  const std::string prefix = Package() + ".";
  return storeId.starts_with(prefix) ? Find(storeId.substr(prefix.size())) : nullptr;
}

std::string Products::Package() { return engine::settings()["application"].Text(); }
