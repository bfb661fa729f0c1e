#include "core/widgets/Ornaments.h"

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/WideImage.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Vec2;

engine::Image& AddPicture(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                          std::string sprite) {
  engine::Image& picture = ui::AddImage(parent, name, place, std::move(sprite));
  picture.keepsShape = true;
  picture.catchesTouches = false;
  return picture;
}

engine::Image& AddRays(const ui::Parent& parent, Vec2 at, float size) {
  static const engine::ClipTable clips = {
      {.name = "Turn", .length = 30, .loop = true, .motion = {Motion::Spin()}}};
  engine::Image& rays = AddPicture(parent, "Rays", {.at = at, .size = {size, size}}, "shop/rays");
  rays.Object().Add<Animator>().Use(clips, "Turn");
  return rays;
}

LocalizationText& AddRibbon(const ui::Parent& parent, std::string_view name, Vec2 at, std::string_view key) {
  engine::Image& plate = ui::AddImage(parent, name, {.at = at, .size = {880, 200}}, "ui/title_plate");
  plate.catchesTouches = false;
  LocalizationText& title = AddLabel(plate, "Title", {.at = {0, 18}, .size = {620, 110}}, key, {.size = 72});
  MakeHeadline(title);
  return title;
}

void LetFloat(const Component& picture, float height) {
  picture.Object().Add<Animator>().Use(
      {{.name = "Float", .length = 2.6, .loop = true, .motion = {Motion::Float(height)}}}, "Float");
}

engine::Particles& AddSparkles(const ui::Parent& parent, std::string_view name, Vec2 at,
                               const Sparkles& sparkles) {
  SceneObject& object = ui::AddRect(parent, name, {.at = at}).Object();
  object.SetLocalScale(sparkles.spread);
  engine::Particles& particles = object.Add<engine::Particles>();
  particles.emitter = sparkles.emitter;
  particles.count = sparkles.count;
  particles.life = sparkles.life;
  particles.loops = particles.playsAtOnce = sparkles.loops;
  return particles;
}

AnimatedButton& AddVideoButton(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                               std::string_view key) {
  AnimatedButton& button = ui::AddButton<AnimatedButton>(parent, name, place);
  button.costs = true;
  const float sign = place.size.y * 0.62f;
  // Where words would have too little room beside the sign, that moves to the corner.
  const bool isShort = key.starts_with("IDS_") && place.size.x < place.size.y * 3;
  const ui::Place corner{.anchor = ui::kTopLeft, .at = {44, -16}, .size = {80, 80}};
  const ui::Place beside{.anchor = ui::kLeft, .at = {sign * 0.5f + 28, 6}, .size = {sign, sign}};
  AddPicture(button, "Video", isShort ? corner : beside, "ui/video");
  const float taken = isShort ? 0 : sign;
  AddLabel(button, "Text", {.anchor = ui::kAll, .at = {taken / 2, 6}, .size = {-taken - 64, -40}}, key,
           {.size = place.size.y * 0.38f, .outlineWidth = 6});
  return button;
}

engine::Button& AddCross(const ui::Parent& parent, ui::Place place) {
  place.size = {120, 120};
  engine::Button& button = ui::AddButton(parent, "CloseBtn", place, {.sprite = "ui/button_round_red"});
  AddPicture(button, "Cross", ui::Filling(30), "ui/cross");
  return button;
}

void BuildStageWindow(SceneObject& window) {
  static const engine::ClipTable clips = {
      {.name = "Open", .length = 0.2, .motion = {Motion::FadeIn()}},
      {.name = "Close", .length = 0.2, .motion = {Motion::FadeOut()}},
  };
  engine::UiRect::Ensure(window).place = ui::Filling();
  window.Add<Popup>().backgroundColor = engine::Color::Rgb(0x0d0626, 0.88f);
  window.Add<Animator>().Use(clips);
}

void BuildSceneryWindow(SceneObject& window, std::string backdrop, int wings) {
  BuildStageWindow(window);
  window.Get<Popup>()->hasScenery = true;
  ui::AddWideImage(window, "Backdrop", ui::Filling(), std::move(backdrop), wings);
}

SceneObject& AddSigns(const ui::Parent& parent) {
  SceneObject& signs = ui::AddRect(parent, "Signs", ui::Filling()).Object();
  signs.Add<Signs>();
  return signs;
}

SceneObject& AddSmallButton(SceneObject& parent, std::string_view name, engine::Vec2 at, std::string icon,
                            std::function<void()> click) {
  engine::Button& button =
      ui::AddButton(parent, name, {.at = at, .size = {88, 88}}, {.sprite = "ui/button_round"});
  button.onClick.Add(std::move(click));
  AddPicture(button, "Icon", {.at = {0, 3}, .size = {58, 58}}, std::move(icon));
  return Hidden(button);
}

engine::Image& AddPlate(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                        std::string sprite) {
  engine::Image& plate = AddPicture(parent, name, place, std::move(sprite));
  plate.keepsShape = false;
  return plate;
}

SceneObject& AddPointingHand(const ui::Parent& parent, std::string_view name, engine::Vec2 at) {
  static const engine::ClipTable clips = {
      {.name = "Point", .length = 0.9, .loop = true, .motion = {Motion::Breathe(0.08f)}}};
  engine::Image& hand =
      AddPicture(parent, name, {.at = at, .size = {170, 170}, .pivot = {0.2f, 0.9f}}, "ui/hand");
  hand.Object().Add<Animator>().Use(clips, "Point");
  return Hidden(hand);
}

engine::Text& AddBadge(const ui::Parent& parent, std::string_view name, engine::Vec2 at) {
  engine::Image& dot = AddPicture(parent, name, {.at = at, .size = {58, 58}}, "ui/badge");
  engine::Text& text = AddFigure(dot, "Text", ui::Filling(8), 36);
  text.text = "!";
  Hidden(dot);
  return text;
}

SceneObject& Hidden(const Component& element) {
  element.Object().SetActive(false);
  return element.Object();
}

void SendOff(const Look<SceneObject>& view) {
  const Look<Animator> animator = view->Get<Animator>();
  if (animator && view->ActiveSelf() && animator->State() != "Leave") animator->Play("Leave");
}
