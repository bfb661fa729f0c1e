#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/LevelData.h"

namespace workshop {

struct Goal {
  std::string name;
  int count;
};
// What a level's board or lists have to bring; its fruit is called "fruit". Without what is recounted in
// play.
std::vector<Goal> GoalsOf(const LevelData& level);

// How many of them come from the lists and settings, from one item of a code, and from all of these.
int SupplyBesideBoard(const LevelData& level, std::string_view goal);
int SupplyOfCode(const LevelData& level, int code, std::string_view goal);  // of `Map`
int Supply(const LevelData& level, std::string_view goal);

// The spreading leaves can't get to a trophy's cell, but count it if they begin there.
bool CountsOnceSpread(int code);

}  // namespace workshop
