#pragma once

#include <array>
#include <string>
#include <string_view>

#include "core/bus/Value.h"

class Level;

// The pirate king's ladder, the win streak with its boss levels, and what kind of level is played. Part of
// GameData.
class GameDataChallenges {
 public:
  // The ladder: a rung, its step from 0 to 2, points, and the awards that were taken ("1-2").
  int piratekingLevel = 0;
  int piratekingPro = 0;
  int piratekingNum = 0;
  std::string piratekingGetId;
  int piratekingNumAdd = 0;         // gained by the last step
  bool piratekingCleanPro = false;  // a lost level took the steps
  int PirateKingId = 0;             // above 0 while his bay is open, and in its levels
  int dragonkingLevel = 0;
  int dragonkingPro = 0;

  // Levels won in a row.
  int winbuffCoin = 0;
  bool winbuffAdd = false;  // one more, which its button has yet to show

  // The level that is played: 0 an ordinary one, 3 of the snail race, 4 a boss level.
  int LeveType = 0;
  int LeveReallyId = 0;
  int LeveSendId = 0;  // what the log server is told
  std::string LeveNameShow;
  std::string WinBossAward;
  float WinBossStep = 0;  // share of the moves that a boss takes away

  void Set_LevelInfo(int type, int realId, int sendId, std::string_view showName, std::string_view bossAward,
                     float bossStep);
  bool IsDragonLevel() const { return LeveType == 3; }
  bool IsWinBuffBossLevel() const { return LeveType == 4; }
  int GetLevelType() const;  // for reports: 1 ordinary, 2 snail race, 3 hard, 15 hard and of the pirate king

  void SaveWinbuffCoin(int coin);
  bool IsWinbuffCanAdd() const;
  bool IsWinbuffCanShow() const;
  bool IsWinbuffAtStake() const;  // whether this level can end it
  void LoseWinbuff();             // with this level
  bool IsWinbuffDouble() const;
  bool IsWinBuffNowifi() const;
  bool IsPirateBossOpen(const Level* level, bool isMapShow);
  void CheckIsWinBuffBossLevel(bool isWin);
  void ResetWinBoss();

  bool GetPirateKingOpen() const { return false; }  // from the list of chapters
  int GetPiratekingNum() const { return piratekingNum; }
  void SavePiratekingNum(int num);
  void SavePiratekingLevel(int level);
  void SavePiratekingPro(int pro);
  void SavePiratekingGetId(std::string_view ids);
  void AddPirateLevel() { SavePiratekingLevel(piratekingLevel + 1); }
  void CleanPiratePro(bool isLevelFial);

  // The ladder's rules; their bodies are in events/pirate.
  static const Row* GetPiratekingList(int level);  // after the last rung the first comes again
  static const Row* GetDragonList(int id);
  static int GetPiratekingTimeLife();                          // seconds
  static std::array<int, 2> GetPiratekingNeedNum(int curNum);  // of the last rank and the next; 0: none
  int GetPiratekinAwardLevel() const;                          // the next rank; 1 when all are reached
  bool IsGetPiratekingGetId(int id) const;
  void SetPiratekingGetId(int id);
  void AddPiratekingNum();  // a step is won

  void InitDragonKing_Prefs();

  // --- Neither the game nor a tool calls these ---
  int AddDragonKingLevel(int addNum);
  int AddDragonKingPro(int addNum);
  static int GetPiratekingMaxLevel();
  void ResetPiratekingData();  // pays what was reached, and begins anew
  int Get_LevelType() const { return LeveType; }
  int Get_LevelSendId() const { return LeveSendId; }
  const std::string& Get_LevelShowName() const { return LeveNameShow; }
  const std::string& GetWinBossAward() const { return WinBossAward; }
  float GetWinBossStep() const { return WinBossStep; }
  int GetWinbuffCoin() const { return winbuffCoin; }
  int GetDragonKingLevel() const { return dragonkingLevel; }
  int GetDragonKingPro() const { return dragonkingPro; }
  static int GetDragonCurLevel(int id, int pro) { return 1; }
  void CleanPirateAward() { SavePiratekingGetId(""); }
};
