#include "core/PopupOpener.h"

#include "core/Popup.h"
#include "core/SceneObjectWrap.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "state/GameData.h"

void PopupOpener::OpenPopup(bool openMust, std::string_view ParentCanvasName, bool NotAddBg) {
  if (!openMust && GameData::instance()->IsLoadingShow) return;
  const Ref<SceneObject> canvas = SceneObject::Find(ParentCanvasName);
  if (!canvas)
    return engine::Log::Error("{}: there is no canvas {} to open on", popupPrefab, ParentCanvasName);
  popup = engine::Instantiate(popupPrefab, {.parent = canvas.get()});
  if (popup) popup->Get<Popup>()->Open(NotAddBg, ParentCanvasName);
}
