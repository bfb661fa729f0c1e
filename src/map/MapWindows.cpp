#include "map/MapWindows.h"

#include <algorithm>

#include "core/windows/PopupManager.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardPopups.h"

namespace MapWindows {

bool AnyOpen(std::initializer_list<std::string_view> names) {
  return std::ranges::any_of(names, [](std::string_view name) { return SceneObject::Find(name) != nullptr; });
}

bool RewardOpen() { return RewardPopups::IsBusy(); }

bool RewardInTheWay() {
  const Ref<NewGiftControl> gift = SceneObject::FindFirst<NewGiftControl>();
  return RewardOpen() && !(gift && gift->IsTaken());
}

bool IsShown(const Ref<SceneObject>& object) { return object && object->ActiveInScene(); }

bool NoneOpen() { return PopupManager::Instance()->NothingIsShowing() && !RewardOpen(); }

engine::Wait Gone(Ref<SceneObject> window) {
  return While([window = std::move(window)] { return IsShown(window); });
}

engine::Wait AllClosed() { return Until(NoneOpen); }

}  // namespace MapWindows
