#include "events/RaceStage.h"

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/base/Text.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"
#include "map/road/MapScene.h"

namespace ui = engine::ui;

namespace {

class BackLeaves : public Component, public engine::BackHandler {
 public:
  std::function<void()> leave;

  bool OnBack() override {
    if (!Get<Popup>()->IsClosing()) leave();
    return true;
  }
};

// Coins that arrive land in the map's purse, which shines through in the title's place.
class MakesRoomForPurse : public Component {
 public:
  Look<SceneObject> title;

  void Update() override {
    const Ref<MapScene> map = MapScene::instance;
    title->SetActive(!map || !map->GoldObj->Get<engine::Canvas>()->overrides);
  }
};

}  // namespace

LocalizationText& AddRaceTitle(SceneObject& window, std::string_view key, std::function<void()> close) {
  SceneObject& signs = AddSigns(window);
  LocalizationText& title =
      AddRibbon(ui::AddRect(signs, "Top", {.anchor = ui::kTop}), "Ribbon", {0, -110}, key);
  title.Object().Parent()->SetLocalScale(0.88f);
  title.Object().Add<Animator>().Use(
      {{.name = "Appear", .length = 0.2, .motion = {engine::Motion::FadeIn()}}}, "Appear");
  signs.Add<MakesRoomForPurse>().title = title.Object();
  const auto leave = [popup = window.Get<Popup>(), close = std::move(close)] {
    popup->MenuCloseClickAudio();
    close();
  };
  window.Add<BackLeaves>().leave = leave;
  engine::Button& cross =
      ui::AddButton(signs, "CloseBtn", {.anchor = ui::kTopRight, .at = {-78, -90}, .size = {116, 116}},
                    {.sprite = "ui/button_round_red"});
  AddPicture(cross, "Cross", ui::Filling(30), "ui/cross");
  cross.onClick.Add(leave);
  return title;
}

engine::Text& AddCounter(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                         std::string picture) {
  const float height = place.size.y;
  engine::Image& well = AddWell(parent, name, place);
  AddPicture(well, "Picture", {.anchor = ui::kLeft, .at = {height * 0.45f, 2}, .size = {height, height}},
             std::move(picture));
  return AddFigure(well, "Number",
                   {.anchor = ui::kAll, .at = {height * 0.38f, 0}, .size = {-height * 1.3f, 0}},
                   height * 0.55f);
}

engine::Button& AddHelpButton(SceneObject& window) {
  return ui::AddButton(AddSigns(window), "HelpBtn",
                       {.anchor = ui::kTopLeft, .at = {78, -90}, .size = {116, 116}},
                       {.sprite = "ui/button_round", .text = "?"});
}

engine::Tween CountUp(const Look<engine::Text>& text, int from, int to, double seconds) {
  return engine::Tween::Value(text, 0, 1, seconds, [text, from, to](float share) {
    text->text = engine::Grouped(from + static_cast<int>(static_cast<double>(to - from) * share));
  });
}
