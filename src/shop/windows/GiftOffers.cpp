#include "shop/windows/GiftOffers.h"

#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/lives/Life.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using Event = EventNameConfig;

LimitedTimeGiftControl::LimitedTimeGiftControl() : Subscriber({Event::EVENT_LIMITEDTIME_GIFT_BUY}) {}

void LimitedTimeGiftControl::Started() {
  SetNextFreeTime();
  Every(0.5, [this] { SetNextFreeTime(); });
}

void LimitedTimeGiftControl::SetNextFreeTime() {
  GameData& player = *GameData::instance();
  const float left = player.LimitedTimeGiftSecondsLeft();
  const bool hasBegun = !engine::store().GetText(Configure::string_start_limited_time_gift).empty();
  if (left > 0) {
    TimeText->text = CountdownText(left);
  } else if (hasBegun || player.IsBuyLimitedTimeGift != 0) {
    Get<Popup>()->Close();
  }
}

void LimitedTimeGiftControl::BuyButtonClick() { Purchaser::current()->BuyLimitedTimeGiftProduct(kReward); }
void LimitedTimeGiftControl::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

ThanksGivingGiftControl::ThanksGivingGiftControl()
    : Subscriber({Event::EVENT_THANGKSGIVING_GIFT_BUY, Event::EVENT_UPDATE_WHICHONE_ISBUY}) {}

void ThanksGivingGiftControl::BuyButtonClick(int ID) {
  Purchaser& store = *Purchaser::current();
  if (ID == 1) return store.BuyCommonGiftProduct1(GiftDB);
  if (ID == 2) return store.BuyCommonGiftProduct2(GiftDB2);
  if (IsThanksGiving) return store.BuyThanksGivingGiftProduct(GiftDB);
  if (IsHalloween) return store.BuyHalloweenGiftProduct(GiftDB);
  if (IsHappyNewYear) return store.BuyHappyNewYearGiftProduct(GiftDB);
  if (IsCommon) return store.BuyCommonGiftProduct(GiftDB);
  store.BuyThanksGivingGiftProduct(GiftDB);
}

void ThanksGivingGiftControl::GiftIsBuy_Which() {
  if (GiftDB2.empty()) return;
  const bool first = Products::Find(Purchaser::commongift1)->IsSoldOut();
  const bool second = Products::Find(Purchaser::commongift2)->IsSoldOut();
  buyButton_First->SetActive(!first);
  Purchased_first->SetActive(first);
  buyButton_Second->SetActive(!second);
  Purchased_second->SetActive(second);
}

void ThanksGivingGiftControl::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == Event::EVENT_UPDATE_WHICHONE_ISBUY) return GiftIsBuy_Which();
  Get<Popup>()->Close();
}

WorldCupGiftControl::WorldCupGiftControl() : Subscriber({Event::EVENT_WORLDCUP_GIFT_BUY}) {}
void WorldCupGiftControl::BuyButtonClick() { Purchaser::current()->BuyWorldCupGiftProduct(GiftDB); }
void WorldCupGiftControl::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

AbsTip::AbsTip() : Subscriber({Event::EVENT_REMOVE_ADS}, Hears::SinceCreated) {}
void AbsTip::BuyBtn() { Purchaser::current()->BuyProduct(Purchaser::removeads); }

void AbsTip::EventProcess(std::string_view, const Value&) {
  if (GameData::instance()->firstPay != 1) GameData::instance()->SaveFirstPay();
  Get<Popup>()->Close();
}

void AbsTip::Destroyed() {
  if (!engine::world().Quitting())
    EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_REFRESH_ADSTIP_END, {});
}

// --- Neither the game nor a tool calls these ---

void ThanksGivingGiftControl::GoToSystemHead() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_SYSTEM_INFO);
}
