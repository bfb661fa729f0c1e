#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// What the player did in all sessions, and in this one: one run of the game in which a level was started.
class SessionManager : public Component {
 public:
  static Ref<SessionManager> current();

  // In all sessions.
  int LifeTimeSessions = 0;
  float LifeTimeSessionTime = 0;  // seconds
  int LifetimeLevelPlays = 0;
  int LifeTimeLevelWins = 0;
  int LifeTimePurchases = 0;
  int LifeTimeAdViews = 0;
  int LifeTimeExtraMoveAdViews = 0;
  int LifeTimePromoCoins = 0;
  int LifeTimeFreeSpins = 0;
  int LifeTimePaidSpins = 0;
  int LifeTimeSpinWins = 0;
  int LifeTimeGiftCoins = 0;
  int LastFreeSpin = 0;  // server time in seconds
  std::string LastOfferViewed;
  int LastOfferViewTime = 0;

  // In this one.
  float SessionTime = 0;
  int SessionLevelPlays = 0;
  int SessionLevelWins = 0;
  int LastLevel = 0;  // lost last, and how often in a row
  int LastLevelLoses = 0;

  // In this scene.
  int Booster1Use = 0, Booster2Use = 0, Booster3Use = 0, Booster4Use = 0, Booster5Use = 0;
  int ExtraMovesBought = 0;
  int LevelPurchases = 0;
  bool LevelBoosterUsed = false;

  void init();
  void SaveData();

  void OnLevelStart();
  void OnMissionFailed();

  // A free turn a day, by the server's time. While that is unknown there is none.
  int ServerTime = 0;

 protected:
  void Update() override;
  void Paused() override { SaveData(); }
  void Quitting() override { SaveData(); }

 private:
  void SceneLoaded();

  static inline const Current<SessionManager> _current;

 public:
  // --- Neither the game nor a tool calls these ---
  void CancelNotification();
  int GetCurrentServerTime() const;
  int GetTimeToNextSpin() const;
  void OnAdView(bool forExtraMoves);
  void OnLevelCompleted();
  void OnSpin(bool free);
  void ResetSpinTimer();
  void SetServerTime(int seconds);
  void OnPromoRedeem(int coins) { LifeTimePromoCoins += coins; }
  void OnViewOffer(std::string_view code);
  bool IsFreeSpinReady() const { return IsFreeSpinInit() && GetTimeToNextSpin() == 0; }
  // The notice that the turn is there. A closed game can send none, so only one that a save still names is
  // taken back.
  void ScheduleNotification(int seconds) {}
  bool IsFreeSpinInit() const { return ServerTime != 0; }
};
