// After a win: coins and stars fly to the bar, the figure hops on, gifts and offers come, then the next
// level.
#include <algorithm>
#include <utility>

#include "board/LevelFactory.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "events/schedule/ActivityControl.h"
#include "events/streak/WinBuffBtnControl.h"
#include "map/MapWindows.h"
#include "map/rewards/LevelStarsEffectControl.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Ease;
using engine::Tween;
using engine::Vec3;
using MapWindows::AllClosed;
using MapWindows::Gone;

namespace {

MapScene& Map() { return *MapScene::instance; }

engine::Wait EffectsEnded() {
  return While([] { return GameData::instance()->MapPassReturnMapVfxRunning; });
}

// The button of the event for which the level dropped something.
void ShowDrop() {
  const int kind = GameData::instance()->ActivityCollectStateId;
  const Look<SceneObject> button = kind == 1 ? Map().CollectBtn : kind == 2 ? Map().SeasonBtn : nullptr;
  if (button->ActiveInScene()) button->Get<ActivityControl>()->PlayAction();
}

}  // namespace

void UILevel::TryStartMovePersonForPassFlow() {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  if (!Map().IsPassOf(level) || level >= player.openedLevel || settings.isPassLevelReturnFlow) return;
  settings.curPassLevel2 = level;
  settings.isPassLevelReturnFlow = true;
  if (!Pass::MovesOn()) {
    Start(PassFlowMapReturnTailAfterReplayVfx(), "PassFlowMapReturnTailAfterReplayVfx");
    return;
  }
  Map().StandOn(Object().LocalPosition());
  player.IsOpenAuto = true;
  player.IsOpenHardLevel = Map().OpensHardLevel(level + 1);
  Start(MovePerson(player.IsOpenHardLevel), "MovePerson");
}

// --- The figure moves on ---

Steps UILevel::MovePerson(bool IsOpenHardLevel) {
  if (!Map().Person) {
    co_await EffectsEnded();
    co_await PassFlowMapReturnTail();
    co_return;
  }
  const Ref<UILevel> next = Map().NodeOf(level + 1);
  Map().location->SetActive(false);
  if (IsOpenHardLevel) {
    Map().HardLevelKey->SetActive(true);
    Map().CoverHardLevel();
  }
  co_await EffectsEnded();
  co_await Gone(Map().LevelStarsEffectTemplate);  // only the way into their chest is left to the stars
  Map().ShowGuideHandStop();
  Map().Start(Map().ShowTaskAddWin(), "ShowTaskAddWin");  // windows come in front of it
  if (next) ShowDrop();
  co_await Seconds(1);
  co_await StarsLanded();
  co_await Until(MapWindows::NoneOpen);  // a hand on the map keeps windows away, but not the figure

  if (next) {
    co_await OpenNext(next);
  } else {
    co_await Seconds(2);
  }
  // At a chapter's end the new land takes over: nothing is handed out behind the curtain.
  co_await _walkOff;
  co_await While([] { return Map().IsChangingScene(); });
  if (GameData::instance()->IsOpenHardLevel) co_await Map().RevealHardLevel();
  if (next) next->HidePassAwardObj();
  co_await ShowWinStreak();
  co_await Map().ShowAfterPass(GameData::instance()->openedLevel);
  co_await PassFlowMapReturnTail();
}

Steps UILevel::OpenNext(Ref<UILevel> next) {
  openLevelEffect = engine::Instantiate(Map().MaplevelTemplate, {.parent = &next->Object()});
  if (openLevelEffect) openLevelEffect->SetSiblingIndex(0);
  co_await Seconds(0.5);
  const Vec3 ground = next->Object().LocalPosition();
  if (ground.y > Configure::instance()->OldPos.y + 0.01f) co_await Jump(ground + MapScene::kAvatarLift);
  Map().StandOn(ground);
  co_await Seconds(0.3);
}

Steps UILevel::Jump(Vec3 to) {
  const Look<SceneObject> person = Map().Person;
  const float height = std::clamp(engine::Distance(person->LocalPosition(), to) / 2, 80.f, 200.f);
  co_await Tween::JumpLocal(person, to, height, moveSpeed).Ease(Ease::Linear);
  Look<Animator>(person->Get<Animator>())->Play("Land");
}

Steps UILevel::ShowWinStreak() {
  GameData& player = *GameData::instance();
  if (!player.winbuffAdd || !Map().WinBuffBtn->ActiveInScene()) co_return;
  Map().WinBuffBtn->Get<WinBuffBtnControl>()->PlayAction();
  co_await Seconds(1);
  player.winbuffAdd = false;
}

// With enough of what was dropped, the event opens to hand out its prize.
Steps UILevel::ShowEventGains() {
  GameData& player = *GameData::instance();
  if (player.ActivityCollectStateId < 1) co_return;
  ShowDrop();
  player.ActivityCollectStateId = 0;
  co_await Seconds(1);
  if (const int id = player.ActivityCollectCanGetId; id > 1000 && player.GetActivityRedNumDic(id) > 0) {
    co_await AllClosed();
    player.LogEvent((status == MAP_LEVEL_STATUS::CURRENT ? "UILevel-307-" : "UILevel-1098-") +
                    std::to_string(id));
    Map().ActivityButtonClick(id);
    co_await While([&player] {
      return player.ActivityCollectCanGetId > 1000 && MapWindows::IsShown(Map().SeasonPopup->popup);
    });
  }
  player.ActivityCollectCanGetId = 0;
}

// --- Off into the next chapter ---

Steps UILevel::MovePersonToNextMap() {
  constexpr Vec3 kWayOut{150, 300};
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  co_await StarsLanded();
  co_await ShowEventGains();
  co_await ShowWinStreak();
  co_await AllClosed();
  if (player.IsAutoOpenLimitedGift()) Map().OfferLimitedTimeGift();
  co_await AllClosed();

  ForgetLevel();
  if (Map().Person) co_await Tween::MoveLocal(Map().Person, settings.OldPos + kWayOut, 1).Ease(Ease::Linear);
  co_await Seconds(0.2);
  if (player.IsOpenHardLevel) co_await Map().RevealHardLevel();
  co_await Gone(Map().TasksInfoWin);
  co_await AllClosed();  // what the player has opened meanwhile would go with this map
  if (!Map().GoToChapter(player.ChooseMap + 1)) co_return;
  Pass::Clear();
  settings.OldPos = {};
  settings.level = player.openedLevel;
  engine::store().Delete("OldPosX");
  engine::store().Delete("OldPosY");
  player.returnMap = player.OpenObjectivesAfterMapSwitch = true;
}

// --- Coins and stars ---

Steps UILevel::ShowStarEffectCoroutineWrapper(int star) {
  co_await ShowStarEffect(star);
  GameData::instance()->MapPassReturnMapVfxRunning = false;
}

Steps UILevel::ShowStarEffect(int star) {
  constexpr double kCoinsLeave = 1.3;  // seconds until the last coin has made room for the stars
  GameData& player = *GameData::instance();
  const bool parallel = Configure::instance()->MapPassGoldStarParallel;
  Running coins;
  if (std::exchange(player.LevelPassGoldNum, 0) > 0) {
    coins = Map().Start(Map().LevelEndFlyGoldWaitUntilFinished(level), "LevelEndFlyGold");
    if (parallel) co_await Seconds(kCoinsLeave);
  }
  if (!parallel) co_await coins;
  if (const Look<SceneObject> effect = Map().LevelStarsEffectTemplate) {
    effect->SetActive(true);
    effect->Get<LevelStarsEffectControl>()->PlayAni(star);
  }
  co_await coins;
  if (Pass::IsUnderWay() && level == player.openedLevel - 1 && level % MapScene::kLevels == 0)
    _walkOff = Start(MovePersonToNextMap(), "MovePersonToNextMap");
  co_await NextFrame();
}

// Who went for more stars comes back to the chest, without a show.
Steps UILevel::PassGoldVfxOnlyCoroutineWrapper() {
  GameData& player = *GameData::instance();
  if (std::exchange(player.LevelPassGoldNum, 0) > 0) {
    if (!player.isMoreStar) co_await Map().LevelEndFlyGoldWaitUntilFinished(level);
    player.LevelEndGetGold = 0;
  }
  player.MapPassReturnMapVfxRunning = false;
}

Steps UILevel::StarsLanded() {
  co_await Gone(Map().LevelStarsEffectTemplate);
  co_await Gone(Map().LevelStarsFlyToBtnTemplate);
  co_await NextFrame();  // windows that wait for them open first
}

// --- The end ---

Steps UILevel::PassFlowMapReturnTailAfterReplayVfx() {
  co_await NextFrame();
  Map().RefreshPersonPositionToCurrentLevel();
  co_await Map().WinShown();
  co_await PassFlowMapReturnTail();
}

Steps UILevel::PassFlowMapReturnTail() {
  co_await NextFrame();
  co_await AllClosed();
  const bool movesOn = Pass::MovesOn();
  Map().EndPass();
  Map().LeadOn(movesOn);
}

// Coins and stars that are in the air still land.
void UILevel::BreakOffPass() {
  for (const char* part : {"MovePerson", "MovePersonToNextMap", "PassFlowMapReturnTailAfterReplayVfx"})
    Stop(part);
}
