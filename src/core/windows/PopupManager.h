#pragma once

#include <span>
#include <vector>

#include "core/Singleton.h"
#include "engine/base/Math.h"
#include "engine/scene/Ref.h"

namespace engine {
class Collider;
}

class Popup;

// Knows the windows that are open, in the order in which they came up.
class PopupManager : public Singleton<PopupManager> {
 public:
  void Add(Popup& popup);
  void Remove(const Popup& popup);
  bool NothingIsShowing() const { return _popUpList.empty(); }
  const std::vector<engine::Ref<Popup>>& All() const { return _popUpList; }
  std::span<const engine::Ref<Popup>> After(const Popup& popup) const;  // those that came up later

  bool Covers(engine::Vec2 pixel) const;
  engine::Ref<engine::Collider> PressedCollider() const;  // none if a window lies in front of it

 private:
  std::vector<engine::Ref<Popup>> _popUpList;
};
