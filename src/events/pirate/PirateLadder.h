#pragma once

#include <string>
#include <vector>

// A step of a rung of the pirate king's ladder: its level, and the pirates that winning it brings.
struct PirateStep {
  static constexpr int kInARung = 3;
  static PirateStep Of(int rung, int step);

  int level, pirates;
};

// So many pirates earn a reward, once.
struct PirateRank {
  static std::vector<PirateRank> All();  // the lowest first
  static void MendClaims();              // a damaged list of them would pay every rank again
  static std::string PictureOf(int id);
  static std::string TitleOf(int id);  // in the player's language

  int id, need;
  std::string award;

  bool IsDue() const;
};
