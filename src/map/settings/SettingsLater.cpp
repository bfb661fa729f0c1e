#include "core/widgets/HintButton.h"
#include "core/widgets/MusicButton.h"
#include "core/widgets/SoundButton.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/MapWindows.h"
#include "map/Templates.h"
#include "map/road/MapScene.h"
#include "shop/rewards/Ornaments.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

namespace {

engine::Image& AddRound(engine::Image& panel, std::string_view name, float x, std::string picture) {
  engine::Button& button =
      ui::AddButton(panel, name, {.at = {x, -30}, .size = {170, 170}}, {.sprite = "ui/button_round"});
  return AddPicture(button, "Icon", ui::Filling(36), std::move(picture));
}

engine::Button& ButtonOf(engine::Image& picture) { return *picture.Object().Parent()->Get<engine::Button>(); }

template <class Switch>
void AddRoundSwitch(engine::Image& picture, std::string off) {
  AddSwitch<Switch>(ButtonOf(picture), picture, std::move(off));
}

// Only the switches and the language so far.
void BuildSettings(SceneObject& window) {
  engine::Image& panel = BuildWindow(window, {.title = "IDS_MAP_SETTINGS", .size = {900, 440}});
  AddRoundSwitch<MusicButton>(AddRound(panel, "MusicBtn", -285, "ui/music_on"), "ui/music_off");
  AddRoundSwitch<SoundButton>(AddRound(panel, "SoundBtn", -95, "ui/sound_on"), "ui/sound_off");
  AddRoundSwitch<HintButton>(AddRound(panel, "HintBtn", 95, "ui/bulb"), "ui/bulb_off");
  ButtonOf(AddRound(panel, "LanguageBtn", 285, "ui/globe")).onClick.Add([] {
    OpenWindow("UI/Language/Language");
  });
}

}  // namespace

void AddSettingsTemplates(engine::Templates& templates) {
  templates.Add(std::string(MapWindows::kSystem), BuildSettings);
  templates.Add(Configure::PersonIcon(0),
                [](SceneObject& face) { AddPicture(face, "Face", ui::Filling(), "map/face"); });
}

void MapScene::OpenResetGDPRDlg() {}
