/*
 * Builds the account window and keeps it in step with the log-in. The logged-out and the logged-in
 * page are both made at once on the same panel, and Update shows one of them by asking
 * Account::IsLoggedIn. The buttons change nothing in the window themselves: they call Account, and
 * a later Update shows what came of it. AddAccountWindows registers the window and two plain
 * notices under the paths that Account names.
 */
#include "services/social/AccountWindow.h"

#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "services/social/Account.h"
#include "shop/awards/Notices.h"
#include "state/save/GameData.h"
#include "state/start/SocialLoginBack.h"

namespace ui = engine::ui;

namespace {

// Shared by both pages, so the text keeps its place when one gives way to the other.
constexpr ui::Place kWords{.at = {0, -100}, .size = {740, 180}};

SceneObject& AddLoggedOut(engine::Image& panel, AccountWindow& window) {
  engine::UiRect& page = ui::AddRect(panel, "LoggedOut", ui::Filling());
  LetFloat(AddPicture(page, "Cloud", {.at = {130, 210}, .size = {400, 260}}, "map/cloud"));
  AddPicture(page, "Dragon", {.at = {-110, 170}, .size = {330, 330}}, "ui/dragon_idle");
  AddWords(page, "Text", kWords, "IDS_ACCOUNT_INVITE");
  AddGoldButton(page, "LogInBtn", {.anchor = ui::kBottom, .at = {0, 160}, .size = {560, 170}},
                "IDS_ACCOUNT_LOG_IN")
      .onClick.Add(&window, [] { Account::Instance()->SocialLoginButtonClick(); });
  return page.Object();
}

SceneObject& AddLoggedIn(engine::Image& panel, AccountWindow& window) {
  engine::UiRect& page = ui::AddRect(panel, "LoggedIn", ui::Filling());
  AddPicture(page, "Dragon", {.at = {0, 230}, .size = {240, 240}}, "ui/dragon_cheer");
  engine::Image& plate = AddWell(page, "Plate", {.at = {0, 50}, .size = {620, 110}});
  AddPicture(plate, "Check", {.anchor = ui::kLeft, .at = {64, 0}, .size = {76, 76}}, "ui/check");
  // Kept in the window because the name is not known while building; Update writes it.
  window.SocialLoginNameText = AddFigure(plate, "Name", {.size = {400, 90}}, 54);
  AddWords(page, "Text", kWords, "IDS_ACCOUNT_LOGGED_IN");
  AddVioletButton(page, "LogOutBtn", {.anchor = ui::kBottom, .at = {0, 160}, .size = {480, 140}},
                  "IDS_ACCOUNT_LOG_OUT")
      .onClick.Add(&window, [] { Account::Instance()->CallSocialLogout(); });
  return page.Object();
}

// As large as the notices that come up over it.
void BuildAccountWindow(SceneObject& object) {
  engine::Image& panel =
      BuildWindow(object, {.title = "IDS_ACCOUNT_TITLE", .size = {860, 900}, .backCloses = false});
  object.Add<SocialLoginBack>();
  auto& window = object.Add<AccountWindow>();
  // Update uses these and SocialLoginNameText without a null check, so both pages have to be built
  // before it first runs.
  window.SocialNoLoginBtn = AddLoggedOut(panel, window);
  window.SocialLoginBtn = AddLoggedIn(panel, window);
}

}  // namespace

// Activation calls this too, so the window comes up with the right page. Nobody has to tell it
// about a log-in or log-out.
void AccountWindow::Update() {
  SocialNoLoginBtn->SetActive(!Account::IsLoggedIn());
  SocialLoginBtn->SetActive(Account::IsLoggedIn());
  // The name comes from the save, not from SocialManager's MyName, which belongs to the network's
  // profile.
  SocialLoginNameText->text = GameData::instance()->UserName;
}

void AddAccountWindows(engine::Templates& templates) {
  templates.Add(std::string(Account::kWindow), BuildAccountWindow);
  templates.Add(std::string(Account::kSuccessWindow), [](SceneObject& window) {
    BuildPlainNotice(window, {"IDS_ACCOUNT_SUCCESS_TITLE", "ui/dragon_cheer", "IDS_ACCOUNT_LOGGED_IN"});
  });
  templates.Add(std::string(Account::kFailureWindow), [](SceneObject& window) {
    BuildPlainNotice(window, {"IDS_ACCOUNT_FAILED_TITLE", "ui/dragon_fret", "IDS_ACCOUNT_FAILED"});
  });
}
