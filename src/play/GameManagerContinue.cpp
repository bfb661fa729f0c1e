#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/entry/BeginItemWinControl.h"
#include "hud/entry/WinBuffItemWinControl.h"
#include "obstacles/riders/Bomb.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/LevelPause.h"
#include "shop/rewards/GiftControl.h"
#include "shop/windows/ShopPropControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

using engine::Tween;
using EnumAll::ITEM_ID;

namespace {

void DestroyGuide() {
  for (const char* name : {"GuideManager(Clone)", "HandObj(Clone)", "fiveMoveMaskTop", "fiveMoveMaskDown"}) {
    if (const Ref<SceneObject> object = SceneObject::Find(name)) object->Destroy();
  }
}

bool IsOpen(const Ref<SceneObject>& window) { return window && !window->Get<Popup>()->IsClosing(); }

// It pops up as when it was opened, and the sheet behind it comes and goes with it.
void ShowWindow(const Ref<SceneObject>& window, bool shown) {
  if (!window) return;
  window->SetActive(shown);
  if (shown) {
    Tween::KillAll(*window);
    window->SetLocalScale(0);
    Tween::Scale(*window, 1, 0.25).Ease(engine::Ease::OutBack);
  }
  const Ref<Popup> popup = window->Get<Popup>();
  const Ref<SceneObject> sheet = popup->m_background;
  if (!sheet) return;
  sheet->SetActive(true);
  sheet->Get<engine::Image>()->catchesTouches = shown;
  Tween::KillAll(*sheet);
  Tween::Fade(*sheet, shown ? popup->backgroundColor.a : 0, 0.2).OnDone([sheet, shown] {
    if (sheet) sheet->SetActive(shown);
  });
}

}  // namespace

// --- A lost level goes on ---

void GameManager::BuyMoveShowItem(std::string_view items) {
  constexpr int kMovesEach = 5, kMostCount = 99;
  BeginItemWinObject = OpenWindowBehind(Configure::BeginItemWin());
  const Ref<BeginItemWinControl> window =
      BeginItemWinObject ? BeginItemWinObject->Get<BeginItemWinControl>() : nullptr;
  int moves = kMovesEach;
  for (const auto& [item, count] : RewardString::Read(items)) {
    const int id = static_cast<int>(item);
    if (window) window->UpdateItemIconNew(id, count);
    SendConsumeByMove(id, count);
    if (item == ITEM_ID::Item5) moves = kMovesEach * std::min(count, kMostCount);
  }
  Start(AddItem({}, moves), "AddItem");
}

void GameManager::SendConsumeByMove(int itemid, int num) {
  const auto reported = [&] {
    switch (static_cast<ITEM_ID>(itemid)) {
      case ITEM_ID::Item2:
        return ITEM_ID::line;
      case ITEM_ID::Item3:
        return ITEM_ID::boom;
      case ITEM_ID::Item9:
        return ITEM_ID::windMill;
      case ITEM_ID::Item5:
        return num == 1   ? ITEM_ID::fiveMove
               : num == 2 ? ITEM_ID::tenMove
               : num == 3 ? ITEM_ID::fifteenMove
               : num == 6 ? ITEM_ID::thirtyMove
                          : ITEM_ID::Item2;
      default:
        return ITEM_ID::Item2;
    }
  }();
  GameData& player = *GameData::instance();
  player.SendOutput(EnumAll::OutputType::goldShop, reported, 1, LevelFactory::CurrentLevel);
  player.SendConsume(player.GetLevelType(), LevelFactory::CurrentLevel, reported, 1);
}

// The moves are set, not added, when their tokens have arrived.
Steps GameManager::AddItem(std::string, int AddMove) {
  if (BeginItemWinObject) {
    const Ref<BeginItemWinControl> window = BeginItemWinObject->Get<BeginItemWinControl>();
    window->Start(window->PlayActionNew(), "PlayActionNew");
  }
  co_await While(BeginItemWinControl::IsDelivering);
  if (const Ref<HeaderMoves> counter = HeaderMoves::current) counter->SetMoves(AddMove, 0, false);
  if (GameMode == GameModes::Paused) ResumePlay();
}

Steps GameManager::FiveAni() {
  constexpr int kBoostersUsed = 12, kFiveMovesUsed = 21;  // daily tasks
  co_await Seconds(0.3);
  GameData& player = *GameData::instance();
  if (player.GetFiveMoves() > 0) {
    player.SaveFiveMoves(player.GetFiveMoves() - 1);
    for (const int task : {kBoostersUsed, kFiveMovesUsed}) player.AddTasksNumList(task, 1);
  }
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM);
  BuyMoveShowItem("4#1");
}

// The level stays paused until the moves are there.
void GameManager::CloseGuideManager_FiveMove_Free() {
  if (std::exchange(isFirstTrigger, false)) DestroyGuide();
  CloseGuideManager_Cost_Move();
}

void GameManager::CloseGuideManager_Cost_Move() {
  RemoveLookButtons();
  if (loadingBoradObj) loadingBoradObj->Get<Popup>()->Close();
}

void GameManager::LookChess() {
  button_Lookchessboard->SetActive(false);
  button_Returnchessboard->SetActive(true);
  ShowWindow(loadingBoradObj, false);
}

// Also when whoever looks reaches for a booster or the gear, which need a move.
void GameManager::ReturnChess() {
  if (!button_Returnchessboard || !button_Returnchessboard->ActiveSelf()) return;
  button_Lookchessboard->SetActive(true);
  button_Returnchessboard->SetActive(false);
  ShowWindow(loadingBoradObj, true);
}

void GameManager::ClearFirstUseFiveMove() { engine::store().SetInt("IsFirstUseFive", 0); }

void GameManager::GoldBuyMoveBomb() { Start(GoldBuyMoveBombEffect(), "GoldBuyMoveBombEffect"); }

// Bombs that have exploded are cleared, and the level goes on.
Steps GameManager::GoldBuyMoveBombEffect() {
  const LevelPause pause;
  std::vector<Ref<Jewel>> exploded;
  for (const Ref<Jewel>& piece : PoolManager::current->GetBombList()) {
    if (!piece || !piece->Object().ActiveSelf() || !piece->BombPref ||
        piece->BombPref->count_down < Bomb::kExploded)
      continue;
    const PoolManager::Effect bolt = PoolManager::current->GetPooledThunderbolt();
    bolt->SetPosition(piece->Object().Position());
    bolt->SetActive(true);
    exploded.push_back(piece);
  }
  co_await Seconds(0.5);
  for (const Ref<Jewel>& piece : exploded) {
    if (piece && piece->Object().ActiveSelf()) piece->OnHit({.is_effect_hit = true});
  }
}

// --- Windows over the board ---

void GameManager::OpenShop(int boosterId) {
  if (IsOpen(shopInstanceObject)) return;
  shopInstanceObject = OpenWindow(Configure::ShopProp());
  if (shopInstanceObject) shopInstanceObject->Get<ShopPropControl>()->UpdateItemIcon(boosterId);
}

void GameManager::OpenShopWin() {
  if (!IsOpen(shopWinObject)) shopWinObject = OpenWindow(Configure::ShopWin(), "CanvasH");
}

void GameManager::OpenBeginItemWin(ITEM_ID boosterId, int index, const JewelChange& change) {
  if (!IsOpen(BeginItemWinObject)) BeginItemWinObject = OpenWindowBehind(Configure::BeginItemWin());
  if (BeginItemWinObject)
    BeginItemWinObject->Get<BeginItemWinControl>()->UpdateItemIcon(static_cast<int>(boosterId), index,
                                                                   change);
}

void GameManager::OpenWinBuffWin(ITEM_ID boosterId, int index, const JewelChange& change) {
  if (!IsOpen(WinBuffItemWinObject)) WinBuffItemWinObject = OpenWindowBehind(Configure::WinBuffItemWin());
  if (WinBuffItemWinObject)
    WinBuffItemWinObject->Get<WinBuffItemWinControl>()->UpdateItemIcon(static_cast<int>(boosterId), index,
                                                                       change);
}

void GameManager::ShowSeasonBuy(int vipType, std::string_view awardStr) {
  const Ref<SceneObject> window = OpenWindow(Configure::Gift(), "CanvasH");
  if (!window) return;
  const auto source = vipType == 1 ? EnumAll::OutputType::season : EnumAll::OutputType::season_1;
  window->Get<GiftControl>()->SetCommonInfo(
      {.itemList = std::string(awardStr), .outPutType = source, .GetItem = true});
}

// --- Tokens on their way to the top bar ---

void GameManager::AddFlyTargets(const Ref<SceneObject>& obj) {
  FlyTargets.push_back(obj);
  engine::Log::Debug("FlyTargets.Count:{}", FlyTargets.size());
}

void GameManager::RemoveFlyTargets(const Ref<SceneObject>& obj) { std::erase(FlyTargets, obj); }

// --- Neither the game nor a tool calls these ---

void GameManager::OnclickOther_FiveMove() {
  DestroyGuide();
  if (button_Lookchessboard) button_Lookchessboard->SetActive(true);
}

int GameManager::GetFlyTargetsNum(std::string_view targetName) const {
  return static_cast<int>(std::ranges::count_if(FlyTargets, [&](const Ref<SceneObject>& token) {
    const Ref<FlyTargetControl> target =
        token && token->ActiveInScene() ? token->Get<FlyTargetControl>() : nullptr;
    return target && target->targetName == targetName;
  }));
}
