// Where the player's figure stands, and how every way back from a won level comes to its end.
#include <utility>

#include "board/LevelFactory.h"
#include "engine/motion/Tween.h"
#include "events/streak/WinBuffBtnControl.h"
#include "map/MapWindows.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/PersonControl.h"
#include "map/road/UILevel.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Vec3;

// --- The figure ---

bool MapScene::IsPlayerTargetLevelOnCurrentMap() const {
  return NodeOf(GetTargetLevelForMainMapUI()) != nullptr;
}

Vec3 MapScene::TargetGround() const { return NodeOf(GetTargetLevelForMainMapUI())->Object().LocalPosition(); }

void MapScene::StandOn(Vec3 ground) {
  constexpr Vec3 kRingLift{0, 8};
  Configure& settings = *Configure::instance();
  if (!Person) return;
  Person->SetActive(true);
  settings.TryApplyPersonLocalPosition(Person, ground + kAvatarLift);
  settings.OldPos = settings.MapPersonCachedLocalPos - kAvatarLift;
  location->SetLocalPosition(settings.OldPos + kRingLift);
  location->SetActive(true);
}

void MapScene::RefreshPersonPositionToCurrentLevel() {
  if (_isPersonEnterAnimating) return;
  if (IsPlayerTargetLevelOnCurrentMap()) return StandOn(TargetGround());
  Person->SetActive(false);
  location->SetActive(false);
}

Steps MapScene::RefreshPersonPositionCoroutine() {
  co_await NextFrame();
  co_await NextFrame();
  co_await While(Pass::IsUnderWay);
  if (std::exchange(_playPersonEnterFromBelowAfterMapSwitch, false))
    co_await PlayPersonEnterFromBelowToCurrentLevel();
  _isPersonEnterAnimating = false;
  RefreshPersonPositionToCurrentLevel();
}

Steps MapScene::PlayPersonEnterFromBelowToCurrentLevel() {
  _isPersonEnterAnimating = Person && IsPlayerTargetLevelOnCurrentMap();
  if (!_isPersonEnterAnimating) co_return;
  const Vec3 goal = TargetGround() + kAvatarLift;
  Configure::instance()->ClearMapPersonPosCache();
  Person->SetActive(true);
  Person->SetLocalPosition(FrontMapBtn ? FrontMapBtn->LocalPosition()
                                       : goal - Vec3{0, PersonEnterFromBelowOffsetY});
  co_await Seconds(0.8);
  co_await engine::Tween::MoveLocal(Person, goal, PersonEnterFromBelowDuration);
  _isPersonEnterAnimating = false;
  StandOn(goal - kAvatarLift);
}

void MapScene::UpdateHeadIconAndSide() {
  for (const Look<SceneObject>& figure : {Person, foundTarget}) {
    if (figure) figure->Get<PersonControl>()->SetIconSide();
  }
}

// --- The end of a pass ---

Steps MapScene::WinShown() {
  co_await While([] { return GameData::instance()->MapPassReturnMapVfxRunning; });
  co_await MapWindows::Gone(LevelStarsEffectTemplate);
  co_await MapWindows::Gone(LevelStarsFlyToBtnTemplate);
}

bool MapScene::IsPassOf(int level) const {
  return !_passWasAside && level > 0 && level == Configure::instance()->curPassLevel;
}

Steps MapScene::EnsureMovePersonRunsCoroutine() {
  co_await NextFrame();
  co_await NextFrame();
  const Configure& settings = *Configure::instance();
  if (const Ref<UILevel> node = NodeOf(settings.curPassLevel)) node->TryStartMovePersonForPassFlow();
  if (settings.curPassLevel > 0 && !settings.isPassLevelReturnFlow)
    co_await PassFlowTailFallbackWhenPassLevelNodeMissing();
}

Steps MapScene::PassFlowTailFallbackWhenPassLevelNodeMissing() {
  if (std::exchange(_passFlowTailFallbackRunning, true)) co_return;
  co_await NextFrame();
  co_await Until([this] { return MapWindows::MayCome() || MapWindows::IsShown(HardLevelWin); });
  EndPass();
  LeadOn(IsPlayerTargetLevelOnCurrentMap() && !MapWindows::IsShown(HardLevelWin));
  _passFlowTailFallbackRunning = false;
}

// The player has chosen a level and waits for nothing else. What the win brought is theirs all the same.
void MapScene::CutPassShort() {
  if (!Pass::IsUnderWay()) return;
  Stop("EnsureMovePersonRunsCoroutine");
  _passFlowTailFallbackRunning = false;
  if (const Ref<UILevel> node = NodeOf(Configure::instance()->curPassLevel2)) node->BreakOffPass();
  if (Person) engine::Tween::KillAll(Person);
  EndPass();
  if (std::exchange(GameData::instance()->IsOpenHardLevel, false)) {
    HardLevelKey->SetActive(false);
    CoverHardLevel();
  }
}

void MapScene::EndPass() {
  Pass::Clear();
  LevelGifts::GiveQuietly(GameData::instance()->openedLevel);  // one that was not waited for
  GameData::instance()->PassLevelAddStarNum2 = 0;
  CountAllStars();
  if (GameData::instance()->winbuffAdd) WinBuffBtn->Get<WinBuffBtnControl>()->ShowAllWins();
  RefreshPersonPositionToCurrentLevel();
}

void MapScene::LeadOn(bool toNextLevel) {
  const bool wentForStars = GameData::instance()->isMoreStar;
  ForgetLevel();
  if (IsChangingScene()) return;
  if (wentForStars) return StarAwardButtonClick();
  if (!toNextLevel) return;
  const int target = GetTargetLevelForMainMapUI();
  Configure::instance()->level = target;
  const Ref<UILevel> node = NodeOf(target);
  if (!node) return ObjectivesNewButtonClick(true);
  node->GuideOpen = true;
  node->LevelClick(false, true);
}
