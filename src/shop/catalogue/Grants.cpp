#include "shop/catalogue/Grants.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "events/fishing/FishingOffers.h"
#include "events/piggy/PiggyBank.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/catalogue/EndlessOffers.h"
#include "shop/catalogue/PayTable.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;
using Kind = Product::Kind;
using P = ProductIds;

namespace {

std::string PromiseKey(const Product& offer) { return "offer_contents:" + std::string(offer.id); }

// "3failgift" holds what "gift3" holds; an id that begins with no number stays as it is.
std::string ConvertGiftString(std::string_view id) {
  const std::string_view number = id.substr(0, id.find_first_not_of("0123456789"));
  return number.empty() ? std::string(id) : "gift" + std::string(number);
}

std::optional<PayRow> PackOf(const Product& product) { return PayTable::Find(ConvertGiftString(product.id)); }

// --- What they hold ---

Goods FailPackContents(std::string_view id) {
  Goods goods;
  if (const FailShopConfigData* pack =
          Configure::instance()->OnGetfailShop(id == P::PRODUCT_FAILPACK1 ? 0 : 1)) {
    for (const AwardConfigData& award : pack->awardGroups) goods.push_back({award.ID, award.AwardCount});
  }
  return goods;
}

Goods GoodsOf(const Product& product) {
  switch (product.kind) {
    case Kind::FiveLives:
      return {{ITEM_ID::Life, 5}};
    case Kind::UnlimitedLives:
      return {{ITEM_ID::LifeInfinite1, 2}};
    case Kind::RemoveAds:
      return {{ITEM_ID::Gold, 1000}};
    case Kind::Piggy:
      return PiggyBank::ContentsOf(product.id, PiggyBank::CoinsOffered(product.id));
    case Kind::FailPack:
      return FailPackContents(product.id);
    case Kind::Endless:
      return EndlessOffers::RewardOf(EndlessOffers::IndexOf(product.id));
    case Kind::Fishing:
      return FishingOffers::ContentsOf(product.id);
    case Kind::Coins:
    case Kind::GiftPack:
    case Kind::FailGift:
      return PackOf(product).value_or(PayRow{}).Contents();
    default:
      return Rewards::Read(store().GetText(PromiseKey(product)));
  }
}

// --- How they are given ---

struct Showing {
  std::string title{};
  GiftControl::Info manner{};
  bool holdsLifeBar = false;
  bool nothingFlies = false;  // to the counters
};

void ShowInBox(Goods goods, Showing showing) {
  RewardPopups::Queue([goods = std::move(goods), showing = std::move(showing)] {
    const Ref<GiftControl> gift = RewardPopups::OpenGift();
    gift->IsGoldAndLifeGet2 = showing.nothingFlies;
    if (showing.holdsLifeBar) GameData::instance()->AdAddLifeOne = true;
    gift->Show(goods, showing.manner);
    if (!showing.title.empty()) gift->SetTitleStr(showing.title);
  });
}

void ShowInRow(Goods goods) {
  RewardPopups::Queue(
      [goods = std::move(goods)] { RewardPopups::OpenNewGift()->Show(goods, {.isSortInfo = true}); });
}

void Post(std::string_view event) { EventSystem::PushDelayEvent(event); }

void Mark(int& field, std::string_view key, int value) {
  field = value;
  store().SetInt(key, value);
}

void EndAdverts() {
  if (GameData::instance()->firstPay != 1) GameData::instance()->SaveFirstPay();
  if (MyAdRotator::current) MyAdRotator::current->RemoveAds();
}

void GiveOffer(const Product& offer, const Goods& goods, std::string title) {
  ShowInBox(Rewards::Grant(goods, OutputType::cashShop),
            {.title = std::move(title), .holdsLifeBar = true, .nothingFlies = true});
  store().Delete(PromiseKey(offer));
}

void GiveLimitedGift(const Product& product, const Goods& goods) {
  GiveOffer(product, goods, "IDS_COMMON_S_GIFT_WIN_1");
  Mark(GameData::instance()->IsBuyLimitedTimeGift, Configure::string_isbuy_limited_time_gift, 1);
  Post(EventNameConfig::EVENT_LIMITEDTIME_GIFT_BUY);
  GameData::instance()->SendDiscountPackageBuy();
}

void GiveHolidayGift(const Product& product, const Goods& goods) {
  GiveOffer(product, goods, "IDS_COMMON_S_GIFT_WIN_2");
  Mark(GameData::instance()->IsBuyVersionGift, Configure::string_isbuy_version_gift,
       Configure::cur_version_code);
  if (product.id == P::halloween) store().SetInt("string_isbuy_halloween_gift", Configure::cur_version_code);
  Post(EventNameConfig::EVENT_THANGKSGIVING_GIFT_BUY);
}

void GiveTwinGift(const Product& product, const Goods& goods) {
  constexpr int kVersion = Configure::cur_version_code;
  GameData& player = *GameData::instance();
  GiveOffer(product, goods, "IDS_COMMON_S_GIFT_WIN_2");
  if (product.id == P::commongift1) {
    Mark(player.IsBuyVersionGiftCount1, "GameData.instance.IsBuyVersionGiftCount1", kVersion);
  } else {
    Mark(player.IsBuyVersionGiftCount2, "GameData.instance.IsBuyVersionGiftCount2", kVersion);
  }
  Post(EventNameConfig::EVENT_UPDATE_WHICHONE_ISBUY);
  if (player.IsBuyVersionGiftCount1 == kVersion && player.IsBuyVersionGiftCount2 == kVersion) {
    Mark(player.IsBuyVersionGift2, Configure::string_isbuy_version_gift2, kVersion);
    Post(EventNameConfig::EVENT_ISALL_BUY);
  }
  Post(EventNameConfig::EVENT_COMMON_TWO_GIFT_BUY);
}

void GiveCupGift(const Product& product, const Goods& goods) {
  GiveOffer(product, goods, "IDS_COMMON_S_GIFT_WIN_3");
  Mark(GameData::instance()->IsBuyWorldCupGift, Configure::string_isbuy_world_cup_gift, 1);
  Post(EventNameConfig::EVENT_WORLDCUP_GIFT_BUY);
}

void GiveFiveLives(const Product&, const Goods& goods) {
  Rewards::Grant(goods, OutputType::cashShop);
  SoundManager::current()->CoinPayAudio();
  Post(EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE);
}

void GiveUnlimitedLives(const Product&, const Goods& goods) {
  ShowInBox(Rewards::Grant(goods, OutputType::cashShop),
            {.title = "IDS_COMMON_SHOPLIFE_WIN_1", .holdsLifeBar = true});
  Post(EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE);
}

void GiveSeason(const Product&, const Goods&) {
  GameData& player = *GameData::instance();
  player.SaveLives();  // the past counts with the old limit
  player.SaveSeasonBuyVip();
  player.SaveSeasonIocn(player.curBuySeasonId != 0 ? player.curBuySeasonId : player.CurOpenSeasonId);
  Configure::instance()->SetMaxLifeAdd();
  Post(EventNameConfig::EVENT_MAPSCENE_SEASON_BUY);
  player.SendSeasonAndGiftBuy();
  EndAdverts();
}

void GivePiggyBank(const Product& product, const Goods& goods) {
  constexpr int kPiggyCoins = 34;  // as the log server knows them
  GameData& player = *GameData::instance();
  const bool first = product.id == P::goldenpig;
  const int saved = PiggyBank::CoinsOffered(product.id) * (product.id == P::goldenpig3 ? 2 : 1);
  PiggyBank::Break(product.id);
  ShowInBox(Rewards::Grant(goods, OutputType::pigShop),
            {.title = first ? "IDS_COMMON_PIGGN_BANK_WIN_1" : "IDS_COMMON_PIGGN_BANK_WIN_7",
             .manner = {.AniName = first ? "Gift_GoldPig" : ""}});
  player.SendConsume(1, LevelFactory::CurrentLevel, kPiggyCoins, saved);
  player.SendGoldenPigBuy();
  if (const Ref<SceneObject> window = SceneObject::Find("GoldenPig(Clone)")) window->Get<Popup>()->Close();
  Post(EventNameConfig::EVENT_MAPSCENE_PIG_BUY);
  EndAdverts();
}

void GiveEndless(const Product& product, const Goods&) {
  const Goods given = EndlessOffers::ClaimBought(product.id);
  if (!SceneObject::Find("Shop3(Clone)") && !SceneObject::Find("Shop6(Clone)")) RewardPopups::Show(given);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ENDLESS_TREASURE_GET, Value(product.id));
}

void GiveFishing(const Product& product, const Goods&) {
  RewardPopups::Show(FishingOffers::ClaimBought(product.id));
  EventSystem::PushEvent(EventNameConfig::EVENT_GEOCACHING_SHOPING);
}

void GiveRemoveAds(const Product&, const Goods& goods) {
  ShowInBox(Rewards::Grant(goods, OutputType::cashShop),
            {.title = "IDS_COMMON_SHOPWIN_WIN_19", .manner = {.noFly = true}});
  EndAdverts();
  Post(EventNameConfig::EVENT_REMOVE_ADS);
}

// The level goes on when the five moves have flown from the popup to their counter.
void GiveFailPack(const Product& product, const Goods& goods) {
  if (product.id == P::PRODUCT_FAILPACK1) {
    store().SetText("FailPack1BuyDay", std::to_string(engine::wallClock().Utc().UnixMilliseconds() / 1000));
  }
  ShowInBox(Rewards::Grant(goods, OutputType::cashShop), {.manner = {.noFly = true}});
  Post(EventNameConfig::EVENT_COST_CONTINUE);
  int& continues = Configure::instance()->BuyMoveTimesCur;
  continues = std::max(0, continues - 1);
}

void GiveCoins(const Product&, const Goods& goods) {
  ShowInRow(Rewards::Grant(goods, OutputType::cashShop));
  EndAdverts();
}

void GiveGiftPack(const Product& product, const Goods& goods) {
  ShowInRow(Rewards::Grant(goods, OutputType::cashShop));
  PackOf(product)->MarkBought();
  SoundManager::current()->CoinAddAudio();
  GameData::instance()->SendSeasonAndGiftBuy();
  EndAdverts();
}

void GiveFailGift(const Product& product, const Goods& goods) {
  GameData& player = *GameData::instance();
  ShowInBox(Rewards::Grant(goods, OutputType::cashShop),
            {.title = PackOf(product)->itemName, .manner = {.noFly = true}});
  if (player.firstPay != 1) player.SaveFirstPay();
  SoundManager::current()->CoinAddAudio();
  player.SendSeasonAndGiftBuy();
}

const std::map<Kind, void (*)(const Product&, const Goods&)> kRules = {
    {Kind::LimitedGift, GiveLimitedGift}, {Kind::GiftPack, GiveGiftPack},
    {Kind::Endless, GiveEndless},         {Kind::Coins, GiveCoins},
    {Kind::FiveLives, GiveFiveLives},     {Kind::UnlimitedLives, GiveUnlimitedLives},
    {Kind::Season, GiveSeason},           {Kind::Piggy, GivePiggyBank},
    {Kind::HolidayGift, GiveHolidayGift}, {Kind::TwinGift, GiveTwinGift},
    {Kind::CupGift, GiveCupGift},         {Kind::RemoveAds, GiveRemoveAds},
    {Kind::Fishing, GiveFishing},         {Kind::FailPack, GiveFailPack},
    {Kind::FailGift, GiveFailGift},
};

}  // namespace

void Grants::Promise(const Product& offer, std::string_view reward) {
  if (!offer.IsOffer() || Rewards::Read(reward).empty()) return;
  store().SetText(PromiseKey(offer), reward);
  store().Write();
}

std::optional<Goods> Grants::ContentsOf(const Product& product) {
  if (product.kind == Kind::Season) return Goods{};
  const Goods goods = GoodsOf(product);
  return goods.empty() ? std::nullopt : std::optional(goods);
}

void Grants::PurchaserBack(const Product& product, const Goods& contents) {
  kRules.at(product.kind)(product, contents);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_SHOP_SEASON_SHOW_BUYOK, product.StoreId());
  GameData::instance()->UploadPayEventToCloud(product.StoreId());
}
