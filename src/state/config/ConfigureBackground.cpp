#include "core/bus/EventSystem.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimerManager.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/WorldValue.h"
#include "map/road/MapScene.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "services/adverts/MyAdRotator.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

// Lives and timers on the way to the background and back.

using engine::store;

namespace {

constexpr std::string_view kStreakKey = "winbuff_coin_save";
constexpr int kLivesSaved = 7, kToBackground = 13, kFromBackground = 14;  // moments of a level

engine::WorldValue<std::optional<engine::DateTime>> leftLevelAt;

bool IsInLevel() { return GameData::current->CurrentSence == "PlayNew"; }

// Once a level is decided, leaving it costs nothing more.
bool IsStreakAtStake() { return GameData::current->IsWinbuffAtStake() && LevelLoss::IsStillPossible(); }

// The day is for older versions of the game, which renew the levels by it.
void SaveGoldCoinRun(const ConfigureLives& run) {
  store().SetInt(Configure::string_goldcoin_current_progress, run.goldcoin_current_progress);
  store().SetInt("string_goldcoin_is_complete", run.goldcoin_is_complete ? 1 : 0);
  store().SetInt(Configure::string_goldcoin_last_complete_day, run.goldcoin_last_complete_day);
  store().Flush();
}

void CatchUpLives() {
  GameData::current->CatchUpLives();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBAR_ACT_UPDATE);
}

void RefreshMap() {
  if (MapScene::instance) MapScene::instance->updateActivityIconList();
}

void TellReturn() { EventSystem::PushDelayEvent(EventNameConfig::EVENT_BACKGROUND_ONAPPLICATION); }

void ShowAppOpen() {
  if (!IsInLevel() || SceneObject::Find("LoadingBoard(Clone)")) return;
  Configure& settings = *Configure::current;
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  const bool playing = GameManager::current && GameManager::current->GameMode == GameModes::Play;
  settings.IsShowAppOpen = playing && settings.IsShowAppOpenAds() && !GameData::current->AdServiceIsHide() &&
                           adverts && adverts->IsAppOpenLoaded() &&
                           !TimerManager::instance()->IsAppopenTimeCD();
  if (!settings.IsShowAppOpen) return;
  adverts->ShowAppOpen();
  TimerManager::instance()->UpdateFreeTime_Appopen();
}

// Like the time of play, the time away is counted without its whole hours.
void CountTimeAway() {
  const Ref<GameManager> game = GameManager::current;
  const std::optional<engine::DateTime> left = std::exchange(leftLevelAt.get(), std::nullopt);
  if (!game) return;
  GameData::current->LevelEvent(kFromBackground);
  if (game->UserPause) game->UserPause->type = "In";
  if (!left) return;
  game->btime +=
      static_cast<int>(static_cast<long long>((engine::wallClock().Utc() - *left).TotalSeconds()) % 3600);
  if (game->btime < 0) game->btime = 10;
  if (const std::shared_ptr<UserEndData> end = game->UserLevelEnd) {
    end->dtime = end->type == "Exit" || end->type == "Quit" ? "0" : std::to_string(game->btime);
  }
}

void RestoreStreak() {
  GameData& player = *GameData::current;
  if (IsStreakAtStake()) player.SaveWinbuffCoin(store().GetInt(kStreakKey));
}

}  // namespace

void Configure::Started() { ReadLives(); }
void Configure::Paused() { onPauseEvent(); }
void Configure::Resumed() { OnReturn(); }
void Configure::Quitting() {
  SaveLifeInfo();
  if (GameData::current) GameData::current->AddTasksWithQuit();
}

void ConfigureLives::SaveLifeInfo() {
  const Ref<GameData> player = GameData::current;
  if (!lifeInit || !player) return;
  Configure& settings = *Configure::current;
  if (settings.AdRevenueGrandTotal > 0) {
    player->LogEventAds("s5_revenue_001", std::exchange(settings.AdRevenueGrandTotal, 0), settings.Currency);
  }
  player->SaveLives();
  store().SetFloat(Configure::string_ad_revenue_total, static_cast<float>(settings.AdRevenueTotal));
  store().SetFloat(Configure::string_ad_revenue_grand_total,
                   static_cast<float>(settings.AdRevenueGrandTotal));
  store().SetInt(Configure::string_OneLevelFailId, settings.OneLevelFailId);
  store().SetInt(Configure::string_OneLevelFailCur, settings.OneLevelFailCur);
  if (!settings.returnGiftCanGet) TimeStamp(Configure::offline_data_time).SetNow();
  SaveGoldCoinRun(*this);
  if (IsInLevel()) player->LevelEvent(kLivesSaved);
}

void ConfigureLives::ClearGoldCoinINfo() {
  goldcoin_current_progress = goldcoin_total_progress;
  goldcoin_is_complete = false;
  TimeStamp(Configure::string_goldcoin_last_complete_time).SetNow();
  goldcoin_last_complete_day = 0;
  SaveGoldCoinRun(*this);
}

// A level that is killed in the background ends the row of wins; coming back restores it.
void ConfigureLives::onPauseEvent() {
  GameData& player = *GameData::instance();
  const Ref<GameManager> game = GameManager::current;
  if (game || SceneObject::Find("LifeBar")) SaveLifeInfo();
  if (game) {
    if (game->UserPause) game->UserPause->type = "Out";
    leftLevelAt = engine::wallClock().Utc();
    player.LevelEvent(kToBackground);
  }
  if (!IsStreakAtStake()) return;
  store().SetInt(kStreakKey, player.winbuffCoin);
  if (player.winbuffCoin > 0) player.SaveWinbuffCoin(0);
}

void ConfigureLives::OnReturn() {
  for (const auto step : {CatchUpLives, RefreshMap, ActivityManager::CheckResetData, TellReturn, ShowAppOpen,
                          CountTimeAway, RestoreStreak}) {
    engine::Guarded("Configure", "return from the background", step);
  }
}

// --- Neither the game nor a tool calls these ---

void ConfigureLives::CalculateTimer(float duration) { GameData::instance()->CalculateTimerAct(duration); }
