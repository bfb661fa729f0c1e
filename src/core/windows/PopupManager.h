#pragma once

#include <vector>

#include "core/Singleton.h"
#include "engine/scene/Ref.h"

class Popup;

// Knows the windows that are open, in the order in which they came up.
class PopupManager : public Singleton<PopupManager> {
 public:
  void Add(Popup& popup);
  void Remove(const Popup& popup);
  bool NothingIsShowing() const { return _popUpList.empty(); }
  const std::vector<engine::Ref<Popup>>& All() const { return _popUpList; }

 private:
  std::vector<engine::Ref<Popup>> _popUpList;
};
