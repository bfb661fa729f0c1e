#include "core/windows/PopupManager.h"

#include <algorithm>

#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/motion/Collider.h"
#include "engine/ui/UserInterface.h"

void PopupManager::Add(Popup& popup) { _popUpList.emplace_back(popup); }

void PopupManager::Remove(const Popup& popup) {
  const auto found = std::ranges::find(_popUpList, &popup, &Ref<Popup>::get);
  if (found != _popUpList.end()) _popUpList.erase(found);
}

std::span<const Ref<Popup>> PopupManager::After(const Popup& popup) const {
  const auto found = std::ranges::find(_popUpList, &popup, &Ref<Popup>::get);
  return found == _popUpList.end() ? std::span<const Ref<Popup>>() : std::span(found + 1, _popUpList.end());
}

bool PopupManager::Covers(engine::Vec2 pixel) const {
  const Ref<SceneObject> front = engine::userInterface().ElementAt(pixel);
  return front && (front->Name() == "PopupBackground" || front->GetInParents<Popup>());
}

Ref<engine::Collider> PopupManager::PressedCollider() const {
  const Ref<engine::Collider> pressed = engine::Collider::Pressed();
  return pressed && !Covers(engine::input().Touches().front().position) ? pressed : nullptr;
}
