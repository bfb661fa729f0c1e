#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/draw/Camera.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "events/silver/SilverManager.h"
#include "events/snail/SnailRacingData.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderScore.h"
#include "hud/windows/AtStake.h"
#include "map/developer/AutoRun.h"
#include "obstacles/Recounts.h"
#include "obstacles/floor/Regrowth.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

namespace {

constexpr double kLongestMove = 10;  // seconds without anything setting off, matching or being hit

bool IsLost(GameModes mode) {
  return mode == GameModes::TimeUp || mode == GameModes::OutOfMoves || mode == GameModes::MissionFailed;
}

bool IsDecided(GameModes mode) {
  return IsLost(mode) || mode == GameModes::LevelCleared || mode == GameModes::ShowTime ||
         mode == GameModes::Quit;
}

bool IsBeingPlayed(GameModes mode) {
  return mode == GameModes::Hint || mode == GameModes::Play || mode == GameModes::Paused;
}

// Levels count towards the next advert.
void CountTowardsAdvert(GameData& player) {
  if (player.openedLevel >= player.AdOpenLevelIVedio) player.AdScore += player.OldPass;
}

bool IsAdvertDue(const GameData& player) {
  return player.AdScore >= player.ScoreNeed && player.firstPay == 0 && MyAdRotator::current &&
         player.openedLevel >= 10 && !engine::world().Quitting();
}

Steps InTurn(Steps steps, std::function<void()> next) {
  co_await std::move(steps);
  next();
}

}  // namespace

void GameManager::Update() {
  FollowWindow();
  const double now = engine::clock().Now();
  deltaTime += (engine::clock().Delta() - deltaTime) * 0.1f;
  if (IsButterflyFly != 0 && now > ButterflyLastTime + ButterflyTravelTime) IsButterflyFly = 0;
  ReleaseStuckBoard(now);
  if (lastIsFlyTime > 0 && now - lastIsFlyTime >= curIsFlyTime && IsLanded) {
    lastIsFlyTime = -1;
    IsFly = false;
    Start(EndFlight(), "EndFlight");
  }
  if (_endWaits && turnHolds == 0) {
    _endWaits = false;
    CheckNoMoreMoves();
  }
  shouldSlideIn = false;
  if (shoudSlideOut) Slide();
  if (GameMode == GameModes::Paused) return;
  shakeWaitTime += engine::clock().Delta();
  if (GameRunning) DropJewels();
  CountDownToHint();
}

// A board that never comes to rest would lock the player out. It is a fault all the same.
void GameManager::ReleaseStuckBoard(double now) {
  if (GameMode == GameModes::Paused && lastFalseTime > 0) lastFalseTime += engine::clock().Delta();
  if (lastFalseTime <= 0 || now - lastFalseTime < kLongestMove || AllowMove == false) return;
  engine::Log::Error("the board has not come to rest for {} seconds", kLongestMove);
  SetIsLanded(true);
  CheckNoMoreMoves();
}

void GameManager::CountDownToHint() {
  if (GameMode != GameModes::Play || HintHandShowBoo) return;
  const bool isAiming = gameHeader && !gameHeader->ActiveBooster.empty();
  if (isAiming) EndHint();  // a touch on a jewel that beckons would use the booster up
  if (allowHint && IsLanded && !isAiming) {
    hintDelay -= engine::clock().Delta();
    if (hintDelay > 0) return;
    ResetHintDelay();
    if (TakesGestures()) Start(ShowHint(), "ShowHint");
    return;
  }
  ResetHintDelay();
}

// --- The board slides away, and the level is over ---

void GameManager::SlideIn() {
  slideVelocity = {-15, 0, 0};
  shouldSlideIn = !Configure::instance()->AutoRunLevelTestPass;
}

void GameManager::SlideOut() {
  slideVelocity = {3, 0, 0};
  shoudSlideOut = true;
  SendOff(quickEnd);
}

void GameManager::Slide() {
  const float delta = engine::clock().Delta();
  const auto cells = static_cast<float>(level->getGridLength());
  slideVelocity = slideVelocity + slideGravity * (delta * cells);
  SceneObject& camera = GameCamera->Object();
  if (camera.Position().x < cameraLocation.x + cells + 4) {
    camera.SetPosition(camera.Position() + slideVelocity * delta);
    return;
  }
  shoudSlideOut = false;
  if (IsLost(GameMode)) EndLost();
  if (GameMode == GameModes::LevelCleared) EndWon();
}

// `step` and the type as the log server knows them; a won level has nothing left to collect.
void GameManager::SendEnd(std::string_view type, int step, int firstTry) {
  const auto [score, stars] = HeaderScore::Final();
  std::vector<int> left{level->ObstacleNum, level->ObstacleNum2, level->ObstacleNum3, level->ObstacleNum4};
  if (type == "Win") left = {0, 0, 0};
  UserLevelEnd->SetUserEndData(type, std::to_string(step), std::to_string(stars), std::to_string(score), left,
                               UseItemNum, firstTry);
  GameData::instance()->SendUserEndDataToWeb(*UserLevelEnd);
  GameData::instance()->AddTasksWithQuit();  // the player's, however the level has ended
}

void GameManager::EndLost() {
  const Ref<LevelLoss> loss = Get<LevelLoss>();
  loss->Take();
  SoundManager::current()->PlayMusic(SoundManager::LevelLoseMusic);
  if (AtStake::IsChallenge()) return AtStake::LeaveForMap();
  if (AutoRun::IsUnderWay())
    return LevelEndWindowPopup->OpenPopup(true, "CanvasH", true);  // it counts the tries
  if (!loss->EndsRace()) return OpenAgainWinObject();
  OpenWindow(Configure::VolcanoPanel());
}

bool GameManager::IsWon() const {
  if (GameMode == GameModes::LevelCleared || GameMode == GameModes::ShowTime) return true;
  return IsBeingPlayed(GameMode) && gameHeader && level->IsLevelCompleted();
}

// Its gains are written at the end of this frame: the save knows the whole win or nothing of it.
void GameManager::EndWon() {
  if (std::exchange(_isWinTaken, true)) return;
  switch (KindOfLevel()) {
    case LevelKind::Pirate:
      EndWonPirateKing();
      break;
    case LevelKind::Snail:
      EndWonSnailRace();
      break;
    case LevelKind::Silver:
      SilverManager::OpenChosenChest();
      ReturnToMap();
      break;
    default:
      if (!SceneObject::Find("LevelEndWindow(Clone)"))
        LevelEndWindowPopup->OpenPopup(engine::world().Quitting(), "CanvasH", true);
  }
  GameData::instance()->AddTasksWithQuit();
  engine::store().Flush();
}

void GameManager::EndWonSnailRace() {
  GameData& player = *GameData::instance();
  Configure::instance()->GetSnailRacingData().Add_curFloorProgress(1);
  CountTowardsAdvert(player);
  if (IsAdvertDue(player) && MyAdRotator::current->IsInterstitialsLoaded())
    MyAdRotator::current->ShowInterstitials(true);
  SendEnd("Win", UseStepNum, 3);
  ReturnToMap();
}

void GameManager::EndWonPirateKing() {
  GameData& player = *GameData::instance();
  player.AddPiratekingNum();
  player.AddFestivalCollectByLevel();
  player.updateDropItemNum(LevelFactory::CurrentLevel, 1, 3, false);
  CountTowardsAdvert(player);
  SendEnd("Win", UseStepNum, 3);
  CheckPuzzleAddBuff();
  if (IsAdvertDue(player)) {
    if (Configure::instance()->CanShowIVedio() && MyAdRotator::current->IsInterstitialVideoLoaded()) {
      Start(InTurn(ShowInterstitialVideoWait(), [this] { ReturnToMap(); }), "ShowInterstitialVideoWait");
      return;
    }
    if (MyAdRotator::current->IsInterstitialsLoaded()) MyAdRotator::current->ShowInterstitials(true);
  }
  ReturnToMap();
}

void GameManager::ReturnToMap() {
  if (engine::world().Quitting()) return;
  const GameData& player = *GameData::instance();
  toMap->scene = player.GetLevelMapName(player.ChooseMap);
  toMap->PerformTransition();
}

// --- From outside ---

void GameManager::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == EventNameConfig::EVENT_ACTIVITY_SEASON_AWARD) {
    ShowSeasonBuy(p[0].Int(), p[1].Text());
  } else if (cmd == EventNameConfig::EVENT_UPDATE_FLYTRAGET_NUM) {
    const Ref<SceneObject> token = p[0].Object<SceneObject>();
    if (!token || p.Items().size() != 2) return;
    if (p[1].Int() != 0) {
      AddFlyTargets(token);
    } else {
      RemoveFlyTargets(token);
    }
  } else if (cmd == EventNameConfig::EVENT_UPDATE_TRAGET_NUM) {
    UpdateTragetNum(p.Text());
  } else if (cmd == EventNameConfig::EVENT_CRATE_OBSTACLE) {
    if (p.Items().size() == 4) CreateObstacle(p[0].Text(), p[1].Int(), p[2].Int(), p[3].Float());
  } else if (cmd == EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS_VIDEO) {
    ShowInterstitialVideoWin();
  } else if (cmd == EventNameConfig::EVENT_GETGIFT_CLOSE_GUIDEMANAGER_FREEFIVEMOVE) {
    CloseGuideManager_FiveMove_Free();
  } else if (cmd == EventNameConfig::EVENT_COST_CONTINUE) {
    CloseGuideManager_Cost_Move();
  } else if (cmd == EventNameConfig::EVENT_FLYFIVEMOVE) {
    Start(FiveAni(), "FiveAni");
  }
}

void GameManager::OnGamePause(bool paused) {
  if (paused) HintHandObj->SetActive(false);
}

void GameManager::Deactivated() { Stop("ShowInterstitialVideoWait"); }

// A level that is left by quitting the game counts as given up; one that is decided, as what it is.
void GameManager::Quitting() {
  if (IsWon() && LevelEndWindowPopup) {
    Lives::LevelWon();
    if (!_isWinTaken) QuickEndFun();  // who closes the game skips the show
    _mode = GameModes::LevelCleared;
    EndWon();
  } else if (IsLost(GameMode)) {
    Get<LevelLoss>()->Take();
  } else if (IsBeingPlayed(GameMode)) {
    engine::Guarded("Configure", "On application quit / OnApplicationQuit 4", [this] {
      const Ref<GameData> player = GameData::current;
      const Ref<Configure> settings = Configure::instance();
      if (!player || !settings || !level) return;
      player->LoseWinbuff();
      SendEnd("Exit", 0, settings->level_is_first_int);
      if (KindOfLevel() == LevelKind::Snail) settings->GetSnailRacingData().Add_BalloonCount(-1);
    });
  }
  if (GameData::current) GameData::current->AddTasksWithQuit();
}

// --- The level is held, and goes on ---

bool GameManager::BeginPause() {
  if (IsDecided(GameMode)) return false;
  if (_pauses++ == 0) _modeAfterPause = std::exchange(_mode, GameModes::Paused);
  return true;
}

void GameManager::EndPause() {
  if (--_pauses > 0 || GameMode != GameModes::Paused) return;  // others hold it, or it was decided meanwhile
  _mode = _modeAfterPause;
  if (GameMode == GameModes::Play) ResumePlay();
}

GameModes GameManager::ModeWithoutPause() const {
  return _pauses > 0 && GameMode == GameModes::Paused ? _modeAfterPause : GameMode;
}

void GameManager::SetMode(GameModes mode) {
  (_pauses > 0 && GameMode == GameModes::Paused ? _modeAfterPause : _mode) = mode;
}

void GameManager::BeginLesson() { SetMode(GameModes::Hint); }

void GameManager::EndPlay(GameModes how) { _mode = how; }

// The board goes on first: what is still missing on it may win the level.
void GameManager::ResumePlay() {
  if (IsDecided(GameMode)) return;
  SetMode(GameModes::Play);
  if (GameMode != GameModes::Play) return;
  if (GameRunning) DropJewels();
  if (NotNeedWait()) AddBananaOnce = true;  // the turn has ended meanwhile
  IsLevelCompleted(false);
  CheckNoMoreMoves();
}
