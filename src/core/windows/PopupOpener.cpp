#include "core/windows/PopupOpener.h"

#include "core/util/SceneObjectWrap.h"
#include "core/windows/Popup.h"
#include "engine/base/Log.h"
#include "engine/scene/Templates.h"
#include "state/save/GameData.h"

Ref<SceneObject> OpenWindow(std::string_view path, std::string_view canvas, bool NotAddBg) {
  const Ref<SceneObject> parent = SceneObject::Find(canvas);
  if (!parent) {
    engine::Log::Error("{}: there is no canvas {} to open on", path, canvas);
    return nullptr;
  }
  const Ref<SceneObject> window = engine::Instantiate(path, {.parent = parent.get()});
  if (window) window->Get<Popup>()->Open(NotAddBg, canvas);
  return window;
}

void PopupOpener::OpenPopup(bool openMust, std::string_view ParentCanvasName, bool NotAddBg) {
  if (!openMust && GameData::instance()->IsLoadingShow) return;
  popup = OpenWindow(popupPrefab, ParentCanvasName, NotAddBg);
}
