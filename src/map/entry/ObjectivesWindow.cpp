#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "map/Templates.h"
#include "map/entry/ObjectivesNewControl.h"

namespace ui = engine::ui;

namespace {

ObjectivesNewControl::Target AddTarget(engine::Image& row) {
  engine::UiRect& slot = ui::AddRect(row, "Target", {.size = {180, 230}});
  ObjectivesNewControl::Target target;
  target.slot = slot.Object();
  target.picture = ui::AddImage(slot, "Picture", {.at = {0, 32}, .size = {150, 150}});
  target.picture->keepsShape = true;
  target.count = AddFigure(slot, "Count", {.at = {0, -80}, .size = {170, 80}}, 66);
  slot.Object().SetActive(false);
  return target;
}

void Build(SceneObject& window, const char* panelSprite) {
  ObjectivesNewControl& control = window.Add<ObjectivesNewControl>();
  control.transition = window.Add<SceneTransition>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_LEVEL_NUMBER",
                                              .size = {900, 960},
                                              .panel = panelSprite,
                                              .hasCross = false,
                                              .backCloses = false});
  control.LevelNumberText = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  AddWords(panel, "ClearThese", {.at = {0, 310}, .size = {760, 70}}, "IDS_LEVEL_CLEAR_THESE", 50);
  engine::Image& row = AddWell(panel, "Targets", {.at = {0, 110}, .size = {780, 290}});
  row.Object().Add<engine::RowLayout>();
  for (auto& target : control.TargetList) target = AddTarget(row);

  AnimatedButton& play = AddGoldButton(
      panel, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 280}, .size = {720, 170}}, "IDS_PLAY");
  play.onClick.Add(&control, &ObjectivesNewControl::PlayGameClick);
  control.PlayBtnText = play.Object().GetInChildren<LocalizationText>(true);
  AddVioletButton(panel, "MapBtn", {.anchor = ui::kBottom, .at = {0, 115}, .size = {420, 125}},
                  "IDS_LEVEL_TO_MAP")
      .onClick.Add(&control, &ObjectivesNewControl::CloseWithFun);
}

}  // namespace

void AddObjectivesWindows(engine::Templates& templates) {
  templates.Add("UI/LevelMap/LevelStart/ObjectivesNew",
                [](SceneObject& window) { Build(window, "ui/window_panel"); });
  templates.Add("UI/LevelMap/LevelStart/ObjectivesDifficulty",
                [](SceneObject& window) { Build(window, kHardPanel); });
}
