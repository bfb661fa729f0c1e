// The land of a chapter and all that lies on it. Places on it count from the middle of its lower edge.
#include <fmt/format.h>

#include <stdexcept>

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/files/Assets.h"
#include "engine/ui/Build.h"
#include "engine/ui/WideImage.h"
#include "events/silver/SilverManager.h"
#include "map/Templates.h"
#include "map/entry/HandObjMapControl.h"
#include "map/road/MapDragon.h"
#include "map/road/MapScene.h"
#include "map/road/MapcloudControl.h"
#include "map/road/NextMapBtnControl.h"
#include "map/road/PersonControl.h"
#include "map/road/UILevel.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::ClipTable;
using engine::Image;
using engine::Motion;
using engine::Vec2;

namespace {

constexpr Vec2 kLand{1080, 3840};
constexpr float kBelow = 400, kAbove = 240;  // clouds, so that the bars hide nothing of the land

// The land goes on above and below the list in which it lies, where a tall window shows more of it.
class Panorama : public engine::Surrounding {
 public:
  void Enter(engine::DrawScope& scope) const override { scope.clip.reset(); }
};

ui::Place At(Vec2 at, Vec2 size) { return {.anchor = ui::kBottom, .at = at, .size = size}; }

// The picture counts from its upper left corner.
Vec2 OnLand(const engine::Json& point) {
  return {point[0].Float() - kLand.x / 2, kBelow + kLand.y - point[1].Float()};
}

engine::Json ReadPlaces(int land) {
  const engine::Json places =
      engine::Json::Parse(engine::assets().Text("sprites/map/places").value_or(""))[land - 1];
  if (places["nodes"].Size() != MapScene::kLevels) throw std::runtime_error("the land has no twenty levels");
  return places;
}

void AddCloud(SceneObject& content, Vec2 at) {
  const auto drift = [](const char* name, double seconds, float way) {
    return engine::Clip{
        .name = name,
        .length = seconds,
        .tracks = {engine::Track::Place("Cloud", {{0, {0, 0}}, {seconds / 2, {way, 0}}, {seconds, {0, 0}}})}};
  };
  static const ClipTable clips = {drift("Left", 16, -70), drift("Right", 20, 90), drift("Sway", 11, 40)};
  SceneObject& way = ui::AddRect(content, "Drift", At(at, {})).Object();
  AddPicture(way, "Cloud", {.size = {400, 150}}, "map/cloud").color.a = 0.8f;
  auto& cloud = way.Add<MapcloudControl>();
  cloud.Ani = way.Add<Animator>().Use(clips);
  cloud.RandomAniName = {"Left", "Right", "Sway"};
  cloud.RandomAniName2 = {"Left", "Right"};
}

// --- Levels ---

void AddNode(SceneObject& levels, Vec2 at) {
  static const ClipTable clips = {
      {.name = "LevelBtnHit_A", .length = 0.2, .motion = {Motion::Squash(0.15f)}},
      {.name = "Current", .length = 0.01, .tracks = {engine::Track::Scale("", {{0, 1.22f}})}}};
  SceneObject& object = ui::AddRect(levels, "Level", At(at, {150, 150})).Object();
  UILevel& node = object.Add<UILevel>();
  auto& button = object.Add<engine::Button>();
  button.quiet = true;
  button.costs = true;  // the next level its turn: who taps on after a reward means no old one
  button.onClick.Add(&node, [&node] { node.LevelClick(); });
  Image& disc = AddPicture(object, "Background", {.size = {136, 136}}, "map/node_locked");
  node.background = disc;
  node.anim = disc.Object().Add<Animator>().Use(clips);
  node.plate = AddPlate(disc, "Plate", {.at = {0, -56}, .size = {84, 46}}, "map/plate_dim");
  Hidden(*node.plate);
  node.number = AddFigure(disc, "Number", {.size = {90, 70}}, 50);
  engine::UiRect& stars = ui::AddRect(disc, "Stars", {.at = {0, -56}});
  node.stars = stars.Object();
  node.star1 = AddPicture(stars, "Star1", {.at = {-44, 6}, .size = {50, 50}}, "ui/star_empty");
  node.star3 = AddPicture(stars, "Star3", {.at = {44, 6}, .size = {50, 50}}, "ui/star_empty");
  node.star2 = AddPicture(stars, "Star2", {.at = {0, -6}, .size = {54, 54}}, "ui/star_empty");
}

void AddLevels(MapScene& map, const engine::Json& nodes) {
  map.levels = ui::AddRect(*map.scrollContent, "Levels", At({}, {})).Object();
  ui::AddRect(*map.levels, "Start", At({0, kBelow}, {}));
  for (const engine::Json& node : nodes.Items()) AddNode(*map.levels, OnLand(node));
  SilverManager::AddTo(*map.levels->Children().back()->Get<UILevel>());
  map.starGoldSprite = "ui/star_full";
  map.starGreySprite = "ui/star_empty";
  map.openedBackgroundSprite = "map/node_open";
  map.currentBackgroundSprite = "map/node_current";
  map.lockedBackgroundSprite = "map/node_locked";
  map.openedBackgroundSprite2 = "map/node_open_hard";
  map.currentBackgroundSprite2 = "map/node_current_hard";
  map.lockedBackgroundSprite2 = "map/node_locked_hard";
}

// --- The ways to other chapters ---

engine::Button& AddSign(MapScene& map, std::string_view name, Vec2 at, int chapter) {
  engine::Button& sign =
      ui::AddButton(*map.scrollContent, name, At(at, {440, 136}), {.sprite = "ui/window_panel"});
  AddFigure(sign, "Levels", {.at = {44, 4}, .size = {270, 80}}, 52).text =
      fmt::format("{} – {}", (chapter - 1) * MapScene::kLevels + 1, chapter * MapScene::kLevels);
  return sign;
}

void AddSigns(MapScene& map) {
  constexpr float kTop = kBelow + kLand.y - 50;
  constexpr ui::Place kMark{.anchor = ui::kLeft, .at = {78, 4}, .size = {76, 76}};
  const int chapter = GameData::instance()->ChooseMap;
  engine::Button& back = AddSign(map, "FrontMapBtn", {105, kBelow - 80}, chapter - 1);
  AddPicture(back, "Arrow", kMark, "ui/back").Object().SetLocalRotation(90);
  back.onClick.Add(&map, [&map] { map.MapDeliveryBtn(true); });
  map.FrontMapBtn = back.Object();

  engine::Button& on = AddSign(map, "NextMapBtn", {0, kTop}, chapter + 1);
  auto& next = on.Object().Add<NextMapBtnControl>();
  next.LockBtn = AddPicture(on, "Lock", kMark, "ui/lock").Object();
  next.OpenBtn = AddPicture(on, "Arrow", kMark, "ui/back").Object();
  next.OpenBtn->SetLocalRotation(-90);
  on.onClick.Add(&next, &NextMapBtnControl::BtnClick);
  map.NextMapBtn = on.Object();

  Image& soon = AddPlate(*map.scrollContent, "OpenSoon", At({0, kTop}, {720, 180}), "ui/title_plate");
  MakeHeadline(
      AddLabel(soon, "Text", {.at = {0, 16}, .size = {480, 90}}, "IDS_MAP_COMING_SOON", {.size = 52}));
  map.OpenSoonObj = soon.Object();
}

// --- The player ---

void AddRing(MapScene& map) {
  static const ClipTable clips = {
      {.name = "Pulse", .length = 1.8, .loop = true, .motion = {Motion::Breathe(0.12f)}}};
  Image& ring = AddPicture(*map.scrollContent, "location", At({}, {300, 270}), "effects/glow");
  ring.color = engine::Color::Rgb(0xffe08a);
  ring.Object().Add<Animator>().Use(clips, "Pulse");
  map.location = Hidden(ring);
}

// Faces and frames are drawn for a square of 128 around their middle.
void AddPerson(MapScene& map) {
  static const ClipTable clips = {
      {.name = "Idle", .length = 1.8, .loop = true, .motion = {Motion::Float(6)}},
      {.name = "Land", .length = 0.3, .motion = {Motion::Squash()}, .next = "Idle"}};
  SceneObject& object = ui::AddRect(*map.scrollContent, "Person", At({}, {150, 150})).Object();
  object.Add<Animator>().Use(clips, "Idle");
  object.Add<engine::Button>().onClick.Add(&map, [&map] {
    if (const Ref<UILevel> node = map.NodeOf(map.GetTargetLevelForMainMapUI())) node->LevelClick();
  });
  auto& person = object.Add<PersonControl>();
  person.HeaderImage = AddPicture(object, "Pin", {.at = {0, 26}, .size = {200, 200}}, "map/pin").Object();
  person.IconObj = ui::AddRect(object, "Icon", {.at = {0, 42}, .size = {128, 128}}).Object();
  person.SideObj = ui::AddRect(object, "Side", {.at = {0, 42}, .size = {128, 128}}).Object();
  map.Person = Hidden(person);
}

void AddKey(MapScene& map) {
  engine::UiRect& key = ui::AddRect(*map.scrollContent, "HardLevelKey", {});
  LetFloat(AddPicture(key, "Key", {.at = {-68, 44}, .size = {90, 90}}, "map/key"), 5);
  map.HardLevelKey = Hidden(key);
}

}  // namespace

void AddGround(SceneObject& content, int land) {
  constexpr int kWings = 2;
  constexpr float kFarther = 2000;
  const auto add = [&](const char* name, float middle, float height, std::string sprite, int wings) {
    ui::AddWideImage(content, name, At({0, middle}, {kLand.x, height}), std::move(sprite), wings)
        .catchesTouches = false;
  };
  // The sky behind the last clouds.
  for (const float end : {-kFarther / 2, kBelow + kLand.y + kAbove + kFarther / 2})
    ui::AddImage(content, "Deep", At({0, end}, {9000, kFarther}), {}, engine::Color::Rgb(0x4c3098));
  add("Land", kBelow + kLand.y / 2, kLand.y, "map/land_" + std::to_string(land), kWings);
  // They reach beyond the list, for tall windows and for whoever pulls it past its end.
  add("CloudsBelow", 40, 960, "map/clouds_below", 1);
  add("CloudsAbove", kBelow + kLand.y + kAbove + 40, 800, "map/clouds_above", 1);
}

void AddLand(MapScene& map, SceneObject& canvas, int land) {
  const engine::Json places = ReadPlaces(land);
  const ui::Place upright{.anchor = {{0.5f, 0}, {0.5f, 1}}, .size = {kLand.x, 0}, .pivot = {0.5f, 0}};
  map.scrollview = ui::AddRect(canvas, "Scroll View", upright).Object();
  engine::ScrollView& view = ui::AddScrollView(*map.scrollview, "Viewport", upright);
  view.content->place = {
      .anchor = ui::kBottom, .size = {kLand.x, kBelow + kLand.y + kAbove}, .pivot = {0.5f, 0}};
  view.onScrolled.Add(&map, &MapScene::CheckScrollMove);
  map.viewportObj = view.Object();
  map.scrollContent = view.content->Object();
  map.scrollContent->Add<Panorama>();

  AddGround(*map.scrollContent, land);
  for (const engine::Json& cloud : places["clouds"].Items()) AddCloud(*map.scrollContent, OnLand(cloud));
  AddMapDragon(*map.scrollContent, At({-250, kBelow - 20}, {}));  // between the events' buttons and the sign
  AddRing(map);
  AddSigns(map);
  AddHardLevelButton(map, OnLand(places["hard"]));
  AddLevels(map, places["nodes"]);
  AddKey(map);
  AddPerson(map);
  map.GuideHand = AddPointingHand(*map.scrollContent, "GuideHand", {});
  auto& hand = map.GuideHand->Add<HandObjMapControl>();
  map.GuideHand->Add<engine::Button>().onClick.Add(&hand, &HandObjMapControl::HandObjMapClick);
}
