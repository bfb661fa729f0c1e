#include "core/util/GameTools.h"

int GameTools::IconIdChange(int dropId) {
  constexpr struct {
    int from, to, icon;
  } ranges[] = {
      {1013, 1015, 1},   {-19, -13, 2},     {2030, 2031, 2},   {2, 2, 3},        {12, 12, 3},
      {10000, 10003, 3}, {10013, 10018, 3}, {10023, 10028, 3}, {3, 3, 4},        {13, 13, 4},
      {10053, 10058, 4}, {4, 4, 5},         {14, 14, 5},       {5, 7, 6},        {2063, 2068, 6},
      {8, 9, 7},         {2041, 2058, 8},   {2141, 2158, 9},   {2100, 2125, 10}, {633, 637, 11},
      {673, 673, 12},    {674, 674, 13},    {675, 675, 14},    {676, 676, 15},   {677, 677, 16},
  };
  for (const auto& range : ranges) {
    if (dropId >= range.from && dropId <= range.to) return range.icon;
  }
  return 0;
}
