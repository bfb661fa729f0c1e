#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

#include "core/bus/Value.h"
#include "engine/base/Math.h"
#include "state/events/TaskKinds.h"

// Items that levels drop for events, the counters of the daily tasks, and look-ups in the designers' tables.
// Part of GameData.
class GameDataDrops {
 public:
  int collect01 = 0;  // the highest won level among the first 199
  int collect02 = 0;  // points of the season
  bool firstGetCollect = true;
  bool firstGetCollect2 = true;
  int DropId = -1;  // what the last level dropped; -1: nothing
  int DropNum = -1;
  int ActivityCollectStateId = 0;
  int ActivityCollectCanGetId = 0;

  // How often each task's thing happened in this level; the places are task ids from 1.
  std::array<int, kTaskKindNumber + 1> TasksNumList{};

  int GetCollectItemNumByType(int type);
  void addCollectItenNum(int type, int num);
  // `levelType`: 0 ordinary, 1 difficult, 2 hard level, 3 pirate king. Only decides with `justShowIcon`.
  bool updateDropItemNum(int passLevel, int passType, int levelType, bool justShowIcon);
  static bool IsShowDropIconByLevel(int passLevel, int start1, int end1, int start2, int end2);

  void AddTasksNumList(int index, int num);
  void AddTasksWithQuit();
  static std::string_view TaskIdToName(int id);  // for the log

  int GetRealLevelNumber() const;  // of the level that is played
  bool IsHardLevelType() const;
  std::string GetBackgroundInfo(int level) const;

  // Rows of the tables; none when there is no such row.
  const Row* GetCurBuyMoveInfo() const;  // the price of more moves rises with every purchase in a level
  const Row* GetCurBuyMoveInfo(int index) const;
  const Row* GetActivityInfo(int id) const;
  const std::map<int, Row>* GetActivityListInfo(std::string_view kind) const;  // its tiers
  const Row* GetBuyItemInfo(int itemid) const;
  const Row* GetTaskInfo(std::string_view id) const;
  const Row* GetCollectShopList(int index) const;
  std::string GetCollectShopGift(int index) const;  // the first, second, ... gift among its rows
  int GetCollectShopGiftNeedNum(int index) const;   // and the place of that row, from 1

  // A flight in a bow: a point of the curve, and the point that bends it.
  static engine::Vec3 GetBezierPoint(float t, engine::Vec3 start, engine::Vec3 center, engine::Vec3 end);
  static engine::Vec2 GetBezierControllPoint(engine::Vec2 start, engine::Vec2 end, float along, float aside);
  static int RandomNum(int from, int below);

  // --- Neither the game nor a tool calls these ---
  std::string getLevelType(int level) const;  // "elite", "difficulty" or "ordinary"
};
