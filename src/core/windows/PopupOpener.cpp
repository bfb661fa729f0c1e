#include "core/windows/PopupOpener.h"

#include <optional>
#include <utility>

#include "core/util/SceneObjectWrap.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "state/save/GameData.h"

namespace {

Ref<SceneObject> OpenOn(const Ref<SceneObject>& canvas, std::string_view path, std::string_view named,
                        bool NotAddBg) {
  if (!canvas) {
    engine::Log::Error("{}: there is no canvas {} to open on", path, named);
    return nullptr;
  }
  const Ref<SceneObject> window = engine::Instantiate(path, {.parent = canvas.get()});
  if (window) window->Get<Popup>()->Open(NotAddBg, canvas->Name());
  return window;
}

}  // namespace

Ref<SceneObject> FrontCanvas(std::string_view lowest) {
  const auto nearness = [](const SceneObject& object) {
    const Ref<engine::Canvas> canvas = object.Get<engine::Canvas>();
    return canvas ? std::optional(std::pair(canvas->layer, canvas->order)) : std::nullopt;
  };
  Ref<SceneObject> front = SceneObject::Find(lowest);
  if (!front) return nullptr;
  for (const Ref<Popup>& popup : PopupManager::Instance()->All()) {
    SceneObject& canvas = popup->Object().Root();
    if (popup->IsClosing() || canvas.IsLeaving()) continue;
    if (nearness(canvas) > nearness(*front)) front = canvas;
  }
  return front;
}

Ref<SceneObject> OpenWindow(std::string_view path, std::string_view canvas, bool NotAddBg) {
  return OpenOn(FrontCanvas(canvas), path, canvas, NotAddBg);
}

Ref<SceneObject> OpenWindowBehind(std::string_view path, std::string_view canvas) {
  const Ref<SceneObject> window = OpenOn(SceneObject::Find(canvas), path, canvas, false);
  if (window) window->Get<Popup>()->mayLieBehind = true;
  return window;
}

void PopupOpener::OpenPopup(bool openMust, std::string_view ParentCanvasName, bool NotAddBg) {
  if (!openMust && GameData::instance()->IsLoadingShow) return;
  popup = OpenWindow(popupPrefab, ParentCanvasName, NotAddBg);
}
