#include "tutorial/Templates.h"

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/draw/DarkSheet.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/config/Configure.h"
#include "tutorial/guide/HintManager.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

engine::DarkSheet& AddDark(SceneObject& object) {
  engine::DarkSheet& sheet = object.AddChild("MaskBg").Add<engine::DarkSheet>();
  sheet.color.a = 0;
  sheet.layer = engine::SortingLayer::Cage;
  sheet.order = 1000;  // above all of the board
  sheet.round = 26;
  Hidden(sheet);
  return sheet;
}

void AddDragon(HintManager& guide, engine::UiRect& panel) {
  static const engine::ClipTable clips = {
      {.name = "Talk", .length = 1.6, .loop = true, .motion = {Motion::Breathe(0.025f)}}};
  engine::Image& dragon = AddPicture(
      panel, "Dragon", {.anchor = ui::kLeft, .at = {126, 14}, .size = {250, 289}}, "tutorial/dragon");
  dragon.Object().Add<Animator>().Use(clips, "Talk");
  guide.HammerObj = Hidden(AddPicture(dragon, "Hammer", {.at = {-92, -70}, .size = {110, 110}}, "ui/hammer"));
}

// The answers sit on the bubble's lower edge.
void AddBubble(HintManager& guide, engine::UiRect& panel) {
  engine::Image& bubble = AddPicture(
      panel, "Bubble", {.anchor = ui::kRight, .at = {-385, 20}, .size = {770, 250}}, "ui/speech_bubble");
  bubble.keepsShape = false;
  AddPicture(bubble, "Tail", {.anchor = ui::kLeft, .at = {-14, -10}, .size = {48, 48}}, "tutorial/tail");
  LocalizationText& words =
      AddLabel(bubble, "Words", {.anchor = ui::kAll, .at = {0, 16}, .size = {-64, -72}}, {}, {.size = 42});
  words.color = engine::Color::Rgb(0x32196e);
  words.wraps = true;
  words.catchesTouches = false;
  guide.GuideInfoText = words;

  AnimatedButton& next =
      AddGoldButton(bubble, "SkipMaxBtn", {.anchor = ui::kBottomRight, .at = {-150, -4}, .size = {240, 104}},
                    "IDS_COMMON_CONFIRM");
  next.onClick.Add(&guide, &HintManager::Close_GuideMax);
  guide.SkipMaxBtn = Hidden(next);
  AnimatedButton& skip = AddVioletButton(
      bubble, "SkipBtn", {.anchor = ui::kBottomLeft, .at = {180, -2}, .size = {280, 84}}, "IDS_LEVEL_SKIP");
  skip.onClick.Add(&guide, &HintManager::Close_Guide);
  guide.SkipBtn = Hidden(skip);
}

void AddMessage(HintManager& guide) {
  static const engine::ClipTable clips = {
      {.name = "HintMessagesObj", .length = 0.4, .motion = {Motion::SlideIn({-1100, 0}), Motion::FadeIn()}},
      {.name = "HintMessagesObjHide",
       .length = 0.3,
       .motion = {Motion::SlideOut({-1100, 0}), Motion::FadeOut()},
       .end = engine::AtEnd::Hide},
  };
  engine::UiRect& root = ui::AddRect(guide, "HintMessagesObj", ui::Filling());
  engine::UiRect& panel = ui::AddRect(root, "HintMessagesObj2", {.size = {1040, 310}});
  panel.Object().Add<Animator>().Use(clips);
  AddBubble(guide, panel);
  AddDragon(guide, panel);
  guide.HintMessagesObj2 = panel.Object();
  guide.HintMessagesObj = Hidden(root);
}

}  // namespace

void BuildGuide(SceneObject& object) {
  engine::UiRect::Ensure(object).place = ui::Filling();
  HintManager& guide = object.Add<HintManager>();
  guide.MaskBg = AddDark(object);
  guide.MaskObj =
      Hidden(ui::AddImage(guide, "MaskObj", ui::Filling(), {}, engine::Color::Rgb(0x08031a, 0.74f)));
  guide.ArrowHandObj = Hidden(AddPicture(guide, "ArrowHand", {.size = {150, 150}}, "tutorial/arrow"));
  guide.HintHandObj = guide.ArrowHandObj;  // until the level or a window lends its own

  engine::Button& anywhere = ui::AddRect(guide, "Anywhere", ui::Filling()).Object().Add<engine::Button>();
  anywhere.onClick.Add(&guide, &HintManager::Close_GuideMax);
  guide._anywhere = Hidden(anywhere);
  AddMessage(guide);
}

void AddTutorialTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GuideManager()), BuildGuide);
}
