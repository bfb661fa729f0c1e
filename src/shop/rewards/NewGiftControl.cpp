#include "shop/rewards/NewGiftControl.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "engine/motion/Tween.h"
#include "map/road/MapScene.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/save/GameData.h"

using engine::Ease;
using engine::Tween;
using engine::Vec3;

namespace {

int Rank(const Good& good) { return good.IsMinutes() ? 0 : good.IsCoins() ? 2 : 1; }

void Swell(StarAwardItemControl& cell, float by, double seconds) {
  Tween::Scale(cell.icon, by, seconds / 2).Then(Tween::Scale(cell.icon, 1, seconds / 2).Ease(Ease::OutBack));
}

}  // namespace

NewGiftControl::NewGiftControl()
    : Subscriber({EventNameConfig::EVENT_DAILYREWARD_DOUBLE_BYVIDEO}, Hears::SinceCreated) {}

void NewGiftControl::Deactivated() { LowerHomes(); }

// --- Filling ---

void NewGiftControl::SetCommonInfo(std::string_view itemList, EnumAll::OutputType outPutType,
                                   const NewGiftOptions& options) {
  if (options.isNowAddCoin) return Show(Rewards::Read(itemList), options);
  const int id = OwedRewards::Add(itemList, Rewards::ChangeOutputType(outPutType));
  if (options.isFromDailyDouble) OwedRewards::Double(id);
  SetOwed(id, options);
}

void NewGiftControl::SetOwed(int id, const NewGiftOptions& options) {
  const OwedRewards::Entry owed = OwedRewards::Find(id).value_or(OwedRewards::Entry{});
  _owed = owed.id;
  isLuckDouble = owed.doubled && !options.isFromDailyDouble;
  Show(isLuckDouble ? Rewards::Doubled(owed.goods) : owed.goods, options);
}

void NewGiftControl::Show(Goods goods, const NewGiftOptions& options) {
  if (goods.empty()) {
    OwedRewards::Settle(_owed);
    return IsClose();
  }
  if (options.isSortInfo) std::ranges::stable_sort(goods, {}, Rank);
  _goods = std::move(goods);
  _options = options;
  ItemListParent->Show(_goods);
  ShowCounts();
  Start(FlyItemListParentLocalToZeroAndShowButtons(), "FlyIn");
}

void NewGiftControl::ShowCounts() {
  for (std::size_t i = 0; i < _goods.size(); ++i) {
    const Good& good = _goods[i];
    const std::string count = std::to_string(good.Id() > 1000 ? 1 : good.count);
    StarAwardItemControl& cell = *ItemListParent->cells[i];
    cell.itemNum = good.count;
    if (good.IsMinutes()) cell.endless->SetActive(false);
    cell.num->text = good.IsMinutes()                   ? "∞ " + count + "m"
                     : good.IsCoins() || good.IsHours() ? CountTextOf(good)
                                                        : "+" + count;
  }
}

Steps NewGiftControl::FlyItemListParentLocalToZeroAndShowButtons() {
  SceneObject& row = ItemListParent->Object();
  if (_options.sourceTransform) row.SetPosition(_options.sourceTransform->Position());
  const Vec3 start = row.LocalPosition();
  const Vec3 top = start * 0.5f + Vec3{0, std::max(_options.ItemFlyArcHeight, engine::Length(start) / 2), 0};
  row.SetLocalScale(0.2f);
  co_await Tween::Value(row, 0, 1, ItemFlyDuration,
                        [&row, start, top](float t) {
                          row.SetLocalPosition(GameData::GetBezierPoint(t, start, top, {}));
                          row.SetLocalScale(0.2f + 0.8f * t);
                        })
      .Ease(Ease::Linear)
      .Unscaled();
  SoundManager::current()->ButtonClickGiftGetSound();
  for (const Ref<StarAwardItemControl>& cell : ItemListParent->cells) Swell(*cell, 1.25f, 0.4);
  co_await Seconds(FlyEndWaitTime - 0.1);

  _stage = Stage::Waiting;
  if (_options.isFromDailyDouble) {
    co_await DoubleEffectAndProcess();
  } else {
    UpdateAdBtnState();
  }
}

void NewGiftControl::UpdateAdBtnState() {
  const bool wanted = _options.isShowDouble && _owed != 0 && !isLuckDouble && !Rewards::Extra(_goods).empty();
  const bool twice = wanted && Videos::IsReady();
  if (wanted && !twice) Videos::Request();
  ShowButtons(!twice, twice);
}

void NewGiftControl::ShowButtons(bool once, bool twice) {
  tapArea->interactable = once;
  GetBtn->SetActive(once);
  GetBtnWithAd->SetActive(twice);
  GetBtnWithAd2->SetActive(twice);
  ItemListParent->OfferTwice(twice);
}

// --- Doubling ---

void NewGiftControl::OnGetBtnWithAd2Click() {
  if (_stage == Stage::Waiting) Videos::Show("DailyRewardDouble");
}

void NewGiftControl::EventProcess(std::string_view, const Value&) { OnDoubleByVideoBack(); }

void NewGiftControl::OnDoubleByVideoBack() {
  if (_stage != Stage::Waiting || !_options.isShowDouble || isLuckDouble) return;
  Start(DoubleEffectAndProcess(), "DoubleEffectAndProcess");
}

Steps NewGiftControl::DoubleEffectAndProcess() {
  _stage = Stage::Doubling;
  isLuckDouble = true;
  OwedRewards::Double(_owed);
  ShowButtons(false, false);
  for (const Ref<StarAwardItemControl>& cell : ItemListParent->cells) {
    Tween::Shake(cell->icon, {8, 8}, 1.7, {.count = 34, .fades = false});
    Tween::Scale(cell->icon, 1.3f, 1.7)
        .Ease(Ease::InQuad)
        .Then(Tween::Scale(cell->icon, 1, 0.3).Ease(Ease::OutBack));
  }
  co_await Seconds(1.7);
  _goods = Rewards::Doubled(_goods);
  ShowCounts();
  SoundManager::current()->CoinAddAudio();
  co_await Seconds(0.1);
  _stage = Stage::Waiting;
  ShowButtons(true, false);
}

// --- Taking ---

bool NewGiftControl::OnBack() {
  OnGetBtnClick();
  return true;
}

void NewGiftControl::OnGetBtnClick() {
  if (_stage != Stage::Waiting) return;
  SoundManager::current()->ButtonClickAudio();
  _stage = Stage::Taken;
  Start(ProcessRewardAndClose(), "ProcessRewardAndClose");
}

Steps NewGiftControl::ProcessRewardAndClose() {
  int coins = 0;
  for (const Good& good : _goods) coins += good.IsCoins() ? good.count : 0;
  if (_owed != 0) _goods = OwedRewards::Settle(_owed);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_GIFT_GET_CLICK);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_LUCKSTAR_SILDER);

  LoadingObj->SetActive(false);
  ItemListParent->OfferTwice(false);
  Tween::Fade(BtnGroup, 0, 0.5);
  FlyToBag();
  After(ItemFlyToBagDuration + 0.4, [this] {        // until then, nothing flies over what lies behind
    if (RewardPopups::AnyWait()) return IsClose();  // else the map would seem free until the next one comes
    LowerHomes();
    Tween::Fade(ItemBagPos, 0, 0.2);
    Get<Popup>()->RemoveBackground();
  });
  if (coins > 0) {
    co_await Seconds(0.2);
    PlayGoldFlyEffect(coins);
  }
  co_await Seconds(2.5);
  IsClose();
}

void NewGiftControl::FlyToBag() {
  std::vector<Ref<StarAwardItemControl>> cells = ItemListParent->cells;
  std::erase_if(cells, [](const Ref<StarAwardItemControl>& cell) { return cell->GetGood().IsCoins(); });
  if (cells.empty()) return;
  const std::vector<Ref<SceneObject>> homes = FlyHome(cells, {}, ItemBagPos, -0.3f, ItemFlyToBagDuration);
  After(ItemFlyToBagDuration, [this, homes] {
    for (const Good& good : _goods) {
      if (!good.IsCoins()) good.incoming.Land();
    }
    Start(ArriveIn(homes, 0));
  });
}

void NewGiftControl::PlayGoldFlyEffect(int goldNum) {
  Vec3 from;
  for (const Ref<StarAwardItemControl>& cell : ItemListParent->cells) {
    if (!cell->GetGood().IsCoins()) continue;
    from = cell->Object().Position();
    GiveWay(*cell);
  }
  FlyCoinsHome(from, goldNum, IncomingOf(_goods, EnumAll::ITEM_ID::Gold));
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_COIN);
}

void NewGiftControl::IsClose() {
  Get<Popup>()->Close();
  if (MapScene::instance) MapScene::instance->OpenObjectivesAfterLuckySpinClose();
}
