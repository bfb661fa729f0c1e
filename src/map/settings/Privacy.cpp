#include "map/settings/Privacy.h"

#include "core/bus/EventSystem.h"
#include "core/util/URLManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/files/Store.h"
#include "engine/outside/Links.h"
#include "engine/scene/Templates.h"
#include "map/road/MapScene.h"
#include "services/adverts/AdService.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

// --- Consent to adverts ---

void MapScene::OpenResetGDPRDlg() {
  if (!SceneObject::Find("GDPR_tip(Clone)")) CurOpenWin2 = OpenWindow(Configure::EURule(), "CanvasH");
}

void GDPRTipsDlgControl::Created() {
  CloseButton->onClick.Add(this, &GDPRTipsDlgControl::OnOKButtonClick);
  OKButton->onClick.Add(this, &GDPRTipsDlgControl::OnOKButtonClick);
  ResetGDPRButton->onClick.Add(this, &GDPRTipsDlgControl::OnResetGDPRButtonClick);
}

void GDPRTipsDlgControl::OnOKButtonClick() {
  EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_RESET_GDPR_DLG_CLOSE, {});
  Get<Popup>()->Close();
}

void GDPRTipsDlgControl::OnResetGDPRButtonClick() {
  if (!AdService::current) return;
  AdService::current->ResetGDPR();
  Start(CloseUnlessGiven(), "CloseUnlessGiven");
}

// Nothing is saved of a consent that was taken back.
Steps GDPRTipsDlgControl::CloseUnlessGiven() {
  co_await While([] { return AdService::current && AdService::current->AsksForConsent(); });
  if (!AdService::current || !AdService::current->IsGDPRObtained()) Get<Popup>()->Close();
}

// --- The privacy notice ---

PrivocyPolicyControl::PrivocyPolicyControl()
    : PrivocyPolicyURL(URLManager::PrivacyURL()), TeamOfUseURL(URLManager::ServiceURL()) {}

void PrivocyPolicyControl::OpenPrivocyPolicy() { engine::links().Open(PrivocyPolicyURL); }
void PrivocyPolicyControl::OpenTeamOfUser() { engine::links().Open(TeamOfUseURL); }

void PrivocyPolicyControl::ClosePrivocyPolicy() {
  Configure::instance()->PrivocyPolicyShow = 1;
  engine::store().SetInt(Configure::privocy_policy, 1);
  engine::store().Flush();
}

bool PrivocyPolicyControl::OnBack() {
  ClosePrivocyPolicy();
  Get<Popup>()->Dismiss();
  return true;
}

// --- Their windows ---

namespace {

constexpr float kRow = 140;

// A shield, some words, room for so many buttons below them, and the one that agrees.
engine::Image& BuildNotice(SceneObject& window, WindowFrame frame, std::string_view words, int buttons) {
  frame.size = {900, 960 + kRow * static_cast<float>(buttons)};
  engine::Image& panel = BuildWindow(window, frame);
  AddPicture(panel, "Shield", {.anchor = ui::kTop, .at = {0, -220}, .size = {210, 210}}, "profile/shield");
  AddWords(panel, "Text", {.anchor = ui::kTop, .at = {0, -520}, .size = {760, 360}}, words, 42);
  AddGoldButton(panel, "OkBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {440, 150}},
                "IDS_COMMON_CONFIRM");
  return panel;
}

AnimatedButton& AddRow(engine::Image& panel, std::string_view name, int row, std::string_view key) {
  const float y = -780 - kRow * static_cast<float>(row);
  return AddVioletButton(panel, name, {.anchor = ui::kTop, .at = {0, y}, .size = {680, 124}}, key);
}

Ref<engine::Button> ButtonOf(engine::Image& panel, std::string_view name) {
  return panel.Object().Child(name)->Get<engine::Button>();
}

void BuildConsent(SceneObject& window) {
  auto& consent = window.Add<GDPRTipsDlgControl>();
  engine::Image& panel = BuildNotice(window, {.title = "IDS_CONSENT_TITLE"}, "IDS_CONSENT_GIVEN", 1);
  consent.ResetGDPRButton = AddRow(panel, "ResetBtn", 0, "IDS_CONSENT_RESET");
  consent.OKButton = ButtonOf(panel, "OkBtn");
  consent.CloseButton = ButtonOf(panel, "CloseBtn");
}

void BuildPrivacy(SceneObject& window) {
  using Control = PrivocyPolicyControl;
  auto& notice = window.Add<Control>();
  const bool policy = !notice.PrivocyPolicyURL.empty(), terms = !notice.TeamOfUseURL.empty();
  engine::Image& panel =
      BuildNotice(window, {.title = "IDS_PRIVACY", .backCloses = false}, "IDS_PRIVACY_TEXT", policy + terms);
  if (policy)
    AddRow(panel, "PolicyBtn", 0, "IDS_PRIVACY_POLICY").onClick.Add(&notice, &Control::OpenPrivocyPolicy);
  if (terms)
    AddRow(panel, "TermsBtn", policy, "IDS_PRIVACY_TERMS").onClick.Add(&notice, &Control::OpenTeamOfUser);
  ButtonOf(panel, "CloseBtn")->onClick.Add(&notice, &Control::ClosePrivocyPolicy);
  ButtonOf(panel, "OkBtn")->onClick.Add(&notice, [&notice] { notice.OnBack(); });
}

}  // namespace

void AddPrivacyTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::EURule()), BuildConsent);
  templates.Add(std::string(Configure::PrivocyPolicy()), BuildPrivacy);
}
