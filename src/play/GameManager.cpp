#include "play/GameManager.h"

#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/ControlKit.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/device/WallClock.h"
#include "engine/draw/Camera.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Templates.h"
#include "hud/bar/Header.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/SessionManager.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

namespace {

constexpr int kPlayLevels = 10, kPlayHardLevels = 15;  // daily tasks

// "2026/12/26 08:05:00" as a key that the log server takes: "2026.12.26.08.05.00".
std::string StartKey() {
  std::string key = TimeUtil::DataTimeNow();
  std::ranges::replace_if(
      key, [](char letter) { return letter == ':' || letter == '/' || letter == ' '; }, '.');
  return key;
}

bool IsFirstVisit(std::string_view kind, int level) {
  return engine::store().GetInt(std::string(kind) + std::to_string(level)) == 0;
}

// A lesson lends a booster for one level, also if that level was left half-way. The start boosters are lent
// before their level begins.
void TakeBackLoans() {
  GameData& player = *GameData::instance();
  player.isSevenFree = player.isFourTeenFree = player.isTwenty_threeFree = player.isTwenty_EightFree = false;
  if (LevelFactory::CurrentLevel != player.BeginBoosterUnlockLevels[0]) player.isTenFree = false;
}

}  // namespace

GameManager::GameManager()
    : Subscriber({EventNameConfig::EVENT_ACTIVITY_SEASON_AWARD, EventNameConfig::EVENT_UPDATE_FLYTRAGET_NUM,
                  EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS_VIDEO,
                  EventNameConfig::EVENT_GETGIFT_CLOSE_GUIDEMANAGER_FREEFIVEMOVE,
                  EventNameConfig::EVENT_COST_CONTINUE, EventNameConfig::EVENT_USEFIVEMOVE_ONLY,
                  EventNameConfig::EVENT_FLYFIVEMOVE, EventNameConfig::EVENT_UPDATE_TRAGET_NUM,
                  EventNameConfig::EVENT_CRATE_OBSTACLE}) {}

void GameManager::Created() {
  current = this;
  TakeBackLoans();
  if (GameHeaderObj) gameHeader = GameHeaderObj->Get<Header>();
  OpenRecords();
}

// What will be told of this level, whatever its end.
void GameManager::OpenRecords() {
  const Ref<GameData> player = GameData::instance();
  const Ref<Configure> settings = Configure::instance();
  const int number = player->GetRealLevelNumber();
  const std::string key = StartKey();
  const std::string name = std::to_string(number);

  std::array<int, 4> boosters{player->beginChooseOne, player->beginChooseTwo, player->beginChooseThree,
                              player->beginChooseFour};
  for (int i = 0; i < 3; ++i) {
    if (settings->GetBeginInfinite(i) > 0) boosters[i] = 0;
  }
  UserLevelStart = std::make_shared<UserStartData>("Start", "Start", key, name, boosters);
  UserStartTime = engine::wallClock().Utc();
  UserLevelEnd = std::make_shared<UserEndData>();
  UserLevelEnd->message = "End";
  UserLevelEnd->level = name;
  UserLevelEnd->dtime = "0";
  UserLevelEnd->random = std::to_string(engine::random().show.Range(0, 1000));
  UserPause = std::make_shared<UserPauseData>();
  UserPause->message = "Pause";
  UserPause->key = key;
  UserPause->level = name;

  const LevelKind kind = KindOfLevel();
  if (kind == LevelKind::Pirate) {
    const int id = player->piratekingLevel * 3 + player->piratekingPro + 19998;
    UserLevelEnd->SetLevel(id);
    settings->level_is_first_int = IsFirstVisit("KL", id);
  } else if (kind == LevelKind::Snail) {
    UserLevelEnd->SetLevel(player->LeveSendId);
    settings->level_is_first_int = IsFirstVisit("DL", player->LeveSendId);
  } else if (IsOnTheRoad()) {
    if (settings->level_first_in == 0)
      settings->level_first_in = engine::store().GetInt(Configure::string_level_first_in);
    settings->level_is_first_int = settings->level_first_in < number;
    settings->level_first_in = std::max(settings->level_first_in, number);
  } else {
    settings->level_is_first_int = IsFirstVisit("HL", number);
  }
  player->AddTasksNumList(kind == LevelKind::Hard ? kPlayHardLevels : kPlayLevels, 1);
  settings->CurLevelDrop = 0;
  settings->CurLevelCollect = 0;
}

void GameManager::Started() {
  if (ControlKit::current) ControlKit::current->OnSwipe = [this](Actions action) { OnSwipe(action); };
  try {
    StartGame();
  } catch (...) {
    engine::Log::Error("StartGame=============================={}", engine::ErrorText());
    if (toMap) ReturnToMap();  // a dead board would be worse
  }
  if (const Ref<Configure> settings = Configure::instance()) settings->SetHintTips();
  CheckPrivocyPolicy();
}

void GameManager::StartGame() {
  const Ref<GameData> player = GameData::instance();
  const Ref<Configure> settings = Configure::instance();
  depth = 0;
  Every(0.01, [this] { GetFireData(); }, "GetFireData");
  player->LevelEvent(1);
  player->CurrentSence = "PlayNew";
  PoolManager::current->JewelLockIds.clear();
  ClearTrophyDic();
  ClearFirstUseFiveMove();

  level = LevelFactory::GetLevelToPlay(player->GetRealLevelNumber());
  if (static_cast<int>(level->Colors.size()) > level->JewelTypes) level->Colors.resize(level->JewelTypes);
  PoolManager::current->UpdateColor(level->Colors, level->ObstacleName);
  if (!GameHeaderObj) return;  // nobody plays it

  settings->BuyMoveTimesCur = 0;
  ProtectFromDecay();
  GameHeaderObj->SetActive(false);
  SessionManager::current()->OnLevelStart();
  ShowBackground();
  adjustCamera();

  testMode = settings->AutoRunLevel || settings->AutoRunLevelTestPass;
  ResetHintDelay();
  AllowMove = false;
  Start(Spawn(true, true), "Spawn");
  Start(FistGoIn(), "FistGoIn");
}

// Who loses a level often meets more of the colours that it needs.
void GameManager::ProtectFromDecay() {
  const Ref<GameData> player = GameData::instance();
  const Ref<Configure> settings = Configure::instance();
  if (settings->OneLevelFailCur < 1 || player->beginChooseOne || player->beginChooseTwo ||
      player->beginChooseThree)
    return;
  if (!IsOnTheRoad()) return;
  if (settings->OneLevelFailId != LevelFactory::CurrentLevel) {
    settings->OneLevelFailCur = 0;
    return;
  }
  if (settings->OneLevelFailId > settings->maxLevel - settings->decay_level_reduce) return;

  int amount = 0;
  for (const int key : {0, settings->OneLevelFailId}) {
    const auto rule = settings->LevelProtectionDict.find(key);
    if (rule == settings->LevelProtectionDict.end() || rule->second.size() < 2) continue;
    DropDecayLevel = rule->second[0];
    amount = rule->second[1];
    if (rule->second.size() > 2) DropDecayType = rule->second[2];
  }

  const int beyond = settings->OneLevelFailCur - DropDecayLevel;
  const int all = level->JewelTypes * 20;
  if (DropDecayType == 2) {
    DropDecayNum = beyond < 0 ? 0 : amount;
    if (beyond >= 0) settings->OneLevelFailCur = 0;
  } else if ((DropDecayType == 1 || DropDecayType == 3) && beyond >= 0) {
    DropDecayNum = (beyond + 1) * amount;
  }
  if (DropDecayType == 3 && (DropDecayNum + MustColorNum * 20 >= all || DropDecayNum + DropDecayMax >= all)) {
    settings->OneLevelFailCur = DropDecayLevel - 1;
  }
}

// The sky behind the board comes a little nearer.
void GameManager::ShowBackground() {
  const std::string name = GameData::instance()->GetBackgroundInfo(LevelFactory::CurrentLevel);
  const Ref<SceneObject> behind = SceneObject::Find("Background");
  const Ref<SceneObject> made = engine::Instantiate(Configure::Background() + name, {.parent = behind.get()});
  if (!made) return;
  GameBackground = made;
  made->SetLocalScale(ShowScale);
  engine::Tween::Scale(made, 1, ShowMoveTime).Ease(engine::Ease::OutQuad);
}

void GameManager::adjustCamera() {
  cameraLocation = {static_cast<float>(level->Columns) * 0.5f - 0.5f, static_cast<float>(level->Rows) * 0.5f,
                    -9};
  if (!GameCamera) return;
  _shape = engine::screen().Shape();
  boardFit = FitBoard(*level, _shape);
  GameCamera->size = boardFit.size / ShowScale;
  engine::Tween::Value(this, 1 / ShowScale, 1, ShowMoveTime, [this](float distance) {
    GameCamera->size = boardFit.size * distance;
  }).Ease(engine::Ease::OutQuad);
  GameCamera->Object().SetPosition({cameraLocation.x + level->FixColums, boardFit.middle, -9});
}

// The player may give the window another shape at any time, also while the board slides or comes nearer.
void GameManager::FollowWindow() {
  const float shape = engine::screen().Shape();
  if (shape == _shape || boardFit.size == 0) return;
  _shape = shape;
  const float distance = GameCamera->size / boardFit.size;
  boardFit = FitBoard(*level, _shape);
  GameCamera->size = boardFit.size * distance;
  SceneObject& camera = GameCamera->Object();
  camera.SetPosition({camera.Position().x, boardFit.middle, camera.Position().z});
  onBoardFitted.Call("GameManager", "onBoardFitted");
}

// Remote settings choose between three looks of the objectives' jewels.
void GameManager::GetFireData() {
  constexpr int kTimes = 30;
  Configure& settings = *Configure::instance();
  const std::vector<std::string>& chosen = settings.s5_ab_jewel == 1   ? settings.targetResAB
                                           : settings.s5_ab_jewel == 2 ? settings.targetResAB2
                                                                       : settings.oldtargetRes;
  std::copy_n(chosen.begin(), std::min(chosen.size(), settings.targetRes.size()), settings.targetRes.begin());
  if (++getCount >= kTimes) Stop("GetFireData");
}

void GameManager::CheckPrivocyPolicy() {
  Configure& settings = *Configure::instance();
  if (settings.PrivocyPolicyShow) return;
  settings.PrivocyPolicyShow = 1;
  engine::store().SetInt("privocy_policy", 1);
}

void GameManager::ResetHintDelay() {
  hintDelay = testMode ? testModeHintDelay : GameData::instance()->openedLevel == 1 ? 3 : 5;
}
