#include "events/piggy/PiggyBank.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "core/util/Period.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "shop/catalogue/Products.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using EnumAll::ITEM_ID;

namespace {

// In the store: what was in the bank, and when its run began, as the player ordered the product.
std::string OfferedCoins(std::string_view product) { return "piggy_offer_coins:" + std::string(product); }
std::string OfferedRun(std::string_view product) { return "piggy_offer_run:" + std::string(product); }

// What a wrong clock adds to it doesn't count.
std::string Run() {
  const std::string& began = Configure::instance()->GetFAct("pig").open;
  return began.substr(0, began.find('|'));
}

// Also one that was ordered on another device, or before the first run was known.
bool IsForThisRun(std::string_view product) {
  const std::string ordered = store().GetText(OfferedRun(product));
  return ordered.empty() || ordered == Run();
}

}  // namespace

int PiggyBank::Coins() { return GameData::instance()->goldenPigCoin; }
int PiggyBank::Threshold() { return Configure::instance()->golden_pig_coin_list[1]; }
int PiggyBank::Capacity() { return Configure::instance()->golden_pig_coin_list[2]; }

float PiggyBank::Share(int coins) { return static_cast<float>(coins) / static_cast<float>(Capacity()); }

std::string PiggyBank::Percent(int coins) {
  return std::to_string(std::clamp(coins, 0, Capacity()) * 100 / Capacity()) + "%";
}

std::string PiggyBank::Size() { return engine::Format(Localization::Get("IDS_PIGGY_SIZE"), Capacity()); }

bool PiggyBank::CanGrow() { return GameData::instance()->openedLevel < Configure::instance()->maxLevel; }

bool PiggyBank::IsThere() {
  return GameData::instance()->IsActivityOpen("pig") && (CanGrow() || Coins() >= Threshold());
}

Goods PiggyBank::ContentsOf(std::string_view product, int coins) {
  constexpr int kFrame = 1201;
  const int times = product == ProductIds::goldenpig3 ? 2 : 1;
  Goods goods = {{ITEM_ID::Gold, times == 2 ? 2 * std::max(coins, Threshold()) : Capacity()},
                 {ITEM_ID::Item7_limit, 30 * times},
                 {ITEM_ID::Item8_limit, 30 * times},
                 {ITEM_ID::Item9_limit, 30 * times}};
  if (product == ProductIds::goldenpig) return goods;
  goods.push_back(GameData::instance()->SeasonIconAndSideIsOpen(1, kFrame)
                      ? Good{ITEM_ID::LifeInfinite3, 30 * times}
                      : Good::Of(kFrame, 2));
  goods.push_back({ITEM_ID::puzzle_universal, times});
  goods.insert(goods.end(), 5 * static_cast<std::size_t>(times), {ITEM_ID::puzzle_random, 1});
  return goods;
}

// --- The sale ---

void PiggyBank::KeepOffer(std::string_view product) {
  store().SetInt(OfferedCoins(product), Coins());
  store().SetText(OfferedRun(product), Run());
  store().Write();
}

int PiggyBank::CoinsOffered(std::string_view product) {
  const int offered = store().GetInt(OfferedCoins(product));
  return IsForThisRun(product) ? std::max(offered, Coins()) : offered;
}

void PiggyBank::Break(std::string_view product) {
  if (IsForThisRun(product)) {
    GameData& player = *GameData::instance();
    player.SaveGoldenPigCoin(0);
    player.CleanActTime("pig");
  } else if (store().GetText(Bygone::Of(Configure::open_pig_date_time)) ==
             store().GetText(OfferedRun(product))) {
    store().SetInt(Bygone::Of(Configure::golden_pig_coin), 0);  // it comes back if the clock was wrong
  }
  store().Delete(OfferedCoins(product));
  store().Delete(OfferedRun(product));
}
