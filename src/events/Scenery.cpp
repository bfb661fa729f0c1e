#include "events/Scenery.h"

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "hud/windows/SeasonTipsControl.h"
#include "map/bars/MapBars.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

Scenery BuildSceneWindow(SceneObject& window, const SceneWindow& look) {
  engine::Image& panel =
      BuildWindow(window, {.title = look.title, .size = {1020, look.height}, .backCloses = look.backCloses});
  engine::Image& picture = AddPicture(panel, "Scene", FromTop(0, 270, {940, 440}), look.picture);
  picture.Object().SetSiblingIndex(0);
  return {panel, picture};
}

void Countdown::Activated() {
  Every(1, [this] { Tick(); }, "Tick");
}

void Countdown::Tick() {
  constexpr int kFarAway = 99 * 86400;
  const int left = secondsLeft();
  plate->SetActive(left > 0 && left < kFarAway);
  TimeText->text = GameData::ChangeTimeToString(left);
}

void AddCountdown(engine::Image& picture, std::function<int()> secondsLeft) {
  engine::Image& well =
      AddWell(picture, "Time", {.anchor = ui::kTopRight, .at = {-140, -96}, .size = {220, 64}});
  AddPicture(well, "Clock", {.anchor = ui::kLeft, .at = {14, 2}, .size = {76, 76}}, "ui/clock");
  Countdown& countdown = picture.Object().Add<Countdown>();
  countdown.secondsLeft = std::move(secondsLeft);
  countdown.TimeText = AddFigure(well, "Left", {.at = {24, 0}, .size = {150, 54}}, 38);
  countdown.plate = Hidden(well);
}

void AddCountdown(const SideButton& button, std::function<int()> secondsLeft) {
  Countdown& countdown = button.object.Add<Countdown>();
  countdown.secondsLeft = std::move(secondsLeft);
  countdown.TimeText = button.plate;
  countdown.plate = button.plate.Object().Parent();
}

engine::Button& AddHelpButton(engine::Image& picture) {
  return ui::AddButton(picture, "HelpBtn", {.anchor = ui::kTopLeft, .at = {70, -96}, .size = {96, 96}},
                       {.sprite = "ui/button_round", .text = "?"});
}

Scenery BuildHelp(SceneObject& window, SceneWindow look, std::initializer_list<HelpStep> steps) {
  constexpr float kStep = 228;
  look.height = 760 + kStep * static_cast<float>(steps.size());
  const Scenery scenery = BuildSceneWindow(window, look);
  float down = 620;
  for (const HelpStep& step : steps) {
    engine::Image& note = AddPicture(scenery.panel, "Step", FromTop(0, down, {920, 220}), "tasks/note");
    AddPicture(note, "Picture", {.at = {-361, 0}, .size = {124, 124}}, step.picture);
    LocalizationText& words = AddLabel(note, "Words", {.at = {74, 0}, .size = {660, 164}}, "", {.size = 44});
    words.Say(step.key, step.first, step.second);
    words.color = engine::Color::Rgb(0x4a260e);
    words.wraps = true;
    down += kStep;
  }
  AddGoldButton(scenery.panel, "OkBtn", {.anchor = ui::kBottom, .at = {0, 135}, .size = {440, 150}},
                "IDS_COMMON_CONFIRM")
      .onClick.Add(window.Get<Popup>().get(), &Popup::Close);
  return scenery;
}

void ShowRewardBubble(std::string_view bubble, SceneObject& owner, std::string_view reward, int lockType,
                      float aside) {
  const Ref<SceneObject> tips = engine::Instantiate(bubble, {.parent = &owner});
  if (!tips) return;
  tips->Get<SeasonTipsControl>()->SetInfo(reward, lockType);
  engine::UiRect::Of(*tips->Child("Bubble"))->place.at.x += aside;
  LiftOutOfList(*tips);
}

void LiftOutOfList(SceneObject& thing) {
  const engine::Vec3 place = thing.Position();
  thing.SetParent(&thing.GetInParents<Popup>()->Object());
  thing.SetPosition(place);
}
