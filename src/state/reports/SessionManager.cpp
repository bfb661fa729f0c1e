/*
 * Counts what the player does over all runs, in this run and in the current scene. The first call
 * of current() makes the one component, which reads the lifetime numbers from the store and then
 * adds time with each Update. A loaded scene clears the scene's counters but leaves those of the
 * run. Plays, wins and the number of sessions are stored as they change; the rest is written by
 * SaveData, which also runs on pause and on quitting.
 */
#include "state/reports/SessionManager.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"

using engine::store;

namespace {

constexpr int kDay = 86400;

// Counters that are stored as texts.
constexpr struct {
  // One table serves both init and SaveData, so a counter added here is read and written alike.
  std::string_view key;
  int SessionManager::* count;
} kCounters[] = {
    {"lifetime-purchases", &SessionManager::LifeTimePurchases},
    {"lifetime-adviews", &SessionManager::LifeTimeAdViews},
    {"lifetime-extramoveadviews", &SessionManager::LifeTimeExtraMoveAdViews},
    {"lifetime-promos", &SessionManager::LifeTimePromoCoins},
    {"lifetime-spins", &SessionManager::LifeTimeFreeSpins},
    {"lifetime-paidspins", &SessionManager::LifeTimePaidSpins},
    {"lifetime-spinswins", &SessionManager::LifeTimeSpinWins},
    {"lifetime-giftcoins", &SessionManager::LifeTimeGiftCoins},
    {"lastspin", &SessionManager::LastFreeSpin},
    {"lastoffer-time", &SessionManager::LastOfferViewTime},
};

}  // namespace

Ref<SessionManager> SessionManager::current() {
  if (_current) return _current;
  SceneObject& object = SceneObject::Make("SessionManager");
  object.KeepAcrossScenes();
  SessionManager& made = object.Add<SessionManager>();
  // Set before init, so that a call of current() from there would find this instance and not make
  // another.
  _current = &made;
  made.init();
  return _current;
}

void SessionManager::init() {
  // The callback stays in the list of the scenes, hence the Ref that is tested before use.
  engine::scenes().onLoaded.push_back([session = Ref<SessionManager>(this)](const std::string&) {
    if (session) session->SceneLoaded();
  });
  LifeTimeSessionTime = store().GetFloat("totalsessiontime");
  // Each call of init counts a session and adds a callback, so it must run once per instance.
  LifeTimeSessions = store().GetInt("totalsessions") + 1;
  store().SetInt("totalsessions", LifeTimeSessions);
  LifeTimeLevelWins = store().GetInt("totallevelwins");
  LifetimeLevelPlays = store().GetInt("totallevelplays");
  for (const auto& counter : kCounters) {
    this->*counter.count = engine::ToInt(store().GetText(counter.key));
  }
  LastOfferViewed = store().GetText("lastoffer");
  SaveData();
}

void SessionManager::SaveData() {
  store().SetFloat("totalsessiontime", LifeTimeSessionTime);
  for (const auto& counter : kCounters) store().SetText(counter.key, std::to_string(this->*counter.count));
  store().SetText("lastoffer", LastOfferViewed);
  store().Flush();
}

void SessionManager::Update() {
  LifeTimeSessionTime += engine::clock().Delta();
  SessionTime += engine::clock().Delta();
}

void SessionManager::SceneLoaded() {
  // LastLevel and LastLevelLoses are left alone, so a row of losses outlasts the reloading of a
  // scene.
  Booster1Use = Booster2Use = Booster3Use = Booster4Use = Booster5Use = 0;
  ExtraMovesBought = 0;
  LevelPurchases = 0;
  LevelBoosterUsed = false;
  store().SetFloat("totalsessiontime", LifeTimeSessionTime);
}

// --- What the player does ---

void SessionManager::OnLevelStart() {
  ++SessionLevelPlays;
  store().SetInt("totallevelplays", ++LifetimeLevelPlays);
}

void SessionManager::OnMissionFailed() {
  const int level = LevelFactory::CurrentLevel;
  // Losing levels 7, 7 and 9 gives 1, 2 and 1.
  LastLevelLoses = level == LastLevel ? LastLevelLoses + 1 : 1;
  LastLevel = level;
}

// --- Neither the game nor a tool calls these ---

void SessionManager::CancelNotification() {
  constexpr std::string_view kKey = "spin-notification";
  if (store().GetInt(kKey, -1) != -1) store().SetInt(kKey, -1);
}

int SessionManager::GetCurrentServerTime() const {
  return ServerTime + static_cast<int>(engine::clock().Unscaled());
}

int SessionManager::GetTimeToNextSpin() const {
  if (ServerTime == 0) return kDay - 1;
  const int elapsed = GetCurrentServerTime() - LastFreeSpin;
  // Right after a free turn 86399 seconds remain, after an hour 82799. The clamp keeps that
  // maximum if LastFreeSpin lies ahead of the current time.
  return elapsed >= kDay ? 0 : std::clamp(kDay - 1 - elapsed, 0, kDay - 1);
}

void SessionManager::OnAdView(bool forExtraMoves) {
  ++(forExtraMoves ? LifeTimeExtraMoveAdViews : LifeTimeAdViews);
  SaveData();
}

void SessionManager::OnLevelCompleted() {
  ++SessionLevelWins;
  store().SetInt("totallevelwins", ++LifeTimeLevelWins);
  // Ends the row of losses: the next loss counts as 1, even on the same level.
  LastLevel = 0;
  LastLevelLoses = 0;
}

void SessionManager::OnSpin(bool free) {
  ++(free ? LifeTimeFreeSpins : LifeTimePaidSpins);
  // A free turn restarts the wait and is saved with it; a paid one stays in memory until the next
  // SaveData.
  if (free) ResetSpinTimer();
}

void SessionManager::ResetSpinTimer() {
  LastFreeSpin = GetCurrentServerTime();
  SaveData();
}

void SessionManager::SetServerTime(int seconds) {
  constexpr int kLongPast = 1'000'000'000;
  // A smaller value is ignored and the time known before stays.
  if (seconds > kLongPast) ServerTime = seconds;
}

void SessionManager::OnViewOffer(std::string_view code) {
  LastOfferViewed = code;
  LastOfferViewTime = GetCurrentServerTime();
  SaveData();
}
