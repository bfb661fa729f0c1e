#include "events/collect/CollectActivityNotEnough.h"

#include "core/text/LocalizationText.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;
using engine::Motion;

void CollectActivityNotEnough::SetText(std::string_view key) { TipsText->Say(key); }

void BuildNotEnough(SceneObject& notice) {
  static const engine::ClipTable clips = {
      {.name = "Come", .length = 0.25, .motion = {Motion::ScaleIn()}, .next = "Stay"},
      {.name = "Stay", .length = 1.4, .next = "Go"},
      {.name = "Go", .length = 0.3, .motion = {Motion::FadeOut()}, .end = engine::AtEnd::Destroy}};
  engine::UiRect::Ensure(notice).place = {.size = {900, 170}};
  notice.Add<Animator>().Use(clips, "Come");
  ui::AddImage(notice, "Card", ui::Filling(), kTealCard).catchesTouches = false;
  notice.Add<CollectActivityNotEnough>().TipsText =
      AddWords(notice, "Text", {.at = {0, 4}, .size = {820, 124}}, "", 50).Get<LocalizationText>();
}
