// The boosters that the player takes into a level.
#include "core/sound/SoundManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "hud/windows/SeasonTipsControl.h"
#include "map/entry/BeginBoosterControl.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "shop/lives/Life.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/windows/ShopPropControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kFirstItem = static_cast<int>(EnumAll::ITEM_ID::Item7);

int OwnedOf(int index) {
  GameData& player = *GameData::instance();
  switch (index) {
    case 0:
      return player.GetBeginChooseOne();
    case 1:
      return player.GetBeginChooseTwo();
    case 2:
      return player.GetBeginChooseThree();
    default:
      return 0;
  }
}

}  // namespace

// --- One of them ---

int BeginBoosterControl::Owned() const { return OwnedOf(Index); }
bool BeginBoosterControl::IsUnlocked() const { return GameData::instance()->IsPreItemOpen(Index); }
bool BeginBoosterControl::IsUnlimited() const { return Configure::instance()->GetBeginInfinite(Index) > 0; }

void BeginBoosterControl::Show() {
  const bool unlimited = IsUnlimited(), counted = IsUnlocked() && !unlimited, armed = IsUsed();
  const bool lent = counted && Owned() > 0 && GameData::instance()->isTenFree;
  Icon->Object().SetActive(counted || unlimited);
  ResOpen->SetActive(!counted && !unlimited);
  ChooseItemBgPic->sprite = armed ? "ui/booster_slot_armed" : "ui/booster_slot";
  ChooseItemOkPic->SetActive(counted && armed);
  ChooseItemAddPic->SetActive(counted && Owned() < 1);
  ChooseItemNumPic->SetActive(counted && !armed && !lent && Owned() > 0);
  ChooseItemText->text = armed ? "" : std::to_string(Owned());
  isTenFreeImage->SetActive(lent);
  TimeLimitObj->SetActive(unlimited);
  if (unlimited) TimeLimitText->text = CountdownText(Configure::instance()->GetBeginInfinite(Index));
}

// --- All three ---

bool ObjectivesNewControl::CheckUpBooster(int index) { return OwnedOf(index) > 0; }

void ObjectivesNewControl::updateItems() {
  for (const Ref<BeginBoosterControl>& booster : Boosters) booster->Show();
}

// The level that brings them begins with all that the player has, takes none, and offers the first that is
// missing.
void ObjectivesNewControl::LendBoosters() {
  GameData& player = *GameData::instance();
  if (Stars.empty() || !IsRoadLevel(GameData::BeginBoosterUnlockLevels[0])) return;
  player.isTenFree = true;
  for (int index = 0; index < kBoosters; ++index) {
    if (!Boosters[static_cast<std::size_t>(index)]->IsUnlimited()) ChooseItemClick(index);
  }
}

void ObjectivesNewControl::SlotClick(int index) {
  if (_leaves) return;
  const int told = TipsObj ? TipsShow : -1;
  if (TipsObj) TipsObj->Get<SeasonTipsControl>()->CloseWithAni();
  TipsShow = -1;
  const BeginBoosterControl& booster = *Boosters.at(static_cast<std::size_t>(index));
  if (booster.IsUnlimited()) return;
  if (booster.IsUnlocked()) return ChooseItemClick(index);
  if (index != told) ShowTips(index);
}

void ObjectivesNewControl::ChooseItemClick(int index) {
  SoundManager::current()->ButtonClickChooseItemAudio();
  if (!CheckUpBooster(index)) return ShopPropButtonClick(kFirstItem + index);
  bool& armed = Boosters.at(static_cast<std::size_t>(index))->ChooseItemBool;
  armed = !armed;
  updateItems();
}

void ObjectivesNewControl::ShowTips(int index) {
  TipsShow = index;
  TipsObj = engine::Instantiate(Configure::BeginBoosterTips(),
                                {.parent = &Boosters.at(static_cast<std::size_t>(index))->Object()});
  TipsObj->Get<SeasonTipsControl>()->SetInfoTitle(index);
}

void ObjectivesNewControl::ShopPropButtonClick(int boosterId) {
  if (SceneObject::Find("ShopProp(Clone)")) return;
  shoppropPopup->OpenPopup(false, Object().Parent()->Name());
  const Ref<SceneObject> shop = shoppropPopup->popup;
  if (!shop) return;
  if (const Ref<ShopPropControl> control = shop->Get<ShopPropControl>()) control->UpdateItemIcon(boosterId);
  if (MapScene::instance) MapScene::instance->SetCurOpenWin2(shop);
}

// Those that could be armed nod, one after the other.
Steps ObjectivesNewControl::HintAtBoosters() {
  co_await Seconds(1);
  for (const Ref<BeginBoosterControl>& booster : Boosters) {
    if (booster->IsUnlimited() || booster->Owned() < 1) continue;
    booster->Icon->Get<Animator>()->Play("Down_PropTips");
    co_await Seconds(0.1);
  }
}

// The level takes them from the stock when it places them. The time of a free one may end on the way there.
void ObjectivesNewControl::HandOverBoosters() {
  constexpr int kBoostersUsed = 12;  // a daily task
  constexpr std::array kChosen = {&GameData::beginChooseOne, &GameData::beginChooseTwo,
                                  &GameData::beginChooseThree};
  GameData& player = *GameData::instance();
  for (std::size_t i = 0; i < kChosen.size(); ++i) {
    player.beginIsFree[i] = Boosters[i]->IsUnlimited();
    if (!Boosters[i]->IsUsed()) continue;
    player.*kChosen[i] = 1;
    player.AddTasksNumList(kBoostersUsed, 1);
  }
}

// --- Neither the game nor a tool calls these ---

Steps ObjectivesNewControl::updateItemsWait() {
  co_await Seconds(0.5);
  co_await While([] { return RewardPopups::IsBusy() || SceneObject::Find("LuckySpinPopupNew(Clone)"); });
  updateItems();
}
