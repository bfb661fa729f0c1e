#include "shop/rewards/RewardPopups.h"

#include <algorithm>

#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Scenes.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// The next one comes over the last as that closes: a tap between them would reach the map.
bool MayOpen() {
  const auto isTaken = [](const Ref<Popup>& window) {
    return window->IsClosing() || !(window->Get<GiftControl>() || window->Get<NewGiftControl>());
  };
  const GameData& player = *GameData::instance();
  return !player.IsLoadingShow && !engine::scenes().IsChanging() && SceneObject::Find("CanvasH") &&
         std::ranges::all_of(PopupManager::Instance()->All(), isTaken);
}

}  // namespace

void RewardPopups::Give(std::string_view reward, EnumAll::OutputType source, NewGiftOptions options) {
  const int id = OwedRewards::Add(reward, Rewards::ChangeOutputType(source));
  if (options.isFromDailyDouble) OwedRewards::Double(id);
  ShowOwed(id, std::move(options));
}

void RewardPopups::GiveInBox(GiftControl::Info claim, std::string_view title) {
  const int id = OwedRewards::Add(claim.itemList, claim.outPutType);
  Queue([id, claim = std::move(claim), key = std::string(title)] {
    const Goods goods = OwedRewards::Settle(id);
    if (goods.empty()) return;
    const Ref<GiftControl> gift = OpenGift();
    gift->Show(goods, claim);
    if (!key.empty()) gift->SetTitleStr(key);
  });
}

void RewardPopups::Show(Goods goods, std::string_view title) {
  if (goods.empty()) return;
  Queue([goods = std::move(goods), key = std::string(title)] {
    const Ref<GiftControl> gift = OpenGift();
    gift->Show(goods);
    if (!key.empty()) gift->SetTitleStr(key);
  });
}

void RewardPopups::ShowOwed(int id, NewGiftOptions options) {
  Queue([id, options] {
    if (OwedRewards::Find(id)) OpenNewGift()->SetOwed(id, options);
  });
}

void RewardPopups::ShowOwed() {
  for (const OwedRewards::Entry& owed : OwedRewards::All()) ShowOwed(owed.id, {});
}

void RewardPopups::Queue(std::function<void()> open) {
  RewardPopups& popups = *Instance();
  popups._waiting.push_back(std::move(open));
  if (!popups._turns) popups._turns = popups.Start(popups.TakeTurns(), "TakeTurns");
}

Steps RewardPopups::TakeTurns() {
  while (!_waiting.empty()) {
    co_await NextFrame();
    if (!MayOpen()) continue;
    const std::function<void()> open = std::move(_waiting.front());
    _waiting.pop_front();
    engine::Guarded("RewardPopups", "opening", open);
  }
}

bool RewardPopups::IsOpen() {
  return SceneObject::Find("Gift(Clone)") || SceneObject::Find("NewGift(Clone)");
}

bool RewardPopups::IsBusy() { return IsOpen() || AnyWait(); }
bool RewardPopups::AnyWait() { return !Instance()->_waiting.empty(); }

Ref<GiftControl> RewardPopups::OpenGift(std::string_view canvas) {
  const Ref<SceneObject> window = OpenWindow(Configure::Gift(), canvas);
  return window ? window->Get<GiftControl>() : nullptr;
}

Ref<NewGiftControl> RewardPopups::OpenNewGift(std::string_view canvas) {
  const Ref<SceneObject> window = OpenWindow(Configure::NewGift(), canvas);
  return window ? window->Get<NewGiftControl>() : nullptr;
}
