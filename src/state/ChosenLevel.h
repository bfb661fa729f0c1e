#pragma once

#include <memory>
#include <string_view>

class HardLevel;

// Which kind of level is played, or chosen to be. Side levels borrow boards and numbers from the road, so a
// rule that asks for a number alone takes them for the road's.
enum class LevelKind {
  Road,
  Boss,    // the road's newest, after a long streak of wins: a boss takes some of its moves
  Hard,    // of a chapter of three, beside the road
  Snail,   // of the race up the tower
  Pirate,  // a step of the ladder in his bay; or none yet, while the bay is open
  Silver,  // guards a chest on the map
  Coin     // brings silver coins, and is neither won nor lost
};

LevelKind KindOfLevel();

// Every way into a level says through ChooseLevel what it opens. That sets all of it afresh: nothing of a
// level that was declined or played before is left.
struct LevelChoice {
  LevelKind kind = LevelKind::Road;
  int number = 0;           // of its board; 0: the road stays at its newest
  std::string_view name{};  // as its windows call it, where the number says nothing
  std::shared_ptr<HardLevel> chapter{};
  int reportedAs = 0;  // to the log server
  std::string_view bossAward{};
  float bossStep = 0;  // share of the moves that the boss takes
};
void ChooseLevel(const LevelChoice& level);

// The player thinks better of it, or comes back: the road's newest level is next, or the bay's, if that is
// open.
void ForgetLevel();
