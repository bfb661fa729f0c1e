#include "core/windows/PopupManager.h"

#include <algorithm>

#include "core/windows/Popup.h"

void PopupManager::Add(Popup& popup) { _popUpList.emplace_back(popup); }

void PopupManager::Remove(const Popup& popup) {
  const auto found = std::ranges::find(_popUpList, &popup, &Ref<Popup>::get);
  if (found != _popUpList.end()) _popUpList.erase(found);
}
