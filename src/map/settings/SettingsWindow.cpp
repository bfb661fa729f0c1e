#include "core/text/Label.h"
#include "core/util/URLManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/HintButton.h"
#include "core/widgets/MusicButton.h"
#include "core/widgets/Ornaments.h"
#include "core/widgets/SoundButton.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/MapWindows.h"
#include "map/Templates.h"
#include "map/settings/IconSideType.h"
#include "map/settings/Privacy.h"
#include "map/settings/SystemHeadControl.h"
#include "map/settings/TipBubble.h"
#include "map/settings/UISettingsPopup.h"
#include "services/social/Account.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Image;
using Settings = UISettingsPopup;

namespace {

constexpr float kWide = 850;     // of what lies on the panel
constexpr float kDoorsAt = 850;  // below its upper edge

constexpr ui::Place FromTop(float x, float down, engine::Vec2 size) {
  return {.anchor = ui::kTop, .at = {x, -down}, .size = size};
}

void Wire(engine::Button& button, Settings& settings, void (Settings::*door)()) {
  button.onClick.Add(&settings, &Settings::ButtonClickAudio);
  button.onClick.Add(&settings, door);
}

void AddProfile(Image& panel, Settings& settings) {
  Image& well = AddWell(panel, "ProfileBtn", FromTop(0, 215, {kWide, 200}));
  Wire(well.Object().Add<engine::Button>(), settings, &Settings::EditHeadInfo);
  constexpr ui::Place kPortrait{.anchor = ui::kLeft, .at = {115, 0}, .size = {208, 208}};
  settings.IconObj = ui::AddRect(well, "Icon", kPortrait).Object();
  settings.SideObj = ui::AddRect(well, "Side", kPortrait).Object();
  settings.NameText = AddFigure(well, "Name", {.at = {36, 0}, .size = {460, 110}}, 60);
  Image& edit =
      AddPicture(well, "Edit", {.anchor = ui::kRight, .at = {-86, 0}, .size = {116, 116}}, "ui/button_round");
  AddPicture(edit, "Pencil", ui::Filling(24), "profile/pencil");
}

template <class Switch>
void AddRoundSwitch(Image& panel, std::string_view name, float x, const char* on, const char* off,
                    const char* key) {
  engine::Button& button =
      ui::AddButton(panel, name, FromTop(x, 435, {176, 176}), {.sprite = "ui/button_round"});
  AddSwitch<Switch>(button, AddPicture(button, "Icon", ui::Filling(38), on), off);
  AddWords(panel, "Caption", FromTop(x, 552, {260, 56}), key, 40).wraps = false;
}

void AddSwitches(Image& panel) {
  AddRoundSwitch<MusicButton>(panel, "MusicBtn", -275, "ui/music_on", "ui/music_off", "IDS_SETTINGS_MUSIC");
  AddRoundSwitch<SoundButton>(panel, "SoundBtn", 0, "ui/sound_on", "ui/sound_off", "IDS_SETTINGS_SOUND");
  AddRoundSwitch<HintButton>(panel, "HintBtn", 275, "ui/bulb", "ui/bulb_off", "IDS_SETTINGS_HINTS");
}

void AddBoosters(Image& panel, Settings& settings) {
  constexpr int kKinds = 8;
  Image& well = AddWell(panel, "Boosters", FromTop(0, 718, {kWide, 216}));
  AddWords(well, "Title", FromTop(0, 38, {700, 50}), "IDS_SETTINGS_BOOSTERS", 36).color =
      engine::Color::Rgb(0xffe9b0);
  engine::UiRect& row = ui::AddRect(well, "Row", {.at = {0, -26}, .size = {kWide, 140}});
  row.Object().Add<engine::RowLayout>();
  for (int i = 0; i < kKinds; ++i) {
    engine::UiRect& cell = ui::AddRect(row, "Item" + std::to_string(i), {.size = {102, 140}});
    auto& item = cell.Object().Add<SystemItemControl>();
    cell.Object().Add<engine::Button>().onClick.Add(&item, &SystemItemControl::Click);
    item.ItemBg = AddPicture(cell, "Icon", {.at = {0, 20}, .size = {94, 94}}, {});
    item.ItemNum = AddFigure(cell, "Count", {.at = {0, -46}, .size = {98, 46}}, 36);
    item.IconObj = Hidden(cell);
    settings.ItemListPackage.emplace_back(cell.Object());
  }
  settings.IconRes = Configure::instance()->itemRes;
  engine::Text& none =
      AddWords(well, "None", {.at = {0, -26}, .size = {760, 110}}, "IDS_SETTINGS_NO_BOOSTERS", 38);
  none.color = engine::Color::Rgb(0xb8a8e8);
  settings.NoItemsObj = none.Object();
}

// Not every player has every door; the panel ends below the last.
class EndsBelowDoors : public Component {
 public:
  Ref<engine::Layout> doors;

 protected:
  void Started() override { LateUpdate(); }
  void LateUpdate() override { Get<engine::UiRect>()->place.size.y = kDoorsAt + doors->Needed().y + 120; }
};

void AddDoors(Image& panel, Settings& settings) {
  engine::UiRect& grid = ui::AddRect(
      panel, "Doors", {.anchor = ui::kTop, .at = {0, -kDoorsAt}, .size = {kWide, 0}, .pivot = {0.5f, 1}});
  auto& layout = grid.Object().Add<engine::GridLayout>();
  layout.cell = {420, 128};
  layout.spacing = {10, 10};
  layout.columns = 2;
  layout.growsTall = true;
  panel.Object().Add<EndsBelowDoors>().doors = layout;

  const auto add = [&](std::string_view name, const char* icon, const char* key,
                       void (Settings::*door)()) -> SceneObject& {
    auto& button = ui::AddButton<AnimatedButton>(grid, name, {}, {.sprite = "ui/button_violet"});
    AddPicture(button, "Icon", {.anchor = ui::kLeft, .at = {72, 6}, .size = {72, 72}}, icon);
    AddWords(button, "Text", {.at = {42, 6}, .size = {266, 92}}, key, 40).wraps = false;
    Wire(button, settings, door);
    return button.Object();
  };
  add("LanguageBtn", "ui/globe", "IDS_LANGUAGE", &Settings::LanguageButtonClick);
  if (engine::templates().Has(Account::kWindow))
    add("SocialBtn", "shop/portrait", "IDS_SETTINGS_ACCOUNT", &Settings::SocialButtonClick);
  add("PrivacyBtn", "profile/shield", "IDS_PRIVACY", &Settings::PrivocyPolicyButtonClick);
  add("RateBtn", "ui/star_full", "IDS_SETTINGS_RATE", &Settings::PingfenButtonClick);
  if (!URLManager::Email().empty())
    add("MailBtn", "profile/mail", "IDS_SETTINGS_SUPPORT", &Settings::SendEmail);
  settings._EURuleButton = add("EURuleBtn", "ui/video", "IDS_CONSENT_TITLE", &Settings::OnEURuleButtonClick);
  settings.GM_BTN = add("DeveloperBtn", "ui/hammer", "Developer", &Settings::OpenGM);
}

void AddVersions(Image& panel, Settings& settings) {
  const auto add = [&panel](std::string_view name, float x, engine::Align align) -> engine::Text& {
    return ui::AddText(panel, name, {.anchor = ui::kBottom, .at = {x, 80}, .size = {380, 56}}, "",
                       {.size = 30, .color = engine::Color::Rgb(0xb8a8e8), .align = align});
  };
  settings.CurVersion = add("Version", -205, engine::Align::Left);
  auto& version = settings.CurVersion->Object().Add<engine::Button>();
  version.quiet = true;
  version.onClick.Add(&settings, &Settings::VersionBtn);
  settings.ABVersion = add("ABVersion", 205, engine::Align::Right);
}

void AddTips(Image& panel, Settings& settings) {
  const TipBubble turned = AddTipBubble(panel, "Hint_Tips", FromTop(0, 280, {620, 124}), "tips_on_off");
  settings.Hint_Tips = turned.object;
  settings.Hint_TipsText = turned.text;

  const TipBubble booster =
      AddTipBubble(panel, "ItemInfo", {.size = {780, 180}, .pivot = {0.5f, 0.95f}}, "ItemInfo");
  AddPicture(booster.object, "Tail", {.anchor = ui::kBottom, .at = {-10, -28}, .size = {90, 90}},
             "ui/speech_tail");
  booster.object.Add<ItemInfoControl>();
  settings.ItemInfoObj = booster.object;
  settings.ItemInfoText = booster.text;
}

PopupOpener& AddOpener(SceneObject& window, std::string_view path) {
  auto& opener = window.Add<PopupOpener>();
  opener.popupPrefab = path;
  return opener;
}

void BuildSettings(SceneObject& window) {
  auto& settings = window.Add<Settings>();
  Image& panel = BuildWindow(window, {.title = "IDS_MAP_SETTINGS", .size = {960, 1240}});
  settings.CurPopup = window.Get<Popup>();
  settings.toMap = window.Add<SceneTransition>();
  settings.toMap->scene = GameData::instance()->GetLevelMapName(GameData::instance()->ChooseMap);
  settings.LanguagePopup = AddOpener(window, "UI/Language/Language");
  settings.PrivocyPolicyPopup = AddOpener(window, Configure::PrivocyPolicy());
  settings.SocialPopup = AddOpener(window, Account::kWindow);
  AddProfile(panel, settings);
  AddSwitches(panel);
  AddBoosters(panel, settings);
  AddDoors(panel, settings);
  AddVersions(panel, settings);
  AddTips(panel, settings);
}

}  // namespace

void AddSettingsTemplates(engine::Templates& templates) {
  templates.Add(std::string(MapWindows::kSystem), BuildSettings);
  templates.Add(std::string(Configure::SystemHead()), BuildProfileWindow);
  AddFaceTemplates(templates);
  AddPrivacyTemplates(templates);
}
