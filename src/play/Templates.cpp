#include "play/Templates.h"

#include "core/SceneTransition.h"
#include "engine/Camera.h"
#include "engine/Templates.h"
#include "engine/ui/Build.h"

namespace ui = engine::ui;

namespace {

void AddWayBack(engine::Canvas& canvas) {
  engine::Button& button =
      ui::AddButton(canvas, "BackBtn", {.anchor = ui::kBottomLeft, .at = {120, 120}, .size = {150, 150}},
                    {.sprite = "ui/button_round"});
  ui::AddImage(button, "Icon", ui::Filling(32), "ui/home").catchesTouches = false;
  auto& door = button.Object().Add<SceneTransition>();
  door.scene = "LevelMap 1";
  button.onClick.Add(&door, [&door] { door.PerformTransition(); });
}

void BuildLevelScene() {
  SceneObject::Make("Main Camera").Add<engine::Camera>();
  engine::Canvas& canvas = ui::AddCanvas("Canvas");
  ui::AddImage(canvas, "Sky", {.size = {1080, 2400}}, "board/sky");
  AddWayBack(canvas);
  ui::AddCanvas("CanvasH", {.order = 100});
  ui::AddCanvas("CanvasO", {.order = 200});
}

}  // namespace

void AddPlayTemplates(engine::Templates& templates) { templates.AddScene("PlayNew", BuildLevelScene); }
