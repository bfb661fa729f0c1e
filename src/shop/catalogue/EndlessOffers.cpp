#include "shop/catalogue/EndlessOffers.h"

#include <algorithm>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"

namespace {

enum Cell { kPrice = 1, kAward = 2, kProduct = 3 };

const std::vector<Row>& Rows() { return JsonLoader::instance()->EndlessShopList; }

// The last offer stays the current one.
Goods Claim(int index) {
  if (index == EndlessOffers::Current()) {
    Configure::instance()->EndlessGetId = std::min(index + 1, EndlessOffers::Count() - 1);
    engine::store().SetInt(Configure::endless_getid, Configure::instance()->EndlessGetId);
  }
  return Rewards::Grant(EndlessOffers::RewardOf(index),
                        index <= 2 ? EnumAll::OutputType::endless_1 : EnumAll::OutputType::endless_2);
}

}  // namespace

int EndlessOffers::Count() { return static_cast<int>(Rows().size()); }
std::string EndlessOffers::ProductOf(int index) { return Rows().at(index)[kProduct].Text(); }

EndlessOffers::Kind EndlessOffers::KindOf(int index) {
  if (!Rows().at(index)[kPrice].Text().empty()) return Kind::Bought;
  return index == kVideoOffer && Configure::instance()->s5_ab_ads_endless == 1 ? Kind::Video : Kind::Free;
}

int EndlessOffers::Current() {
  return std::max(0, std::min(Configure::instance()->EndlessGetId, Count() - 1));
}

int EndlessOffers::IndexOf(std::string_view productId) {
  const auto found =
      std::ranges::find(Rows(), productId, [](const Row& row) { return row[kProduct].Text(); });
  return found == Rows().end() ? -1 : static_cast<int>(found - Rows().begin());
}

Goods EndlessOffers::RewardOf(int index) {
  return index >= 0 && index < Count() ? Rewards::Read(Rows()[index][kAward].Text()) : Goods{};
}

Goods EndlessOffers::ClaimFree(int index) {
  const bool free = index == Current() && index < Count() - 1 && KindOf(index) != Kind::Bought;
  return free ? Claim(index) : Goods{};
}

Goods EndlessOffers::ClaimBought(std::string_view productId) { return Claim(IndexOf(productId)); }
