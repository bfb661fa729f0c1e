#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "map/Templates.h"
#include "map/hard/HardLevelControl.h"
#include "map/hard/Haunt.h"
#include "map/road/MapScene.h"
#include "map/road/PersonControl.h"
#include "shop/rewards/StarAwardItemControl.h"

namespace ui = engine::ui;
using engine::Image;
using engine::Motion;
using engine::Track;
using engine::Vec2;

namespace {

// As tools/art/hard.py paints them: the three levels and the chest, from the middle of the picture.
constexpr Vec2 kPicture{900, 1300};
constexpr Vec2 kStops[] = {{-220, -490}, {220, -260}, {-220, -30}, {220, 200}};

void AddRoads(Image& land, HardLevelControl& control) {
  for (std::size_t i = 0; i < control.RoadPic.size(); ++i) {
    const Vec2 middle = (kStops[i] + kStops[i + 1]) * 0.5f;
    Image& light = AddPicture(land, "Road", {.at = middle, .size = {520, 310}}, "hard/road");
    light.Object().SetLocalScale({kStops[i].x < kStops[i + 1].x ? 1.f : -1.f, 1, 1});
    light.fillFrom = engine::FillFrom::Left;
    control.RoadPic[i] = light;
  }
  for (std::size_t i = control.GhostPic.size(); i-- > 0;) {
    const float size = 160 + 20 * static_cast<float>(i);
    control.GhostPic[i] =
        AddGhost(land, i, (kStops[i] + kStops[i + 1]) * 0.5f + Vec2{0, size / 2 - 16}, size).Object();
  }
}

HardLevelButtonControl& AddLevel(Image& land, std::size_t index) {
  static const engine::ClipTable clips = {
      {.name = "Click", .length = 0.25, .motion = {Motion::Squash(0.15f)}}};
  constexpr Vec2 kStars[] = {{-62, -70}, {0, -86}, {62, -70}};
  engine::Button& button = ui::AddButton(land, "HardLevel" + std::to_string(index + 1),
                                         {.at = kStops[index], .size = {190, 190}}, {.sprite = {}});
  auto& level = button.Object().Add<HardLevelButtonControl>();
  button.onClick.Add(&level, &HardLevelButtonControl::OpenLevelWin);
  level.BtnPic = button.Get<Image>();
  level.ClickBtn = button.Object().Add<Animator>().Use(clips);
  level.NameText = AddFigure(button, "Name", {.size = {112, 70}}, 50);
  level.StarBg = ui::AddRect(button, "Stars", {}).Object();
  for (std::size_t i = 0; i < std::size(kStars); ++i) {
    Image& socket = AddPicture(*level.StarBg, "Socket", {.at = kStars[i], .size = {70, 70}}, "ui/star_empty");
    level.StarPic[i] = AddPicture(socket, "Star", ui::Filling(), "ui/star_full").Object();
  }
  return level;
}

SceneObject& AddFigureOfPlayer(Image& land) {
  constexpr ui::Place kFace{.at = {0, 16}, .size = {115, 115}};
  auto& person = ui::AddRect(land, "HeadPic", {}).Object().Add<PersonControl>();
  Image& pin = AddPicture(person, "Pin", {.at = {0, 140}, .size = {180, 180}}, "map/pin");
  LetFloat(pin, 6);
  person.IconObj = ui::AddRect(pin, "Icon", kFace).Object();
  person.SideObj = ui::AddRect(pin, "Side", kFace).Object();
  return person.Object();
}

// A tap on it tells what it holds.
void AddPrize(Image& land, HardLevelControl& control) {
  engine::UiRect& chest = ui::AddRect(land, "GiftBox", {.at = kStops[3] + Vec2{0, 70}, .size = {220, 220}});
  AddRays(chest, {}, 420);
  for (Look<Image>& picture : control.GiftBox) picture = AddPicture(chest, "Chest", ui::Filling(), {});
  engine::Button& button = chest.Object().Add<engine::Button>();
  button.onClick.Add(&control, &HardLevelControl::ShowItemWin);
  button.onClick.Add(&control, &HardLevelControl::GetGiftBtn);
}

void AddPreview(Image& land, HardLevelControl& control) {
  static const engine::ClipTable clips = {{.name = "Open", .length = 0.25, .motion = {Motion::ScaleIn()}}};
  SceneObject& sheet = ui::AddRect(land, "ItemWin", ui::Filling()).Object();
  sheet.Add<engine::Button>().onClick.Add(&control, &HardLevelControl::CloseItemWin);
  Image& card = ui::AddImage(sheet, "Card", {.at = {70, 500}, .size = {680, 250}}, "shop/card_violet");
  card.Object().Add<Animator>().Use(clips, "Open");
  control.GiftItem = AddRewardRow(card, "Reward", {.size = {620, 200}}, 170);
  control.ItemWin = sheet;
}

}  // namespace

void AddHardLevelWindow(MapScene& map) {
  static const engine::ClipTable clips = {
      {.name = "HardLevelOpen",
       .length = 0.25,
       .tracks = {Track::Alpha("", {{0, 0}, {0.15, 1}}),
                  Track::Scale("Window", {{0, 0.6f}, {0.25, 1, engine::Ease::OutBack}})}},
      {.name = "HardLevelClose",
       .length = 0.2,
       .tracks = {Track::Alpha("", {{0, 1}, {0.2, 0}}), Track::Scale("Window", {{0, 1}, {0.2, 0.6f}})}}};
  map.HardLevelOpenRes = {"shop/chest_1", "shop/chest_2", "shop/chest_3"};
  map.HardLevelGetRes = {"shop/chest_1_open", "shop/chest_2_open", "shop/chest_3_open"};

  SceneObject& root = Hidden(ui::AddRect(*map.CanvasMap, "HardLevelWin", ui::Filling()));
  auto& control = root.Add<HardLevelControl>();
  root.Add<engine::CanvasGroup>();
  root.Add<Animator>().Use(clips, "HardLevelOpen");
  ui::AddImage(root, "PopupBackground", ui::Filling(), {}, Popup().backgroundColor);
  Image& panel =
      BuildWindow(root.AddChild("Window"),
                  {.title = "IDS_HARD_TITLE", .size = {980, 1430}, .panel = kHardPanel, .backCloses = false});
  control.id = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  engine::Button& cross = *panel.Object().Child("CloseBtn")->Get<engine::Button>();
  cross.onClick.Clear();
  cross.onClick.Add(&control, &HardLevelControl::CloseWin);

  Image& land = AddPicture(panel, "Land", {.at = {0, -15}, .size = kPicture}, "hard/moor");
  land.Object().SetSiblingIndex(0);
  ui::AddImage(land, "Frame", ui::Filling(-14), "hard/frame");
  AddRoads(land, control);
  AddPrize(land, control);
  control.HeadPicDi = AddPicture(land, "HeadPicDi", {.size = {330, 300}}, "shop/glow").Object();
  for (std::size_t i = 0; i < control.LevelBtnList.size(); ++i) control.LevelBtnList[i] = AddLevel(land, i);
  control.LevelBtnRes = {"map/node_open_hard", "map/node_current_hard", "hard/node_closed"};
  control.OpenEffect =
      Hidden(AddSparkles(land, "OpenEffect", {}, {.count = 14, .life = 0.8f, .spread = 160}));
  control.HeadPic = AddFigureOfPlayer(land);
  AddPreview(land, control);
  map.HardLevelWin = root;
}
