#include "map/road/MapScene.h"

#include <algorithm>
#include <utility>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/util/TimerManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/files/Store.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "events/tasks/TaskManager.h"
#include "map/road/Pass.h"
#include "shop/rewards/RewardPopups.h"
#include "state/ChosenLevel.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Nothing of the last map still runs, whatever it was in the middle of.
void ForgetLastVisit() {
  Configure& settings = *Configure::instance();
  GameData& player = *GameData::instance();
  settings.isPassLevelReturnFlow = false;
  settings.WaitOpen.clear();
  player.MapPassReturnMapVfxRunning = player.IsOpenAuto = player.IsOpenHardLevel = false;
  if (!Pass::IsUnderWay()) player.PassLevelAddStarNum = 0;
}

// A new player's figure comes from the level before.
void SetFirstPlace(const SceneObject& levels) {
  constexpr engine::Vec2 kNewPlayer{592, 589.5f};
  Configure& settings = *Configure::instance();
  const int opened = GameData::instance()->openedLevel;
  if (settings.OldPos.xy() == kNewPlayer && opened >= 1 && opened <= 6)
    settings.OldPos = levels.Child(opened - 1).LocalPosition();
}

void StartAdverts() {
  Configure& settings = *Configure::instance();
  const int opened = GameData::instance()->openedLevel;
  const bool farEnough = settings.s5_ab_show_banner == 1 ? opened > 5 : opened >= settings.ads_level;
  if (!farEnough || std::exchange(settings.ads_init, true)) return;
  if (const Ref<SceneObject> rotator = engine::Instantiate(Configure::GetMyAdRotatorManager()))
    rotator->KeepAcrossScenes();
}

void RepairLives() {
  Configure& settings = *Configure::instance();
  settings.ReadLives();
  if (settings.life >= 0) return;
  settings.life = 0;
  GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::Life, EnumAll::OutputType::none, 5, 0, 0, true);
}

}  // namespace

MapScene::MapScene() : Subscriber(Events(), Hears::SinceCreated) {}

void MapScene::Created() {
  if (instance) return Object().Destroy();
  instance = this;
  GameData& player = *GameData::instance();
  player.ChooseMap = std::clamp(player.ChooseMap, 1, ChapterOf(Configure::instance()->maxLevel));
  ForgetLastVisit();
  SetFirstPlace(*levels);
  StartAdverts();
  ReturnFromEvents();
}

// Who comes from a level of an event sees that event again; the next level is an ordinary one.
void MapScene::ReturnFromEvents() {
  GameData& player = *GameData::instance();
  const LevelKind played = KindOfLevel();
  _passWasAside = !IsOnTheRoad();
  if (played == LevelKind::Hard) {
    _chapterPlayed = player.CurHardLevelInfo;
    if (player.IsGoToHardLevel == 0) player.IsGoToHardLevel = 2;
  }
  ChooseLevel({.forStars = player.isMoreStar});
  if (played == LevelKind::Snail) SaveGoldenDragonBtnClick();
  if (std::exchange(player.piratekingCleanPro, false) || player.piratekingNumAdd > 0) PirateKingClick();
  player.NextLoginShow = false;
  ActivityManager::instance()->DragonOrPiratekingUpdate();
}

// What fails is logged, and the rest still comes: without the last step no level could be entered.
void MapScene::Started() {
  const auto step = [this](const char* name, void (MapScene::*part)()) {
    engine::Guarded("MapScene", name, [&] { (this->*part)(); });
  };
  step("TakeOver", &MapScene::TakeOver);
  step("PrepareBars", &MapScene::PrepareBars);
  step("PrepareRoad", &MapScene::PrepareRoad);
  step("ShowHardLevelProgress", &MapScene::ShowHardLevelProgress);
  step("ShowHardLevelMarker", &MapScene::ShowHardLevelMarker);
  step("OpenWhatWaits", &MapScene::OpenWhatWaits);
  step("PlaceFigure", &MapScene::PlaceFigure);
}

void MapScene::TakeOver() {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  player.CurrentSence = "MapScene";
  player.ChooseMapLevel = player.GetLevelMapMax(player.ChooseMap) - kLevels;
  if (std::exchange(player.OpenObjectivesAfterMapSwitch, false)) {
    _playPersonEnterFromBelowAfterMapSwitch = _isPersonEnterAnimating = true;
    Start(PushOpenObjectivesAtQueueEndCoroutine(), "PushOpenObjectivesAtQueueEndCoroutine");
  }
  settings.challengeAwardId = engine::store().GetInt(Configure::string_challengeawardid);
  if (std::exchange(settings.FirstLoadLevelFactory, false)) LevelFactory::GetLevel(1);
  RepairLives();
  InitAddLifeOne();
  player.InitLimitedTimeGift();
  player.InitPuzzleCollect();
  SoundManager::current()->UpdateSoundOn();
  AnotherDayCheck();
  TimerManager::instance();  // it sees midnight come
}

void MapScene::PrepareBars() {
  GameData& player = *GameData::instance();
  GMBtn->SetActive(Configure::instance()->versionDebug == Configure::debug_marker);
  GameData::IsIosLiuHai(Tops, 0, -54);
  GameData::IsIosLiuHai(Buttons, 0, 55);
  updateStarAward();
  UpdateBtnShow();
  updateActivityIconListWait();
  SetPraiseBtnEnable();
  TasksBtn->SetActive(player.IsTasksOpen());
  TasksRed->SetActive(TaskManager::Instance()->IsResetData);
  DailySignBtn->SetActive(player.IsDailySignOpen());
  PuzzleCollectBtn->SetActive(player.IsPuzzleCollectOpen());
  IsShowAdService(false);
  SetNextFreeTime();
  Every(1, [this] { UpdateTimer(); }, "UpdateTimer");
  if (!player.IsTasksOpen()) return;
  TaskManager::Instance()->Init();
  UpdateTask();
}

void MapScene::PrepareRoad() {
  Measure();
  engine::UiRect::Of(*viewportObj)->OnResized([this] { Measure(); });
  ShowChapterButtons();
  FocusOnArrival();
}

void MapScene::OpenWhatWaits() {
  const Configure& settings = *Configure::instance();
  Start(ShowGuideHand(), "ShowGuideHand");
  if (!Pass::IsUnderWay()) {
    if (settings.autoPopup >= 1 && settings.autoPopup <= settings.maxLevel)
      Start(OpenLevelPopup(), "OpenLevelPopup");
    SocialFirstLoading();
    Start(AutoGetItem(), "AutoGetItem");
    ReturnGiftUpdate();
    VersionCodeUpdate();
  }
  ShowPuzzleAdd();
  RewardPopups::ShowOwed();
}

void MapScene::PlaceFigure() {
  Start(RefreshPersonPositionCoroutine(), "RefreshPersonPositionCoroutine");
  if (Pass::IsUnderWay()) Start(EnsureMovePersonRunsCoroutine(), "EnsureMovePersonRunsCoroutine");
}

void MapScene::Update() { ShowFoundTarget(); }

// Windows answer to the back key before it comes here, all but the one that tells of an error.
bool MapScene::OnBack() {
  if (const Ref<SceneObject> error = SceneObject::Find("ErrorShow(Clone)")) {
    error->Get<Popup>()->Dismiss();
  } else if (!IsChangingScene()) {
    // A window that opens with the map counts as shown before it.
    if (!PopupManager::Instance()->NothingIsShowing()) return false;
    MenuOpenClickAudio();
    ShowQuitWin();
  }
  return true;
}

void MapScene::AnotherDayCheck() { Configure::instance()->AnotherDayCheck(Configure::Today()); }

void MapScene::MenuOpenClickAudio() { SoundManager::current()->MenuOpenClickAudio(); }
void MapScene::ButtonClickAudio() { SoundManager::current()->ButtonClickAudio(); }

// --- Neither the game nor a tool calls these ---

void MapScene::MenuCloseClickAudio() { SoundManager::current()->MenuCloseClickAudio(); }
