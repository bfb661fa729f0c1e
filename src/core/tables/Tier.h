#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Value.h"

// A step of a season or of the ladder: what has to be collected, and what that gives.
struct Tier {
  explicit Tier(const Row& cells);

  std::string list;
  int number;  // seasons count from 0, ladders from 1
  int kind;    // of what is collected
  int needed;
  std::string award, passAward;

  int Collected() const;
  bool IsReached() const { return Collected() >= needed; }

  // A ladder has no tracks; a season has the free one, 1, and the bought one, 2.
  bool IsClaimed(int track = 0) const;
  void MarkClaimed(int track = 0) const;

  static std::vector<Tier> ListOf(const Row& activity);

  // The numbers have no gap, and each needs more than the one before.
  static bool AreSound(const std::map<int, Row>& tiers);
};
