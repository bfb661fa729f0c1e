#pragma once

#include <string>

#include "core/bus/Value.h"

// The rules of the festival whose items drop while a level is played.
struct CollectActivityData {
  static constexpr std::size_t kMostGoods = 8;  // the shelves of its market hold no more

  int Id = 0;
  int OpenNum = 0;
  int LevelMax = 0;     // items a level drops at most,
  int Interval = 0;     // one in so many new jewels,
  int ScreenMax = 0;    // and as many on the board at once
  int LevelDouble = 0;  // hard levels drop this many times more
  int DayMax = 0;
  std::string StartTime;
  std::string EndTime;
  int AdsTimes = 0;      // videos a day,
  std::string AdsAward;  // and what each gives
  int OpenLevel = 0;

  CollectActivityData() = default;
  explicit CollectActivityData(const Row& row) {
    if (row.size() < 12) return;
    Id = row[0].Int();
    OpenNum = row[1].Int();
    LevelMax = row[2].Int();
    Interval = row[3].Int();
    ScreenMax = row[4].Int();
    LevelDouble = row[5].Int();
    DayMax = row[6].Int();
    StartTime = row[7].Text();
    EndTime = row[8].Text();
    AdsTimes = row[9].Int();
    AdsAward = row[10].Text();
    OpenLevel = row[11].Int();
  }
};
