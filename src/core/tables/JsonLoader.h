#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/bus/Value.h"
#include "core/tables/SnailRacingFloorInfo.h"
#include "engine/Engine.h"

class TableFile;

// The designers' tables: prizes, prices, chapters, tasks, events. All are read at the first use and never
// change. A row is a list of cells, and the code that reads it knows each cell by its position.
class JsonLoader : public Component {
 public:
  static Ref<JsonLoader> instance();

  std::vector<Row> StarAwardList;
  std::vector<Row> PayGiftList;
  std::vector<Row> PayItemList;
  std::vector<Row> BuyItemList;
  std::vector<Row> BackgroundList;
  std::vector<Row> LuckySpinList;
  std::vector<Row> LuckySpin2List;
  std::vector<Row> FreeGiftList;
  std::map<int, Row> HardLevelDict;  // by the id of the chapter
  std::vector<Row> LevelDropList;
  std::vector<Row> BuyMoveList;
  NamedRows TasksDict;  // by task id

  // Events.
  std::vector<Row> ActivityList;
  std::map<std::string, std::map<int, Row>> ActivityInfoList;  // by kind of event, then by step
  Row CollectActCommon;
  std::vector<Row> CollectShopList;
  std::vector<Row> EndlessShopList;
  std::vector<Row> GeocachingList;
  std::vector<Row> GeocachingList_Second;
  std::vector<Row> GeocachingList_Third;
  std::vector<Row> GeocachingList_Fourth;
  std::vector<Row> GeocachingList_Fifth;
  std::map<int, Row> PiratekingLevelDict;
  std::map<int, Row> PiratekingAwardDict;
  std::map<int, SnailRacingFloorInfo> DragonLevelDict;
  NamedRows CollectDict;  // by set of cards

 private:
  static inline Current<JsonLoader> _current;

  void Init();
  void LoadStarAward();
  void LoadPay();
  void LoadBuyItem();
  void LoadBackground();
  void LoadLuckySpin();
  void LoadLuckySpin2();
  void LoadFreeGift();
  void LoadHardLevel();
  void LoadLevelDrop();
  void LoadTasks();
  void LoadSilverCoinData();
  void LoadActivity();
  void LoadGeocaching(const TableFile& file);
  void LoadPiratekingLevel();
  void LoadDragonLevel(const TableFile& file);
  void LoadCollect();
};
