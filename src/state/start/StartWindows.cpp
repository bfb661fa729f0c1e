#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "hud/windows/OutControl.h"
#include "shop/rewards/ErrorShowControl.h"
#include "shop/windows/ShopWaitWinControl.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/start/ShowAds.h"

using engine::Motion;
namespace ui = engine::ui;

namespace {

LocalizationText& AddMessage(const ui::Parent& parent, const ui::Place& place, std::string_view key = {}) {
  return *AddWords(parent, "Text", place, key, 50).Get<LocalizationText>();
}

constexpr ui::Place kAnswer{.anchor = ui::kBottom, .at = {0, 130}, .size = {560, 160}};

// The back key leaves it alone: on the start scene it asks whether to quit.
void BuildErrorWindow(SceneObject& window) {
  auto& control = window.Add<ErrorShowControl>();
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_COMMON_ERRORSHOW_TITLE", .size = {880, 900}, .backCloses = false});
  control.ErrorText = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  ui::AddImage(panel, "Dragon", {.at = {0, 190}, .size = {280, 280}}, "ui/dragon_fret");
  const ui::Place place{.at = {0, -90}, .size = {760, 240}};
  control.CommonText = AddMessage(panel, place, "IDS_COMMON_ERRORSHOW_OFFLINE");
  control.CommonObj = control.CommonText->Object();
  control.errorText = AddMessage(panel, place);
  control.LogErrorObj = control.errorText->Object();
  control.LogErrorObj->SetActive(false);
  AddGoldButton(panel, "OkBtn", kAnswer, "IDS_COMMON_CONFIRM")
      .onClick.Add(window.Get<Popup>().get(), &Popup::Dismiss);
}

void BuildQuitWindow(SceneObject& window) {
  auto& control = window.Add<OutControl>();
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_QUIT_TITLE", .size = {880, 980}, .backCloses = false});
  ui::AddImage(panel, "Dragon", {.at = {0, 220}, .size = {300, 300}}, "ui/dragon_idle");
  AddMessage(panel, {.at = {0, -20}, .size = {760, 140}}, "IDS_QUIT_TEXT");
  AddVioletButton(panel, "QuitBtn", {.anchor = ui::kBottom, .at = {0, 120}, .size = {460, 130}},
                  "IDS_QUIT_LEAVE")
      .onClick.Add(&control, &OutControl::QuitGame);
  AddGoldButton(panel, "StayBtn", {.anchor = ui::kBottom, .at = {0, 290}, .size = kAnswer.size},
                "IDS_QUIT_STAY")
      .onClick.Add(window.Get<Popup>().get(), &Popup::Dismiss);
}

// Keeps fingers away from the shop until it has answered.
void BuildWaitOverlay(SceneObject& overlay) {
  static const engine::ClipTable clips = {
      {.name = "Wait", .length = 2, .loop = true, .motion = {Motion::Breathe(0.06f), Motion::Spin()}}};
  engine::UiRect::Ensure(overlay).place = ui::Filling();
  overlay.Add<ShopWaitWinControl>();
  ui::AddImage(overlay, "Dark", ui::Filling(), {}, engine::Color{10 / 255.f, 10 / 255.f, 10 / 255.f, 0.6f});
  ui::AddImage(overlay, "Panel", {.size = {760, 460}}, "ui/window_panel");
  engine::Image& orb = ui::AddImage(overlay, "Orb", {.at = {0, 60}, .size = {220, 220}}, "jewels/orb");
  orb.Object().Add<engine::Animator>().Use(clips, "Wait");
  AddLabel(overlay, "Text", {.at = {0, -130}, .size = {660, 100}}, "IDS_COMMON_SHOP_WAIT",
           {.size = 56, .outlineWidth = 6});
}

// One of the two windows that announce an advert. There is no other way out than its button.
ShowAds& BuildAdvertWindow(SceneObject& window, std::string_view choice) {
  auto& control = window.Add<ShowAds>();
  engine::Image& panel = BuildWindow(
      window,
      {.title = "IDS_COMMON_SHOW_ADS_TITLE", .size = {820, 720}, .hasCross = false, .backCloses = false});
  ui::AddImage(panel, "Picture", {.at = {0, 130}, .size = {240, 240}}, "ui/video");
  control.TimeText = AddMessage(panel, {.at = {0, -60}, .size = {700, 130}});
  AddGoldButton(panel, "GoBtn", kAnswer, choice);
  return control;
}

engine::Button& GoButton(const SceneObject& window) {
  return *window.Child("Panel/GoBtn")->Get<engine::Button>();
}

// In a level: the advert follows by itself.
void BuildShowAds(SceneObject& window) {
  ShowAds& control = BuildAdvertWindow(window, "IDS_COMMON_SHOW_ADS_NOW");
  GoButton(window).onClick.Add(&control, &ShowAds::ShowIVideo);
}

// After a level: the player goes on, and the advert comes then.
void BuildShowAds2(SceneObject& window) {
  ShowAds& control = BuildAdvertWindow(window, "IDS_COMMON_CONTINUE");
  Popup& popup = *window.Get<Popup>();
  GoButton(window).onClick.Add(&control, [&control, &popup] {
    control.CloseWin();
    popup.Dismiss();
  });
}

}  // namespace

void AddStartWindows(engine::Templates& templates) {
  templates.Add(std::string(Configure::ErrorShow()), BuildErrorWindow);
  templates.Add(std::string(Configure::Out()), BuildQuitWindow);
  templates.Add(std::string(Configure::ShopWaitWin()), BuildWaitOverlay);
  templates.Add(std::string(Configure::ShowAds()), BuildShowAds);
  templates.Add(std::string(Configure::ShowAds2()), BuildShowAds2);
}
