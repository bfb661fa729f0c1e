#include "shop/windows/LoadingBgControl.h"

#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "services/social/Account.h"

void LoadingBgControl::Activated() {
  After(delay, [this] {
    if (Get<Popup>()->IsClosing()) return;
    Get<Popup>()->Close();
    Account::Instance()->SocialLoginFailWinOpen();
  });
}

void LoadingBgControl::ShowError(std::string_view errorStr, float waittime, bool close) {
  if (!errorStr.empty()) LoadingText->Say(errorStr);
  if (close) After(waittime, [this] { Get<Popup>()->Close(); });
}

void BuildLoadingBg(SceneObject& window) {
  BuildStageWindow(window);
  LetFloat(AddPicture(window, "Orb", {.at = {0, 60}, .size = {220, 220}}, "jewels/orb"), 16);
  window.Add<LoadingBgControl>().LoadingText =
      AddWords(window, "Text", {.at = {0, -170}, .size = {900, 180}}, "IDS_COMMON_SHOP_WAIT", 56)
          .Get<LocalizationText>();
}
