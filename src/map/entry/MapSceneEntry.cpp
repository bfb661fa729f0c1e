// The ways to the window before a level.
#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/PopupOpener.h"
#include "map/MapWindows.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using MapWindows::AnyOpen;
using MapWindows::IsShown;

namespace {

bool CardsWait() { return !Configure::instance()->AddPuzzle.empty(); }  // for the pirates who come aboard
bool OfferOpen() {
  return CardsWait() || MapWindows::RewardInTheWay() || AnyOpen({"AbsTip(Clone)", "ShopWin(Clone)"});
}
bool WheelOpen() { return AnyOpen({"LuckySpinPopup(Clone)", "LuckySpinPopupNew(Clone)"}); }

bool BossWaits() {
  return IsOnTheRoad() && GameData::instance()->IsPirateBossOpen(
                              LevelFactory::GetLevel(LevelFactory::CurrentLevel).get(), false);
}

int GradeOfCurrentLevel() { return LevelFactory::GetLevel(LevelFactory::CurrentLevel)->DifficultyLevelGrade; }

}  // namespace

// Never the level last chosen: a race borrows its levels from far along the road.
int MapScene::GetTargetLevelForMainMapUI() const {
  return std::clamp(GameData::instance()->openedLevel, 1, Configure::instance()->maxLevel);
}

// --- The window itself ---

void MapScene::ObjectivesButtonClick(int DifficultyLevelGrade) {
  CutPassShort();
  Start(WaitForGiftCloseThenOpenObjectivesCoroutine(DifficultyLevelGrade), "WaitForGiftClose");
}

Steps MapScene::WaitForGiftCloseThenOpenObjectivesCoroutine(int DifficultyLevelGrade) {
  const LevelKind chosen = KindOfLevel();
  while (OfferOpen() || WheelOpen()) co_await Seconds(0.5);
  if (KindOfLevel() != chosen) co_return;  // its race was left meanwhile
  OpenObjectives(DifficultyLevelGrade, true);
}

void MapScene::OpenObjectives(int grade, bool bypassLimit) {
  const bool bayIsOpen = GameData::instance()->PirateKingId > 0;
  if (bayIsOpen && KindOfLevel() != LevelKind::Pirate) return;  // meanwhile
  if (std::exchange(_objectivesNewPopShownThisSession, true) && !bypassLimit) return;
  if (BossWaits()) return ObjectivesPirateBossClick();
  if (grade > 0 || bayIsOpen) return ObjectivesDifficultyButtonClick();
  ObjectivesNewButtonClick(true);
}

void MapScene::ObjectivesNewButtonClick(bool bypassLimit) {
  if (Pass::IsUnderWay()) return;
  if (std::exchange(_objectivesNewPopShownThisSession, true) && !bypassLimit) return;
  if (!ObjectivesNewControl::IsOpen()) OpenOnce(levelPopup, "CanvasH");
}

void MapScene::ObjectivesDifficultyButtonClick() {
  if (!MayOpenObjectives()) return;
  OpenOnce(LevelDifficultyWin, Configure::LevelDifficulty(), "CanvasH");
}

void MapScene::ObjectivesDragonButtonClick() {
  CutPassShort();
  if (MayOpenObjectives()) OpenOnce(LevelDifficultyWin, Configure::LevelDragon(), "CanvasH");
}

void MapScene::ObjectiveDirateBossButtonClick() {
  if (MayOpenObjectives()) OpenOnce(LevelPirateBossWin, Configure::LevelPirateBoss(), "CanvasW");
}

bool MapScene::MayOpenObjectives() const {
  return !Pass::IsUnderWay() && !IsChangingScene() && !ObjectivesNewControl::IsOpen();
}

// --- It opens by itself ---

// Never behind the window of another level, whose Play would then start this one.
void MapScene::OpenObjectivesForCurrentProgressLevel(bool bypassLimit) {
  if (!MayOpenObjectives() || IsShown(HardLevelWin)) return;
  if (IsShown(SaveGoldenDragonWin) || GameData::instance()->PirateKingId > 0) return;
  const bool wentForStars = GameData::instance()->isMoreStar;
  ChooseLevel({});
  if (wentForStars) return StarAwardButtonClick();
  OpenObjectives(GradeOfCurrentLevel(), bypassLimit);
}

// It covers no other window, but waits for it and for the daily gift, unless that has levels of its own.
Steps MapScene::OpenNextLevelAfter(double seconds) {
  co_await Seconds(seconds);
  co_await While([this] {
    if (ObjectivesNewControl::IsOpen() || IsShown(HardLevelWin) || IsShown(SaveGoldenDragonWin) ||
        GameData::instance()->PirateKingId > 0)
      return false;
    return !MapWindows::MayCome() || Configure::instance()->HaveWaitOpen();
  });
  OpenObjectivesForCurrentProgressLevel(false);
}

Steps MapScene::DelayOpenObjectivesNewCoroutine() { co_await OpenNextLevelAfter(1); }

void MapScene::OpenObjectivesAfterLuckySpinClose() {
  if (Pass::IsUnderWay()) return;
  Stop("OpenObjectivesAfterLuckySpinClose");  // or it would come before what this window leads to
  Start(OpenNextLevelAfter(0.3), "OpenObjectivesAfterLuckySpinClose");
}

Steps MapScene::PushOpenObjectivesAtQueueEndCoroutine() {
  co_await NextFrame();
  co_await NextFrame();
  co_await While([this] { return _isPersonEnterAnimating; });
  if (MayOpenObjectives()) ForgetLevel();
}

// The level that the player has left in order to begin it anew.
Steps MapScene::OpenLevelPopup() {
  co_await Seconds(0.5);
  co_await While([this] { return _isPersonEnterAnimating; });
  Configure& settings = *Configure::instance();
  settings.level = std::exchange(settings.autoPopup, 0);
  if (!MayOpenObjectives()) co_return;
  ChooseLevel({.number = settings.level});
  OpenOnce(levelPopup);
}

// --- A hand for those who hesitate at the first levels ---

Steps MapScene::ShowGuideHand() {
  GameData& player = *GameData::instance();
  player.OpenedLevelWin = false;
  co_await Seconds(player.AutoOpenLevelTime);
  const Ref<UILevel> node = NodeOf(player.openedLevel);
  if (player.OpenedLevelWin || player.openedLevel > player.AutoOpenLevel || !node) co_return;
  GuideHand->SetLocalPosition(node->Object().LocalPosition() + Vec3{30, -10});
  GuideHand->SetActive(true);
}

void MapScene::ShowGuideHandStop() {
  Stop("ShowGuideHand");
  GameData::instance()->OpenedLevelWin = true;
}

// A hand shows new players where to go on.
void MapScene::ShowGuideHandFun() {
  const GameData& player = *GameData::instance();
  if (player.openedLevel > player.AutoOpenLevel) return;
  Stop("ShowGuideHand");
  Start(ShowGuideHand(), "ShowGuideHand");
}

// --- Neither the game nor a tool calls these ---

void MapScene::HeaderClick() {
  if (!MayOpenObjectives()) return;
  ChooseLevel({});
  OpenWindow(Configure::ObjectivesNew());
}
