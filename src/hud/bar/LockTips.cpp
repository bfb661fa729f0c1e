#include "hud/bar/LockTips.h"

#include <algorithm>
#include <string>

#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "hud/windows/SeasonTipsControl.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr std::string_view kLocks[] = {"LockBg1", "LockBg2", "LockBg3", "LockBg5", "LockBg6"};

}  // namespace

LockTips::LockTips() : Subscriber({EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE}) {}

void LockTips::Update() {
  const Ref<GameManager> game = GameManager::current;
  if (!game || game->GameMode == GameModes::Paused || game->GameMode == GameModes::Hint) {
    if (TipsObj) TipsObj->Get<SeasonTipsControl>()->CloseWithAni();  // it would shine in front of a window
    return;
  }
  const Ref<engine::Collider> tapped = PopupManager::Instance()->PressedCollider();
  if (!tapped) return;
  const auto* const lock = std::ranges::find(kLocks, tapped->Object().Name());
  if (lock != std::end(kLocks)) ShowTips(static_cast<int>(lock - std::begin(kLocks)));
}

void LockTips::ShowTips(int index) {
  const bool wasOpen = index == TipsShow;
  if (TipsObj) TipsObj->Get<SeasonTipsControl>()->CloseWithAni();
  TipsShow = -1;
  if (wasOpen) return;
  TipsObj = engine::Instantiate(Configure::BeginBoosterTips(), {.parent = ChooseItemBgPic.at(index).get()});
  if (!TipsObj) return;
  engine::Canvas& canvas = TipsObj->Add<engine::Canvas>();
  canvas.overrides = true;
  canvas.layer = engine::SortingLayer::UILayer;
  canvas.order = 1000;
  TipsObj->Get<SeasonTipsControl>()->SetInfoTitle2(index);
  TipsShow = index;
}

// One tip may close while the next one is already open.
void LockTips::EventProcess(std::string_view, const Value&) {
  if (!TipsObj || TipsObj->Get<SeasonTipsControl>()->IsClosing) TipsShow = -1;
}
