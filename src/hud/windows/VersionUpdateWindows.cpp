#include "core/util/URLManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "hud/Templates.h"
#include "hud/windows/VersionUpdateGift.h"
#include "hud/windows/VersionUpdateTips.h"
#include "shop/awards/Notices.h"
#include "shop/rewards/GiftControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr std::string_view kGift = "13#30";  // half an hour of lives

void RememberVersion() {
  engine::store().SetInt(Configure::old_version_code, Configure::cur_version_code);
  engine::store().Flush();
}

}  // namespace

void VersionUpdateTips::Started() {
  GooglePlay->SetActive(true);
  iOS->SetActive(false);
}

void VersionUpdateTips::GoToUpdate() {
  RememberVersion();
  engine::links().Open(URLManager::GooglePlusURL());
}

void VersionUpdateGift::GetGift() {
  if (Get<Popup>()->IsClosing()) return;  // it is given once
  Get<Popup>()->Close();
  RememberVersion();
  GameData::instance()->AdAddLifeOne = true;
  const Ref<SceneObject> gift = OpenWindow(Configure::Gift(), "CanvasH");
  if (!gift) return;
  gift->Get<GiftControl>()->SetCommonInfo(
      {.itemList = std::string(kGift), .outPutType = EnumAll::OutputType::update, .GetItem = true});
}

void BuildVersionUpdateTips(SceneObject& window) {
  VersionUpdateTips& tips = window.Add<VersionUpdateTips>();
  tips.GooglePlay = tips.iOS = nullptr;  // a desktop has no store's badge
  BuildNotice(window, {.title = "IDS_UPDATE_TITLE",
                       .picture = "ui/app_icon",
                       .text = "IDS_UPDATE_TEXT",
                       .button = "IDS_UPDATE_GO"})
      .onClick.Add(&tips, &VersionUpdateTips::GoToUpdate);
}

void BuildVersionUpdateGift(SceneObject& window) {
  VersionUpdateGift& gift = window.Add<VersionUpdateGift>();
  BuildNotice(window, {.title = "IDS_UPDATE_GIFT_TITLE",
                       .picture = "ui/gift_closed",
                       .text = "IDS_UPDATE_GIFT_TEXT",
                       .button = "IDS_UPDATE_GIFT_TAKE"})
      .onClick.Add(&gift, &VersionUpdateGift::GetGift);
}
