#include "state/save/GameData.h"

#include "board/LevelFactory.h"
#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"
#include "state/Service.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/SavedFields.h"

Ref<GameData> GameData::instance() {
  if (current) return current;
  Ref<GameData> made = MakeService<GameData>(Configure::GameDataManager());
  if (made) made->Init();
  return made;
}

void GameData::Created() { current = this; }

void GameData::Init() {
  ReadLanguage();
  LoadGameDataNew();
  InitLimitedTimeGift();
}

// --- The start ---

// The first start after the installation is reported once.
int GameData::InitFirstLogin() {
  engine::Store& store = engine::store();
  if (firstLoading != 0 || store.GetInt(Configure::is_first_login) != 0) return firstLoading;
  store.SetInt(Configure::is_first_login, 1);
  Save(&GameData::regVersion, Configure::cur_version_code);
  UserLoginData record("Register", "Register", "1", "0");
  SendUserLoginDataToWeb(record);
  SendFirstLgoinToCloud = true;
  return firstLoading;
}

void GameData::CloudFirstLogin() {
  if (SendFirstLgoinToCloud) SendFirstOpen();
}

void GameData::SaveFirstLoading(int number) {
  Save(&GameData::firstLoading, number);
  if (number != 1) return;
  const std::string now = TimeStamp::Now();
  engine::store().SetText(Configure::register_date_time, now);
  Configure::instance()->registerDateTime = now;
}

// --- Levels and chapters ---

void GameData::SaveOpendedLevel(int level) { Save(&GameData::openedLevel, level); }

std::string GameData::GetOpenLevelStr() const { return std::to_string(100000 + openedLevel); }

int GameData::GetLevelMapNum() const { return std::max(1, Configure::instance()->maxLevel / 20 + 1); }

int GameData::GetLevelMapMax(int chapter) const { return chapter < 0 ? 20 : 20 * chapter; }

// Three scenes serve all chapters in turn.
std::string GameData::GetLevelMapName(int chapter) const {
  const int scene = chapter % 3;
  return "LevelMap " + std::to_string(scene == 0 ? 3 : scene);
}

// --- Once a second ---

void GameData::Update() {
  if (RefreshTime >= 1) {
    RefreshTime = 0;
    TellOfFailedSave();
    TimeUpdate();
  } else {
    RefreshTime += engine::clock().Delta();
  }
}

void GameData::TimeUpdate() { CatchUpLives(); }

// --- Neither the game nor a tool calls these ---

void GameData::TimeLogFun(std::string_view name) {
  const std::int64_t now = engine::wallClock().Utc().UnixMilliseconds();
  const std::int64_t passed = now - std::exchange(_timeLoading, now);
  TimeLog += (name.empty() ? "  Time = " : "  Sence = " + std::string(name)) + std::to_string(passed) + "\n";
  engine::Log::Info("{}", TimeLog);
  const Ref<SceneObject> shown = SceneObject::Find("LoadingTime");
  if (shown && shown->ChildCount() > 0) shown->Child(0).Get<engine::Text>()->text = TimeLog;
}

std::string GameData::GetCurLevelStr() const { return std::to_string(100000 + LevelFactory::CurrentLevel); }
