#pragma once

#include <string>
#include <string_view>

#include "core/Singleton.h"
#include "state/save/Incoming.h"

// The volcano race: a hundred players set out over seven islands. Each won level is a jump to the next one,
// a lost level ends the race, and those who arrive share a pot of coins.
class VolcanoData : public Singleton<VolcanoData> {
 public:
  static constexpr int kStages = 7, kPlayers = 100, kPot = 1000;
  enum State { Waiting, Running, Finished, CoolingDown, TimedOut };  // stored as these numbers
  enum Notice { None, Noticed, Acknowledged };                       // of a time-out; likewise

  State ActivityState = Waiting;
  bool IsOpen = false;
  bool IsLose = false;
  bool IsFulfill = false;  // the share is paid
  bool IsCD = false;
  int EndPeople = 0;           // who will arrive; drawn at the start
  int ClossPeople = kPlayers;  // who is still in
  int CostgoldNum = 0;
  int TimeOut = None;
  double lastTime = 0;  // seconds until the state ends; -1 once they have passed

  // What the windows have yet to show.
  int nowPlassLevel = 0;
  int PeopleNum = kPlayers;
  Incoming share;
  bool IsPass = false;
  bool LevelLost = false;  // closing the panel leaves the level
  bool IsPlayAppear = false;
  bool IsGuide = false;
  bool IsShowOpenLevelbtn = false;
  bool ISShowTip = false;  // the time ran out on the map, not in a level
  bool ISTextEnd = false;

  void Init();
  bool IsRacing() const { return ActivityState == Running && !IsFulfill; }
  int PassLevel() const { return _passLevel; }  // a loss counts as a stage, too
  int Share() const;
  std::string LastTime() const;  // "23:59:59"

  void Join();
  void SetPassLevel();  // a stage is won
  void LoseLevel();     // lost or given up
  void SetLose();
  void Clear();

  void SetLastTime();  // looks at the clock, and ends the state whose time is over
  void SetNextTime();
  void SetActivityState(State state);
  void SetOpen(bool open);
  void SetIsCd(bool coolsDown);
  void SetTimeOut(Notice notice);
  void SetCostGold(int gold, bool isStart);
  bool ISPlayEnd() const;
  void SetISPlayEnd(bool ended);

  static int GenerateRandomNumber();

 private:
  void SetEndPeople();
  void ClossPeopleCount(int level);
  void SetFulfill(bool arrived);
  void SetResidueTime();
  void SetCdTime();
  static double ToNextStart();
  bool HasPassed(double secondsLeft);
  bool RunsAfterAll();
  void NoticeTimeOut();

  int _passLevel = 0;
};
