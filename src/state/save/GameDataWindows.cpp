#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "shop/rewards/ErrorShowControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// The window that shows errors now, if it isn't on its way out.
Ref<ErrorShowControl> OpenErrorWindow() {
  const Ref<SceneObject> window = SceneObject::Find("ErrorShow(Clone)");
  return window && !window->Get<Popup>()->IsClosing() ? window->Get<ErrorShowControl>() : nullptr;
}

}  // namespace

void GameData::ErrorShow(std::string_view error, bool NotShowStr, std::string_view canvasName) {
  Ref<ErrorShowControl> window = OpenErrorWindow();
  if (!window) {
    const Ref<SceneObject> made = OpenWindow(Configure::ErrorShow(), canvasName);
    if (!made) return;
    window = made->Get<ErrorShowControl>();
  }
  if (NotShowStr) {
    window->SetCommonStr(error);
  } else {
    window->SetErrorStr(error);
  }
}

// Once a run, and neither where a change of scene would take the window away unread, nor in a lesson, whose
// hand would point at it.
void GameData::TellOfFailedSave() {
  if (_hasToldOfFailedSave || !engine::store().HasFailed()) return;
  if (IsLoadingShow || engine::scenes().Name() == "Start" || !SceneObject::Find("Canvas")) return;
  if (SceneObject::Find("GuideManager(Clone)")) return;
  _hasToldOfFailedSave = true;
  ErrorShow("IDS_ERROR_NOT_SAVED", true, "Canvas");
}

bool GameData::ShowPayLoading() {
  if (CheckInternet()) {
    ShowLoading();
    return true;
  }
  // Without a message of its own, the window says that there is no connection.
  OpenWindow(Configure::ErrorShow(), "CanvasH");
  return false;
}

void GameData::ShowLoading() {
  if (shopInstanceObject) return;
  if (const Ref<SceneObject> canvas = FrontCanvas("CanvasH"))
    shopInstanceObject = engine::Instantiate(Configure::ShopWaitWin(), {.parent = canvas.get()});
}

void GameData::ClosePayLoading() {
  if (!shopInstanceObject) return;
  shopInstanceObject->Destroy();
  shopInstanceObject = nullptr;
}
