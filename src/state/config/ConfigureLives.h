#pragma once

#include <string>

// Lives and the other timers that run on while the game is closed. Part of Configure.
class ConfigureLives {
 public:
  // Lives, and seconds to the next one. The moment is that for which the seconds hold.
  int life = 0;
  float timer = -1;
  std::string exitDateTime;
  int maxLife = 0;
  int maxLifeAdd = 0;  // with the season's pass
  // One comes back in this time.
  int lifeRecoveryHour = 0;
  int lifeRecoveryMinute = 0;
  int lifeRecoverySecond = 0;
  int recoveryCostPerLife = 0;

  // Those of the snail race.
  int lifeAct = 0;
  float timerAct = -1;
  std::string exitDateTimeAct;
  int maxLifeActAdd = 0;
  float oneLifeRecoveryTime = 1800;  // seconds

  // Seconds left of unlimited lives, and of unlimited boosters before a level.
  float timerInfinite = -1;
  float beginOneInfinite = -1;
  float beginTwoInfinite = -1;
  float beginThreeInfinite = -1;

  // The day's run of gold-coin levels.
  int goldcoin_total_progress = 3;
  int goldcoin_current_progress = 3;  // levels left today
  bool goldcoin_is_complete = false;
  int goldcoin_last_complete_day = 0;  // days since the year 2000; 0: never

  bool lifeInit = false;  // the values above have been read

  int GetMaxLife() const { return maxLife + maxLifeAdd; }
  int GetMaxLifeAct() const;
  int GetRecoveryTime() const {
    return (lifeRecoveryHour * 60 + lifeRecoveryMinute) * 60 + lifeRecoverySecond;
  }
  int GetRecoveryTimeAct() const { return static_cast<int>(oneLifeRecoveryTime); }
  void SetMaxLifeAdd(int isInTime = 0);
  float GetBeginInfinite(int index) const;
  void SaveLifeInfo();
  void ClearGoldCoinINfo();
  void ReadLives();  // once, with the first frame; whoever changes something earlier calls it before

 protected:
  void onPauseEvent();
  void OnReturn();

 public:
  // --- Neither the game nor a tool calls these ---
  void CalculateTimer(float duration);  // lives of the snail race that came back meanwhile
};
