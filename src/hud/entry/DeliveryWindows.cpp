// The windows that bring boosters to the board.
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "hud/entry/BeginItemWinControl.h"
#include "hud/entry/WinBuffItemWinControl.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

constexpr float kOpens = 1.1f;  // seconds until the lid is off

const engine::ClipTable& BoxClips() {
  static const engine::ClipTable clips = {
      {.name = "GiftBoxWinBuffOpen",
       .length = kOpens,
       .motion = {Motion::Rock(7)},
       .call =
           [](SceneObject& box) {
             box.Child("Picture")->Get<engine::Image>()->sprite = "ui/gift_open";
             box.Child("Tray")->SetActive(true);
           },
       .next = "Lidless"},
      {.name = "Lidless", .length = 0.35, .motion = {Motion::Squash(0.15f)}},
      {.name = "GiftBoxWinBuffClose",
       .length = 0.4,
       .motion = {Motion::ScaleOut()},
       .end = engine::AtEnd::Hide},
  };
  return clips;
}

}  // namespace

void BuildBeginItemWin(SceneObject& window) {
  engine::Image& tray = BuildWindow(window, {.size = {270, 250}, .hasCross = false, .backCloses = false});
  tray.Object().Add<engine::RowLayout>().spacing = {20, 0};
  BeginItemWinControl& control = window.Add<BeginItemWinControl>();
  control.panelObj = tray.Object();
  control.prop = window.Get<Popup>();
  control.prop->backgroundColor.a = 0.4f;
}

void BuildWinBuffItemWin(SceneObject& window) {
  engine::UiRect::Ensure(window).place = ui::Filling();
  WinBuffItemWinControl& control = window.Add<WinBuffItemWinControl>();
  Popup& popup = window.Add<Popup>();
  popup.backgroundColor.a = 0;  // nobody sees it before the box comes
  control.prop = popup;

  engine::UiRect& box = ui::AddRect(window, "Box", {.at = {0, -160}, .size = {520, 520}});
  box.Object().Add<Animator>().Use(BoxClips(), "GiftBoxWinBuffOpen");
  control.WinBuffEffect = box.Object();
  ui::AddImage(box, "Rays", {.size = {1000, 1000}}, "effects/rays", engine::Color{1, 1, 1, 0.5f});
  ui::AddImage(box, "Picture", ui::Filling(), "ui/gift_closed");

  engine::UiRect& tray = ui::AddRect(box, "Tray", {.anchor = ui::kTop, .at = {0, 60}, .size = {700, 160}});
  tray.Object().Add<engine::RowLayout>().spacing = {15, 0};
  for (const char* name : {"Slot1", "Slot2", "Slot3", "Slot4"}) {
    SceneObject& slot = ui::AddRect(tray, name, {.size = {150, 150}}).Object();
    slot.SetActive(false);
    control.panelObjList.emplace_back(slot);
  }
  tray.Object().SetActive(false);
}
