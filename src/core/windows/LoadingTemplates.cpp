#include "core/Templates.h"
#include "core/effects/WaitedClips.h"
#include "core/windows/TitlePicture.h"
#include "engine/draw/Surroundings.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/config/Configure.h"
#include "state/start/LoadingImageControl.h"

using engine::Animator;
using engine::Color;
using engine::Motion;
using engine::Track;
namespace ui = engine::ui;

namespace {

const engine::ClipTable& CurtainClips() {
  static const engine::ClipTable clips = {
      {.name = "DarkToLight", .length = 0.5, .tracks = {Track::Alpha("", {{0, 0}, {0.5, 1}})}},
      Waited("DarkToLight2", {.tracks = {Track::Alpha("", {{0, 1}, {0.5, 0}})}}),
  };
  return clips;
}

const engine::ClipTable& JewelClips() {
  static const engine::ClipTable clips = {
      Waited("loading_jewel", {.loop = true, .motion = {Motion::Float(), Motion::Rock(12)}}),
  };
  return clips;
}

const engine::ClipTable& OrbClips() {
  static const engine::ClipTable clips = {
      Waited("loading_jewel 2", {.loop = true, .motion = {Motion::Breathe(0.08f), Motion::Rock(8)}}),
  };
  return clips;
}

void BuildLoadingImage(SceneObject& object) {
  auto& picture = object.Add<LoadingImageControl>();
  engine::UiRect& sheet = engine::UiRect::Ensure(object);
  sheet.place = ui::Filling();
  object.Add<engine::CanvasGroup>();
  object.Add<engine::StaysReady>();  // else the game would stand still whenever the curtain comes up
  picture.Ani = object.Add<Animator>().Use(CurtainClips());
  picture.Ani->SetUnscaled(true);

  engine::UiRect& area = ui::AddRect(object, "LoadingBg", {.size = TitlePictureSize()});
  sheet.OnResized([&area] { area.SetSize(TitlePictureSize()); });
  engine::UiRect& content = AddTitlePicture(area);
  picture.LoadingIcon = ui::AddRect(content, "LoadingIcon", {.at = {0, -130}, .size = {260, 260}}).Object();

  engine::Slider& bar = ui::AddSlider(content, "LoadingProgressBar", {.at = {0, -560}, .size = {720, 72}});
  picture.LoadingProgressBar = bar.Object();
  picture.LoadingProgressBarSlider = bar;
  picture.LoadingProgressBarText =
      ui::AddText(bar, "Text", ui::Filling(), "", {.size = 44, .outlineWidth = 6});
}

void BuildCoinLevelImage(SceneObject& object) {
  BuildLoadingImage(object);
  const Ref<SceneObject> content = object.Child("LoadingBg/Content");
  for (const float x : {-320.f, 320.f}) {
    ui::AddImage(*content, "Coins", {.at = {x, -150}, .size = {200, 200}}, "ui/coins");
  }
}

engine::Templates::Builder JewelIcon(std::string sprite) {
  return [=](SceneObject& object) {
    engine::UiRect::Ensure(object).place = ui::Filling();
    object.Add<Animator>().Use(JewelClips()).SetUnscaled(true);
    ui::AddImage(object, "Jewel", ui::Filling(), sprite);
  };
}

void BuildOrb(SceneObject& object) {
  engine::UiRect::Ensure(object).place = ui::Filling();
  object.Add<Animator>().Use(OrbClips()).SetUnscaled(true);
  ui::AddImage(object, "Orb", ui::Filling(), "jewels/orb");
}

}  // namespace

void AddLoadingTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::LoadingImage()), BuildLoadingImage);
  templates.Add(std::string(Configure::LoadingCoinLevel()), BuildCoinLevelImage);

  const engine::Templates::Builder icons[] = {
      JewelIcon("jewels/jewel_blue"),        JewelIcon("jewels/jewel_red"),   JewelIcon("jewels/jewel_green"),
      JewelIcon("jewels/jewel_yellow"),      JewelIcon("jewels/jewel_pink"),  JewelIcon("jewels/jewel_white"),
      JewelIcon("jewels/common_line_lying"), JewelIcon("jewels/common_bomb"), BuildOrb,
  };
  int number = 0;
  for (const auto& icon : icons) {
    templates.Add(std::string(Configure::LoadingIcon()) + std::to_string(number++), icon);
  }
}
