#include "core/sound/BackgroundMusic.h"
#include "core/text/Label.h"
#include "core/tools/LogViewer.h"
#include "core/util/InitialPrefs.h"
#include "core/util/URLManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/TitlePicture.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/start/LoadingImageControl1.h"
#include "state/start/levelBtn.h"

namespace ui = engine::ui;

namespace {

// The same as the picture of the curtain, which comes up over it at once.
void AddStartPicture() {
  engine::Canvas& sheet = ui::AddCanvas("StartPicture", {.order = -100});
  sheet.scales = false;
  engine::UiRect& area = ui::AddRect(sheet, "Picture", {.size = TitlePictureSize()});
  sheet.Get<engine::UiRect>()->OnResized([&area] { area.SetSize(TitlePictureSize()); });
  const engine::UiRect& content = AddTitlePicture(area);
  area.Object().Add<LoadingImageControl1>().imagebg = content.Object().Child("Glow");
}

// The group lies in the middle of the scene, where the controller puts it.
Ref<SceneObject> AddVersion(engine::Canvas& canvas) {
  engine::UiRect& group = ui::AddRect(canvas, "Version", ui::Filling());
  ui::AddText(group, "Text", {.anchor = ui::kBottom, .at = {0, 50}, .size = {600, 50}},
              engine::device().version, {.size = 32, .outlineWidth = 4})
      .color.a = 0.7f;
  return group.Object();
}

void AddDeveloperTools(engine::Canvas& canvas, levelBtn& start) {
  engine::UiRect& tools = ui::AddRect(canvas, "DeveloperTools", ui::Filling());
  tools.Object().SetActive(false);
  start.ShowReporterObj = tools.Object();

  const auto addText = [&](std::string_view name, float y) -> engine::Text& {
    engine::Text& text =
        ui::AddText(tools, name, {.anchor = ui::kTop, .at = {0, y}, .size = {1000, 330}}, "", {.size = 26});
    text.wraps = true;
    text.rise = 1;
    return text;
  };
  tools.Object().Add<LogViewer>().lines = addText("Log", -180);
  start.LanguageText = addText("Answers", -520);
  start.CloudText = ui::AddTextInput(
      tools, "Key", {.anchor = ui::kBottom, .at = {0, 205}, .size = {1000, 70}}, "Name of a remote value");
  const std::pair<const char*, void (levelBtn::*)()> buttons[] = {{"Value", &levelBtn::GetCloudValueDouble},
                                                                  {"Cloud", &levelBtn::GetCloudInit},
                                                                  {"Token", &levelBtn::GetCloudToken},
                                                                  {"Level", &levelBtn::OnClickLeve2}};
  float x = -375;
  for (const auto& [name, action] : buttons) {
    ui::AddButton(tools, name, {.anchor = ui::kBottom, .at = {x, 120}, .size = {240, 90}},
                  {.sprite = "ui/button_violet", .text = name, .style = {.size = 40}})
        .onClick.Add(&start, action);
    x += 250;
  }
}

void BuildStart() {
  SceneObject::Make("InitialPrefs").Add<InitialPrefs>();  // before all that reads them
  SceneObject::Make("Main Camera").Add<engine::Camera>();
  BackgroundMusic& music = BackgroundMusic::Make("MapMusic");
  music.Object().SetActive(false);

  AddStartPicture();
  engine::Canvas& canvas = ui::AddCanvas("Canvas");
  auto& start = canvas.Object().Add<levelBtn>();
  start.BgMusic = music.Object();
  start.toMap = canvas.Object().Add<SceneTransition>();
  canvas.Object().Add<PopupOpener>().popupPrefab = Configure::Out();
  start.versionText = AddVersion(canvas);

  engine::Button& play = AddLabelledButton(
      canvas, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 330}, .size = {560, 180}}, {.text = "IDS_PLAY"});
  play.onClick.Add(&start, [&start] { start.OnClickLeve(true); });
  if (!URLManager::SocialPageURL().empty()) {
    engine::Button& page =
        ui::AddButton(play, "PageBtn", {.anchor = ui::kRight, .at = {110, 0}, .size = {150, 150}},
                      {.sprite = "ui/button_round"});
    AddPicture(page, "Icon", ui::Filling(34), "ui/globe");
    page.onClick.Add(&start, &levelBtn::OnSocialLikeClick);
  }
  play.Object().SetActive(false);
  start.PlayBtn = play.Object();

  AddDeveloperTools(canvas, start);
  AddWindowCanvases();
}

}  // namespace

void AddStartScene(engine::Templates& templates) { templates.AddScene("Start", BuildStart); }
