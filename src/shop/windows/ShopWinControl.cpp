#include "shop/windows/ShopWinControl.h"

#include "core/sound/SoundManager.h"
#include "core/tables/JsonLoader.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/base/Text.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using Event = EventNameConfig;

// --- Packs ---

void ShopItemControl::SetInit(const PayRow& row) {
  id = row.itemId;
  GoldText->text = engine::Grouped(row.getGold);
  MoneyText->text = Purchaser::PriceOf(id);
  if (CollectObj) CollectObj->SetActive(row.collect > 0 && Configure::instance()->IsCollectActCommon);
  collectText->text = std::to_string(row.collect);
  if (row.isGift) return;
  AddPerIcon->SetActive(row.getAddGoldPer != 0);
  AddPerText->text = "+" + std::to_string(row.getAddGoldPer) + "%";
  TiLiIcon->SetActive(!row.items.empty());
  if (!row.items.empty()) TiLiText->Say("IDS_SHOP_LIVES_HOURS", row.items[0].count / 60);
}

void ShopItemControl::BuyButtonClick() { Purchaser::current()->BuyProduct(id); }

void ShopItemGiftControl::SetInit(const PayRow& row) {
  ShopItemControl::SetInit(row);
  NameText->Say(row.itemName);
  ItemViewList->Show(row.items);
}

// --- The window ---

ShopWinControl::ShopWinControl()
    : Subscriber({Event::EVENT_MAPSCENE_SEASON_BUY, Event::EVENT_MAPSCENE_PIG_BUY,
                  Event::EVENT_MAPSCENE_SHOPCOIN_VIDEO, Event::EVENT_SHOP_SEASON_SHOW_BUYOK},
                 Hears::SinceCreated) {}

void ShopWinControl::Created() {
  ShowOtherBuy();
  IsFirstPay();
  ShowNextGift(true);
}

void ShopWinControl::ShowOtherBuy() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  PigObj->SetActive(player.goldenPigCoin >= settings.golden_pig_coin_list[1]);
  SeasonObj->SetActive(player.CurOpenSeasonId >= GameData::FirstSeason && player.CurOpenSeasonVip == 0 &&
                       player.ActivityIsOpen(player.CurOpenSeasonId));
  VideoObj->SetActive(settings.ShowShopVideo());
}

void ShopWinControl::IsFirstPay() { Advertisement->SetActive(MyAdRotator::HasAnyToRemove()); }

void ShopWinControl::ShowOneGift() {
  ShopItemMoreShow = true;
  ShowNextGift(true);
}

void ShopWinControl::ShowAllGift(bool ShowEffect) {
  ShopItemMoreShow = false;
  ShowNextGift(ShowEffect);
}

void ShopWinControl::ShowNextGift(bool ShowEffect) {
  constexpr std::size_t kFew = 4;  // coin packs, so that "More offers" is in sight
  const std::vector<PayRow> coins = PayTable::CoinPacks(), gifts = PayTable::GiftPacks();
  for (std::size_t i = 0; i < ShopItemList.size(); ++i) {
    ShopItemList[i]->Object().SetActive(!ShopItemMoreShow || i < kFew);
    ShopItemList[i]->SetInit(coins[i]);
  }
  int shown = 0;
  for (std::size_t i = 0; i < ShopItemGiftList.size(); ++i) {
    const bool offered = !gifts[i].IsBought() && (!ShopItemMoreShow || shown++ == 0);
    ShopItemGiftList[i]->Object().SetActive(offered);
    if (offered) ShopItemGiftList[i]->SetInit(gifts[i]);
  }
  ShopItemMore->Say(ShopItemMoreShow ? "IDS_SHOP_MORE" : "IDS_SHOP_LESS");
  if (ShowEffect) shelves->SetPosition({});
  ShowAni(ShowEffect ? "ShopWinAppear" : "ShopWinShow");
}

void ShopWinControl::ShowAni(std::string_view clip) {
  for (const SceneObject* card : shelves->content->Object().Children()) {
    const Ref<Animator> animator = card->Get<Animator>();
    if (card->ActiveSelf() && animator && animator->Has(clip)) animator->Play(clip);
  }
}

bool ShopWinControl::OnBack() {
  CloseWin();
  return true;
}

void ShopWinControl::CloseWin() {
  if (std::exchange(_closes, true)) return;
  SoundManager::current()->MenuCloseClickAudio();
  ShowAni("ShopWindisAppear");
  Get<Popup>()->Close();
}

// --- Offers beside the packs ---

void ShopWinControl::GoldPigBuy() {
  Purchaser::current()->BuyProduct(Purchaser::goldenpig);
  ShowOtherBuy();  // the end of its run may have emptied the bank while the shop was open
}

void ShopWinControl::SeasonBuy() {
  constexpr std::size_t kSteps = 7;  // the cell that names the season's list of steps
  const GameData& player = *GameData::instance();
  const Row* season = player.GetActivityInfo(player.CurOpenSeasonId);
  if (!season || season->size() <= kSteps) return SeasonBuyQuest();
  Configure::instance()->ActivityInfo = *season;
  const bool known = JsonLoader::instance()->ActivityInfoList.contains((*season)[kSteps].Text());
  if (!known || !OpenWindow(Configure::SeasonBuy(), "CanvasH")) SeasonBuyQuest();
}

void ShopWinControl::SeasonBuyQuest() { Purchaser::current()->BuyProduct(Purchaser::product_13); }

void ShopWinControl::WatchAd() {
  if (Configure::instance()->ShowShopVideo()) Videos::Show("ShopCoinVideo");
}

void ShopWinControl::BuyGoldShow(std::string_view iteminfo) {
  RewardPopups::Give(iteminfo, EnumAll::OutputType::cashShop);
}

void ShopWinControl::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == Event::EVENT_SHOP_SEASON_SHOW_BUYOK) {
    IsFirstPay();
    if (!_closes) ShowNextGift(false);
  } else if (cmd == Event::EVENT_MAPSCENE_SHOPCOIN_VIDEO) {
    // The next video has only just been asked for.
    After(0.5, [this] { VideoObj->SetActive(Configure::instance()->ShowShopVideo()); });
  } else {
    if (cmd == Event::EVENT_MAPSCENE_SEASON_BUY) {
      EventSystem::PushDelayEvent(Event::EVENT_MAPSCENE_SEASON_WINOPEN,
                                  GameData::instance()->CurOpenSeasonId);
    }
    CloseWin();
  }
}
