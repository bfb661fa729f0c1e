#include "shop/awards/MapAwards.h"

#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "map/road/MapScene.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/spin/FortuneWheelManager.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

void RaiseTopBar(bool raised) {
  const Ref<engine::Canvas> bar = MapScene::instance && MapScene::instance->Tops
                                      ? MapScene::instance->Tops->Get<engine::Canvas>()
                                      : nullptr;
  if (!bar) return;
  bar->layer = engine::SortingLayer::UILayer;
  bar->overrides = raised;
}

RewardRow& AddShowcase(SceneObject& window, std::string_view title) {
  BuildStageWindow(window);
  AddRays(window, {}, 1000);
  AddRibbon(window, "Ribbon", {0, 480}, title);
  RewardRow& row = AddRewardRow(window, "Items", {.size = {980, 600}}, 320);
  row.look = {.showBg = true, .showEffect = true};
  return row;
}

}  // namespace

void AwardItemPopupControl::Started() {
  RaiseTopBar(true);
  Start(Stream(), "Stream");
}

void AwardItemPopupControl::Deactivated() { RaiseTopBar(false); }

Steps AwardItemPopupControl::Stream() {
  co_await Seconds(waitTime);
  if (const Ref<MapScene> map = MapScene::instance) map->ShowShootingEffect(CurObj, map->TopsGold, 0);
  co_await Seconds(0.5 + closeTime);
  Get<Popup>()->Close();
}

void BuildAwardItemPopup(SceneObject& window) {
  RewardRow& row = AddShowcase(window, "IDS_UPDATE_GIFT_TITLE");
  row.Show({{EnumAll::ITEM_ID::Gold, GameData::instance()->SocialFirstLoadingGetGold}});
  window.Add<AwardItemPopupControl>().CurObj = row.Object();
}

void ReturnGift::CloseWin() {
  if (!_flight && !Get<Popup>()->IsClosing()) _flight = Start(ShowGoToPackage(), "ShowGoToPackage");
}

Steps ReturnGift::ShowGoToPackage() {
  const std::vector<Ref<SceneObject>> homes = FlyHome(ItemList->cells, {}, PackageObj, 0.3f, 1.05);
  co_await Seconds(1.05);
  co_await ArriveIn(homes, PlayPackageMusic);
  Get<Popup>()->Close();
}

void ReturnGift::Deactivated() { LowerHomes(); }

void BuildReturnGift(SceneObject& window) {
  ReturnGift& gift = window.Add<ReturnGift>();
  gift.ItemList = AddShowcase(window, "IDS_COMMON_GIFT_GET_RETURN");
  gift.PackageObj = AddBag(window);
  AddGoldButton(window, "Button", {.at = {0, -480}, .size = {560, 170}}, "IDS_REWARD_TAKE")
      .onClick.Add(&gift, &ReturnGift::CloseWin);
}

// --- Neither the game nor a tool calls these ---

void AwardLevelEffcetControl::BtnClick() {
  if (MapScene::instance) MapScene::instance->LuckySpinButtonClick();
  const Ref<SceneObject> window = SceneObject::Find("LuckySpinPopup(Clone)");
  if (!window) return;
  FortuneWheelManager& wheel = *window->Get<FortuneWheelManager>();
  wheel.awardLevelId = LevelId;
  wheel.awardLevelEffect = Object();
}
