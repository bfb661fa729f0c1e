#include "shop/awards/Notices.h"

#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

namespace {

void BuildInformation(InformationPopup& popup, const Notice& notice) {
  SceneObject& window = popup.Object();
  BuildPlainNotice(window, notice);
  popup.TitleText = window.Child("Panel/TitlePlate/Title")->Get<LocalizationText>();
  popup.TextualText = window.Child("Panel/Text")->Get<LocalizationText>();
}

}  // namespace

AnimatedButton& BuildNotice(SceneObject& window, const Notice& notice) {
  engine::Image& panel = BuildWindow(window, {.title = notice.title,
                                              .size = {860, 900},
                                              .hasCross = notice.canClose,
                                              .backCloses = notice.canClose});
  AddPicture(panel, "Picture", {.at = {0, 170}, .size = {300, 300}}, notice.picture);
  AddWords(panel, "Text", {.at = {0, -85}, .size = {720, 190}}, notice.text, 48);
  return AddGoldButton(panel, "GoBtn", {.anchor = ui::kBottom, .at = {0, 160}, .size = {560, 170}},
                       notice.button);
}

void BuildPlainNotice(SceneObject& window, const Notice& notice) {
  AnimatedButton& button = BuildNotice(window, notice);
  button.onClick.Add(window.Get<Popup>().get(), &Popup::Close);
}

void InformationPopup::OnLocalize() {
  TitleText->Say(std::string(TitleText->KeyString), "123456");
  TextualText->Say(std::string(TextualText->KeyString), Configure::instance()->GetRecoveryTime() / 60);
}

void BuildFuli2(SceneObject& window) {
  BuildInformation(window.Add<Fuli_2Control>(), {"IDS_LIFE_TITLE", "shop/hearts", "IDS_LIFE_ABOUT"});
}

void BuildFuli3(SceneObject& window) {
  BuildInformation(window.Add<Fuli_3Control>(), {"IDS_REWARD_TITLE", "shop/box", "IDS_REWARD_ABOUT"});
}
