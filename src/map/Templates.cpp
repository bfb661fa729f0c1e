#include "map/Templates.h"

#include "core/sound/BackgroundMusic.h"
#include "core/tables/SystemUnlockManager.h"
#include "core/util/InitialPrefs.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/Transition.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "map/MapWindows.h"
#include "map/bars/MapBars.h"
#include "map/road/MapScene.h"
#include "map/road/MapSceneAdaptation.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::SortingLayer;

namespace {

constexpr int kLands = 3;

constexpr std::pair<Ref<PopupOpener> MapScene::*, std::string_view> kOpeners[] = {
    {&MapScene::levelPopup, MapWindows::kObjectives},
    {&MapScene::ShopWinPopup, Configure::ShopWin()},
    {&MapScene::ShopLifePopup, Configure::ShopLifeWin()},
    {&MapScene::SystemPopup, MapWindows::kSystem},
    {&MapScene::Fuli3Popup, MapWindows::kFuli3},
    {&MapScene::StarAward_1Popup, MapWindows::kStarAward_1},
    {&MapScene::dailySignPopup, MapWindows::kDailyRewards},
    {&MapScene::luckySpinPopup, MapWindows::kLuckySpin},
    {&MapScene::luckySpinPopupNew, MapWindows::kLuckySpinNew},
    {&MapScene::FreeGiftPopup, MapWindows::kFreeGift},
    {&MapScene::GiftPopup, Configure::Gift()},
    {&MapScene::CollectPopup, MapWindows::kCollect},
    {&MapScene::SeasonPopup, Configure::SeasonPopup()},
    {&MapScene::GoldCoinTipPopup, MapWindows::kGoldCoinTip},
    {&MapScene::GoldCoinEndTipPopup, MapWindows::kGoldCoinEndTip},
};

engine::Canvas& AddSheet(std::string_view name, SortingLayer layer, int order) {
  engine::Canvas& canvas = ui::AddCanvas(name, {.layer = layer, .order = order});
  canvas.Object().Add<MapSceneAdaptation>().MapCanvas = canvas;
  return canvas;
}

// The controller comes before the land, so that it has started when the nodes do.
void BuildMap(int land) {
  SceneObject::Make("InitialPrefs").Add<InitialPrefs>();
  SceneObject::Make("SystemUnlockManager").Add<SystemUnlockManager>().config.rules = {
      {.comment = "the free gift", .systemKey = "gift_level", .unlockValue = 20}};
  BackgroundMusic::Make("MapMusic");
  engine::Camera& camera = SceneObject::Make("Main Camera").Add<engine::Camera>();

  MapScene& map = SceneObject::Make("MapScene").Add<MapScene>();
  map.GameCamera = camera;
  map.toMap = map.Object().Add<SceneTransition>();
  for (const auto& [opener, path] : kOpeners) {
    map.*opener = map.Object().Add<PopupOpener>();
    (map.*opener)->popupPrefab = path;
  }
  AddLand(map, AddSheet("Canvas Down", SortingLayer::Default, -20).Object(), land);
  AddMapBars(map, AddSheet("MapBtnWin", SortingLayer::Default, -10).Object());
  map.CanvasMap = AddSheet("Canvas", SortingLayer::UILayer, -40);
  map.CanvasHMap = AddSheet("CanvasH", SortingLayer::UILayer, -30);
  map.CanvasWMap = AddSheet("CanvasW", SortingLayer::UILayer, -20);
  AddSheet("CanvasO", SortingLayer::UILayer, -10);
  AddRewardEffects(map);
  AddHardLevelWindow(map);
}

}  // namespace

void AddMapTemplates(engine::Templates& templates) {
  AddObjectivesWindows(templates);
  AddRewardEffectTemplates(templates);
  AddSettingsTemplates(templates);
  AddHardLevelLists(templates);
  AddDeveloperTemplates(templates);
  templates.Add(std::string(Configure::StarMore()), BuildMoreStarsWindow);
  for (int land = 1; land <= kLands; ++land) {
    const std::string scene = "LevelMap " + std::to_string(land);
    templates.AddScene(scene, [land] { BuildMap(land); });
    templates.Add(std::string(Transition::kBackdrop) + scene,
                  [land](SceneObject& object) { AddGround(object, land); });
  }
}
