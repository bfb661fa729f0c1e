#include "map/MapWindows.h"

#include <algorithm>

#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/save/GameData.h"

namespace MapWindows {

bool AnyOpen(std::initializer_list<std::string_view> names) {
  return std::ranges::any_of(names, [](std::string_view name) { return SceneObject::Find(name) != nullptr; });
}

bool RewardInTheWay() {
  const auto isInTheWay = [](const Ref<Popup>& window) {
    return window->IsInTheWay() && (window->Get<GiftControl>() || window->Get<NewGiftControl>());
  };
  return RewardPopups::AnyWait() || std::ranges::any_of(PopupManager::Instance()->All(), isInTheWay);
}

bool IsShown(const Ref<SceneObject>& object) { return object && object->ActiveInScene(); }

bool NoneOpen() { return PopupManager::Instance()->NothingIsShowing() && !RewardPopups::IsBusy(); }

bool MayCome() {
  return NoneOpen() && engine::input().Touches().empty() && !GameData::instance()->IsLoadingShow;
}

engine::Wait Gone(Ref<SceneObject> window) {
  return While([window = std::move(window)] { return IsShown(window); });
}

engine::Wait AllClosed() { return Until(MayCome); }

}  // namespace MapWindows
