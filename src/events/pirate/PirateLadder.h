#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/bus/Value.h"

// A step of a rung of the pirate king's ladder: its level, and the pirates that winning it brings.
struct PirateStep {
  static constexpr int kInARung = 3;
  static PirateStep Of(int rung, int step);

  int level, pirates;
};

// So many pirates earn a reward, once.
struct PirateRank {
  static std::vector<PirateRank> All();  // the lowest first
  static std::string PictureOf(int id);

  int id, need;
  std::string award;

  bool IsDue() const;
};

// The rules of the ladder, and the two counters of the dragon king. The numbers themselves are the player's,
// in GameData.
struct PirateLadder {
  static const Row* GetPiratekingList(int level);  // after the last rung the first comes again
  static const Row* GetDragonList(int id);
  static int GetPiratekingMaxLevel();
  static int GetPiratekingTimeLife();  // seconds

  static int GetPiratekinAwardLevel();                         // the next rank; 1 when all are reached
  static std::array<int, 2> GetPiratekingNeedNum(int curNum);  // of the last rank and the next; 0: none
  static bool IsGetPiratekingGetId(int id);
  static void SetPiratekingGetId(int id);
  static void ResetPiratekingData();  // pays what was reached, and begins anew

  static int AddDragonKingLevel(int addNum);
  static int AddDragonKingPro(int addNum);
};
