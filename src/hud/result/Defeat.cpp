#include "hud/result/Defeat.h"

#include "core/text/Label.h"
#include "core/text/LocalizationText.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Build.h"
#include "play/GameManager.h"

namespace ui = engine::ui;
using engine::Motion;

void ShowDefeat(SceneObject& window) {
  static const engine::ClipTable clips = {
      {.name = "Sink", .length = 0.9, .motion = {Motion::Squash(0.12f)}, .next = "Sigh"},
      {.name = "Sigh", .length = 3, .loop = true, .motion = {Motion::Breathe(0.02f)}},
      {.name = "Drop", .length = 0.7, .motion = {Motion::SlideIn({0, 160}), Motion::Rock(6)}},
  };
  constexpr float kHeight = 330;
  const Ref<SceneObject> panel = window.Child("Panel");
  if (!panel) return;
  if (GameManager::current) GameManager::current->dragonHead->SetActive(false);  // it has come to the front
  engine::UiRect::Of(*panel)->place.at.y -= kHeight / 2;
  engine::UiRect& above = ui::AddRect(*panel, "Defeat", {.anchor = ui::kTop, .at = {0, 50}});
  above.Object().SetSiblingIndex(0);  // behind the title

  engine::Image& dragon = ui::AddImage(
      above, "Dragon", {.at = {-215, 0}, .size = {kHeight, kHeight}, .pivot = {0.5f, 0}}, "ui/dragon_slump");
  dragon.Object().Add<Animator>().Use(clips, "Sink");
  LocalizationText& words =
      AddLabel(above, "Failed", {.at = {205, 160}, .size = {500, 250}}, "IDS_LEVEL_FAILED",
               {.size = 104, .outlineWidth = 11, .lineSpacing = 0.85f});
  words.wraps = true;
  words.color = engine::Color::Rgb(0xff8a80);
  words.Object().Add<Animator>().Use(clips, "Drop");
}
