#include "core/windows/WindowFrame.h"

#include <algorithm>

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/widgets/Purse.h"
#include "core/windows/BackCloses.h"
#include "core/windows/Popup.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Build.h"

using engine::Motion;
namespace ui = engine::ui;

namespace {

const engine::ClipTable& WindowClips() {
  static const engine::ClipTable clips = {
      {.name = "Open", .length = 0.25, .motion = {Motion::ScaleIn()}},
      {.name = "Close", .length = 0.2, .motion = {Motion::ScaleOut()}},
  };
  return clips;
}

AnimatedButton& AddAnswer(const ui::Parent& panel, std::string_view name, const ui::Place& place,
                          std::string_view text, std::string sprite, float size) {
  return AddLabelledButton<AnimatedButton>(panel, name, place,
                                           {.sprite = std::move(sprite),
                                            .text = std::string(text),
                                            .style = {.size = size, .outlineWidth = size / 9}});
}

}  // namespace

engine::Image& BuildWindow(SceneObject& object, const WindowFrame& frame) {
  engine::UiRect::Ensure(object).place = ui::Filling();
  Popup& popup = object.Add<Popup>();
  object.Add<engine::Animator>().Use(WindowClips());
  if (frame.backCloses) object.Add<BackCloses>();

  // Coins fly into the purse above it, which shines through then: a tall panel stands lower.
  constexpr float kPurse = 204, kHalfScreen = 960;
  const float lowered = std::max(0.f, frame.size.y / 2 + kPurse - kHalfScreen);
  engine::Image& panel =
      ui::AddImage(object, "Panel", {.at = {0, -lowered}, .size = frame.size}, frame.panel);
  if (!frame.title.empty()) {
    const float width = frame.size.x * 0.8f;
    engine::Image& plate = ui::AddImage(
        panel, "TitlePlate", {.anchor = ui::kTop, .at = {0, -10}, .size = {width, 180}}, "ui/title_plate");
    LocalizationText& title =
        AddLabel(plate, "Title", {.at = {0, 16}, .size = {width - 260, 100}}, frame.title, {.size = 64});
    MakeHeadline(title);
  }
  if (frame.hasCross) {
    constexpr float kFarthest =
        464;  // from the middle: on the widest panels it stays clear of the screen's edge
    const float inset = std::max(30.f, frame.size.x / 2 - kFarthest);
    AddCross(panel, {.anchor = ui::kTopRight, .at = {-inset, -30}}).onClick.Add(&popup, &Popup::Dismiss);
  }
  return panel;
}

AnimatedButton& AddGoldButton(const ui::Parent& panel, std::string_view name, const ui::Place& place,
                              std::string_view text) {
  return AddAnswer(panel, name, place, text, "ui/button_gold", 64);
}

AnimatedButton& AddVioletButton(const ui::Parent& panel, std::string_view name, const ui::Place& place,
                                std::string_view text) {
  return AddAnswer(panel, name, place, text, "ui/button_violet", 48);
}

AnimatedButton& AddQuietButton(const ui::Parent& panel, std::string_view name, const ui::Place& place,
                               std::string_view text) {
  AnimatedButton& button = AddAnswer(panel, name, place, text, "ui/button_violet", 44);
  button.Get<engine::Image>()->color = engine::Color::Rgb(0xa8a0c0);
  return button;
}

engine::Image& AddWell(const ui::Parent& panel, std::string_view name, const ui::Place& place) {
  return ui::AddImage(panel, name, place, "ui/well");
}

engine::Text& AddWords(const ui::Parent& panel, std::string_view name, const ui::Place& place,
                       std::string_view text, float size) {
  engine::Text& words = AddLabel(panel, name, place, text, {.size = size, .outlineWidth = size / 10});
  words.wraps = true;
  return words;
}

engine::Text& AddFigure(const ui::Parent& panel, std::string_view name, const ui::Place& place, float size) {
  return ui::AddText(panel, name, place, {}, {.size = size, .outlineWidth = size / 9});
}

engine::Text& AddPurse(const ui::Parent& panel, std::string_view name, const ui::Place& place) {
  engine::Image& well = AddWell(panel, name, place);
  const float height = place.size.y;
  ui::AddImage(well, "Coin", {.anchor = ui::kLeft, .at = {height * 0.4f, 0}, .size = {height, height}},
               "ui/coin");
  engine::Text& coins = AddFigure(
      well, "Coins", {.anchor = ui::kAll, .at = {height * 0.4f, 0}, .size = {-height, 0}}, height * 0.6f);
  coins.Object().Add<Purse>();
  return coins;
}

void AddWindowCanvases() {
  int order = -30;
  for (const char* name : {"CanvasH", "CanvasW", "CanvasO"}) {
    ui::AddCanvas(name, {.layer = engine::SortingLayer::UILayer, .order = order});
    order += 10;
  }
}
