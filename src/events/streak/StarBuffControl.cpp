#include "events/streak/StarBuffControl.h"

#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "map/road/MapScene.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

void StarBuffControl::Started() {
  Every(1, [this] {
    if (!GameData::instance()->IsActivityOpen("starup")) Get<Popup>()->Close();
  });
}

void StarBuffControl::StarMoreButtonClick() {
  Get<Popup>()->Close();
  MapScene::instance->StarMoreButtonClick();
}

void BuildStarBuff(SceneObject& window) {
  auto& control = window.Add<StarBuffControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_STAR_UP_TITLE", .size = {960, 1220}});
  engine::Image& sky = AddPicture(panel, "Sky", {.at = {0, 170}, .size = {860, 680}}, "streak/starfall");
  AddRays(sky, {230, 110}, 380);
  LetFloat(AddPicture(sky, "Star", {.at = {230, 110}, .size = {210, 210}}, "streak/star_up"));
  AddWords(panel, "About", {.at = {0, -275}, .size = {840, 180}}, "IDS_STAR_UP_ABOUT", 44);
  AddGoldButton(panel, "StarMoreBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {620, 160}},
                "IDS_MORE_STARS_TITLE")
      .onClick.Add(&control, &StarBuffControl::StarMoreButtonClick);
}
