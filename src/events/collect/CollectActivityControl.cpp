#include "events/collect/CollectActivityControl.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/Scenery.h"
#include "events/collect/CollectActivityNotEnough.h"
#include "events/collect/Festival.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using E = EventNameConfig;
using EnumAll::OutputType;

// --- The market ---

CollectActivityControl::CollectActivityControl() : Subscriber({E::EVENT_FESTIVAL_EXCHANGE}) {}

void CollectActivityControl::Started() {
  UpdateGiftBar(0);
  Every(0.25, [this] { AdsBtn->SetActive(GameData::instance()->GetCollectActivityTime() > 0); });
}

void CollectActivityControl::EventProcess(std::string_view, const Value& p) {
  if (p.Text() == "NotEnough") return ShowNotEnough();
  UpdateGiftBar(0.5);
}

void CollectActivityControl::SellLater(double seconds) {
  _waits = After(seconds, [] {});
}

void CollectActivityControl::UpdateGiftBar(double seconds) {
  const Configure& settings = *Configure::instance();
  const auto rows = static_cast<float>(std::max<std::size_t>(1, settings.FestivalExchange.size()));
  const float share = static_cast<float>(settings.FestivalGiftGetNum) / rows;
  if (seconds == 0) return GiftBar->SetValue(share);
  engine::Tween::Value(*this, GiftBar->Value(), share, seconds,
                       [this](float value) { GiftBar->SetValue(value); });
}

void CollectActivityControl::ShowNotEnough() {
  if (NotEnoughObj) return;
  NotEnoughObj = engine::Instantiate(Configure::NotEnough(), {.parent = &Object()});
  NotEnoughObj->Get<CollectActivityNotEnough>()->SetText("IDS_FESTIVAL_NOT_ENOUGH");
}

void CollectActivityControl::HelpBtn() { OpenWindow(Configure::CollectActivityHelp(), "CanvasH"); }

void CollectActivityControl::GoToSystemHead() { EventSystem::PushDelayEvent(E::EVENT_OPEN_SYSTEM_INFO); }

void CollectActivityControl::AdsPlay() {
  if (!Videos::Show(Festival::kVideoTag)) OpenWindow(Configure::VideoLoad(), "CanvasH");
}

// --- Its goods ---

bool CollectActivityItem::IsExchange() const {
  return Configure::instance()->FestivalExchange.at(static_cast<std::size_t>(id)) != 0;
}

void CollectActivityItem::ShowState() {
  IsGetObj->SetActive(IsExchange());
  PriceObj->SetActive(!IsExchange());
}

void CollectActivityItem::ExchangeBtn() {
  GameData& player = *GameData::instance();
  if (IsExchange() || !Object().GetInParents<CollectActivityControl>()->Sells()) return;
  if (player.GetFestivalCollect() < needNum) {
    SoundManager::current()->SeasonLockAudio();
    return EventSystem::PushDelayEvent(E::EVENT_FESTIVAL_EXCHANGE, "NotEnough");
  }
  player.SaveFestivalCollect(player.GetFestivalCollect() - needNum);
  Configure::instance()->SaveFestivalExchange(id, 1);
  ShowState();
  EventSystem::PushDelayEvent(E::EVENT_FESTIVAL_EXCHANGE);
  if (award.empty()) return;
  RewardPopups::GiveInBox({.itemList = award, .outPutType = OutputType::collectShop});
  player.SendConsume(1, LevelFactory::CurrentLevel, Festival::kLogItem, needNum);
}

// --- Its gifts ---

CollectActivityGift::CollectActivityGift() : Subscriber({E::EVENT_FESTIVAL_EXCHANGE}) {}

int CollectActivityGift::CurGetType() const {
  return Configure::instance()->FestivalGift.at(static_cast<std::size_t>(id));
}

void CollectActivityGift::UpdateGiftType() {
  Configure& settings = *Configure::instance();
  const bool earned = settings.FestivalGiftGetNum >= GameData::instance()->GetCollectShopGiftNeedNum(id);
  if (earned && CurGetType() == Locked) settings.SaveFestivalGift(id, Waits);
  IsGetPic->SetActive(CurGetType() == Taken);
  Ani->Play(CurGetType() == Waits ? "CollectActivityGiftTips" : "CollectActivityGiftIdle");
}

void CollectActivityGift::ShowTips() {
  const std::string AwardStr = GameData::instance()->GetCollectShopGift(id);
  if (CurGetType() == Waits) {
    Configure::instance()->SaveFestivalGift(id, Taken);
    RewardPopups::GiveInBox({.itemList = AwardStr,
                             .outPutType = OutputType::collectShop,
                             .chest = "shop/chest_" + std::to_string(id + 1)});
    return UpdateGiftType();
  }
  constexpr float kOffTheEdge = -220;
  const bool few = Rewards::Read(AwardStr).size() < 4;
  ShowRewardBubble(few ? Configure::DailyTaskTips3() : Configure::DailyTaskTips5(), Object(), AwardStr, -1,
                   id == 2 ? kOffTheEdge : 0);
}
