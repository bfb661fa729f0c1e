#include "map/settings/TipBubble.h"

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"

namespace ui = engine::ui;

TipBubble AddTipBubble(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                       std::string clip) {
  constexpr double kStays = 2.4;
  engine::UiRect& root = ui::AddRect(parent, name, place);
  root.Object().Add<engine::CanvasGroup>().catchesTouches = false;
  root.Object().Add<Animator>().Use(
      {{.name = std::move(clip),
        .length = kStays,
        .tracks = {engine::Track::Scale("Bubble", {{0, 0.6f}, {0.2, 1, engine::Ease::OutBack}}),
                   engine::Track::Alpha("", {{0, 0}, {0.1, 1}, {kStays - 0.2, 1}, {kStays, 0}})},
        .end = engine::AtEnd::Hide}});
  engine::Image& bubble = ui::AddImage(root, "Bubble", ui::Filling(), "ui/speech_bubble");
  LocalizationText& text =
      AddLabel(bubble, "Text", ui::Filling(22), "", {.size = 42, .color = engine::Color::Rgb(0x3a2280)});
  text.wraps = text.IsOpenLocalize = true;
  return {Hidden(root), text};
}

void PopUp(const Look<SceneObject>& bubble) {
  if (!bubble) return;
  bubble->SetActive(true);
  bubble->Get<Animator>()->Play();
}
