#include "map/settings/UISettingsPopup.h"

#include <fmt/format.h>

#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "core/util/URLManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "map/road/MapScene.h"
#include "map/settings/IconSideType.h"
#include "map/settings/Mail.h"
#include "map/settings/TipBubble.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

bool IsDevelopersBuild() {
  const std::vector<std::string> parts = engine::Split(engine::device().version, '.');
  return parts.size() > 2 && engine::ToInt(parts[2]) == Configure::debug_marker;
}

void OpenOnTop(PopupOpener& opener) {
  if (opener.popup) return;
  opener.OpenPopup();
  if (MapScene::instance) MapScene::instance->CurOpenWin2 = opener.popup;
}

}  // namespace

UISettingsPopup::UISettingsPopup()
    : Subscriber({EventNameConfig::EVENT_SYSTEM_HINT_TIPS, EventNameConfig::EVENT_SYSTEM_MUSIC_TIPS,
                  EventNameConfig::EVENT_SYSTEM_SOUND_TIPS},
                 Hears::SinceCreated) {
  _coinsAtOnce = 1000000;
}

void UISettingsPopup::Created() {
  ShowVersions();
  ShowBoosters();
  GM_BTN->SetActive(IsDeveloper());
  if (IsDevelopersBuild()) LoadTuning();
}

void UISettingsPopup::ShowVersions() {
  const Configure& s = *Configure::instance();
  CurVersion->text = fmt::format("Ver:{}.{}", engine::device().version, s.maxLevel);
  ABVersion->text = fmt::format("({}{}{}{}{}{}{}{})", s.s5_ab_luckyspin_nofree, s.s5_ab_insert_frequency,
                                s.s5_ab_level_adgift, s.s5_ab_stargift_double, s.s5_ab_insert_video_pro,
                                s.s5_ab_winbuff_webcheck, s.s5_ab_winbuff_ten, s.s5_ab_flytarget);
}

// The profile is edited, and a consent taken back, in windows above this one.
void UISettingsPopup::Update() {
  const Configure& settings = *Configure::instance();
  NameText->text = settings.UserNameShow;
  _EURuleButton->SetActive(AdService::current && AdService::current->IsGDPRObtained());
  if (_worn != std::pair(settings.UserHeadId, settings.UserHeadSideId)) SetIconSide();
}

void UISettingsPopup::SetIconSide() {
  constexpr float kScale = 0.7f;
  const Configure& settings = *Configure::instance();
  _worn = {settings.UserHeadId, settings.UserHeadSideId};
  IconSideType::Replace(CurIcon, Configure::PersonIcon(settings.UserHeadId), *IconObj, kScale);
  IconSideType::Replace(CurSide, Configure::PersonSide(settings.UserHeadSideId), *SideObj, kScale);
}

void UISettingsPopup::EventProcess(std::string_view cmd, const Value&) {
  const auto tell = [this](bool on, int firstKey) {
    Hint_TipsText->Say("IDS_COMMON_SYSTEM_WIN_" + std::to_string(on ? firstKey : firstKey + 1));
    PopUp(Hint_Tips);
  };
  if (cmd == EventNameConfig::EVENT_SYSTEM_HINT_TIPS) tell(Configure::instance()->GetHintTips(), 18);
  if (cmd == EventNameConfig::EVENT_SYSTEM_MUSIC_TIPS) tell(engine::store().GetInt("music_on") == 1, 20);
  if (cmd == EventNameConfig::EVENT_SYSTEM_SOUND_TIPS) tell(engine::store().GetInt("sound_on") == 1, 22);
}

// --- Boosters ---

void UISettingsPopup::ShowBoosters() {
  constexpr int kLastBooster = 8;
  std::size_t filled = 0;
  for (int id = 0; id <= kLastBooster; ++id) {
    const int count = GameData::instance()->GetItemNum(static_cast<EnumAll::ITEM_ID>(id));
    if (count > 0) ItemListPackage.at(filled++)->Get<SystemItemControl>()->SetInfo(id, IconRes.at(id), count);
  }
  NoItemsObj->SetActive(filled == 0);
}

void UISettingsPopup::ShowTips(int id, engine::Vec3 position) {
  ItemInfoText->Say("IDS_COMMON_SHOPPROP_WIN_2_" + std::to_string(id));
  ItemInfoObj->SetPosition(position);
  ItemInfoObj->Get<ItemInfoControl>()->PlayShow();
}

void SystemItemControl::SetInfo(int anId, std::string sprite, int num) {
  id = anId;
  IconObj->SetActive(true);
  ItemBg->sprite = std::move(sprite);
  ItemNum->text = "x" + std::to_string(num);
}

void SystemItemControl::Click() {
  Object().GetInParents<UISettingsPopup>()->ShowTips(id, Object().Position() + engine::Vec3{0.05f, 1.5f});
}

void ItemInfoControl::PlayShow() {
  engine::UiRect::Of(*Object().Child("Bubble"))->place.at.x = -0.8f * Get<engine::UiRect>()->place.at.x;
  PopUp(Object());
}

// --- Doors ---

void UISettingsPopup::LanguageButtonClick() { OpenOnTop(*LanguagePopup); }
void UISettingsPopup::PrivocyPolicyButtonClick() { OpenOnTop(*PrivocyPolicyPopup); }
void UISettingsPopup::SocialButtonClick() { OpenOnTop(*SocialPopup); }
void UISettingsPopup::OpenGM() { OpenPanel(); }

void UISettingsPopup::EditHeadInfo() {
  if (MapScene::instance) MapScene::instance->EditHeadInfo();
}

void UISettingsPopup::OnEURuleButtonClick() {
  if (MapScene::instance) MapScene::instance->OpenResetGDPRDlg();
}

void UISettingsPopup::PingfenButtonClick() {
  if (!MapScene::instance) return;
  MapScene::instance->PingfenButtonClick();
  CurPopup->Close();
}

void UISettingsPopup::SendEmail() {
  const Configure& settings = *Configure::instance();
  OpenMail(URLManager::Email(), URLManager::EmailSubject,
           fmt::format(
               "GuestID: {}\r\nLevel: {}{}\r\nVersion: {}\r\n{}\r\nPlease describe your problem here: \r\n",
               settings.DeviceId, GameData::instance()->firstPay == 1 ? "S" : "", settings.level,
               engine::device().version, std::string(60, '-')));
}

void UISettingsPopup::VersionBtn() {
  constexpr int kTaps = 5;
  if (!IsDevelopersBuild() || ++ClickNum < kTaps) return;
  Configure::instance()->versionDebug = Configure::debug_marker;
  GM_BTN->SetActive(true);
  if (MapScene::instance) MapScene::instance->GMBtn->SetActive(true);
}

// --- To another scene ---

void UISettingsPopup::ButtonClickAudio() { SoundManager::current()->ButtonClickAudio(); }

// --- Neither the game nor a tool calls these ---

void UISettingsPopup::GoToMap() {
  if (GameData::instance()->IsLoadingShow) return;
  ButtonClickAudio();
  if (MyAdRotator::current) MyAdRotator::current->HideBanner();
  toMap->PerformTransition();
}

void UISettingsPopup::OpenPrivacy() { engine::links().Open(URLManager::PrivacyURL()); }

void UISettingsPopup::OpenService() { engine::links().Open(URLManager::ServiceURL()); }

void UISettingsPopup::Replay() {
  if (GameData::instance()->IsLoadingShow) return;
  ButtonClickAudio();
  Configure::instance()->autoPopup = Configure::instance()->level;
  toMap->PerformTransition();
}
