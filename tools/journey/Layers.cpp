#include "journey/Layers.h"

#include <fmt/format.h>

#include <algorithm>
#include <tuple>

#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Canvas.h"
#include "journey/Diary.h"
#include "journey/Sight.h"

namespace {

// As they are drawn: by their canvases, and on one by their turn.
auto Nearness(const SceneObject& window) {
  const SceneObject* onCanvas = &window;
  while (onCanvas->Parent()->Parent()) onCanvas = onCanvas->Parent();
  const engine::Canvas& canvas = *onCanvas->Parent()->Get<engine::Canvas>();
  return std::tuple(canvas.layer, canvas.order, onCanvas->SiblingIndex());
}

}  // namespace

void Layers::Check() {
  constexpr long kMoment = 20;  // frames
  const std::vector<Ref<Popup>>& open = PopupManager::Instance()->All();
  const Ref<Popup> newest = open.empty() ? nullptr : open.back();
  if (std::exchange(_newest, newest) != newest) {
    _since = engine::clock().Frame();
    _older =
        std::ranges::count(_open, newest) == 0 ? _open : decltype(_open){};  // or the one above it closed
  }
  _open = open;
  if (_newest && engine::clock().Frame() - _since == kMoment) Compare();
}

void Layers::Compare() {
  if (_newest->mayLieBehind) return;
  const std::vector<Ref<Popup>>& open = PopupManager::Instance()->All();
  for (const Ref<Popup>& older : _older) {
    if (std::ranges::count(open, older) == 0 || older == _newest || older->IsClosing() ||
        older->Object().IsLeaving())
      continue;
    if (Nearness(older->Object()) > Nearness(_newest->Object()))
      _diary.Fault(fmt::format("{} has opened behind {}", Sight::NameOf(_newest->Object()),
                               Sight::NameOf(older->Object())));
  }
}
