#pragma once

#include <memory>
#include <string_view>

class HardLevel;

// Which kind of level is played, or chosen to be. Side levels borrow boards and numbers from the road, so a
// rule that looks at the number alone takes them for the road's.
enum class LevelKind {
  Road,
  Boss,    // the road's newest, after a long streak of wins: a boss takes some of its moves
  Hard,    // of a trail: a chapter of three, beside the road
  Snail,   // of the race up the tower
  Pirate,  // of the ladder in his bay
  Silver,  // guards a chest on the map
  Coin     // brings silver coins, and is neither won nor lost
};

inline constexpr int kSilverCoinLevel = 126;  // the board of all silver chests

LevelKind KindOfLevel();

bool IsOnTheRoad();              // also with a boss
bool IsRoadLevel(int number);    // this very one
bool IsAmongTheFirst(int last);  // of the road
int StarsWonBefore();            // on the road or the trail; the others have none

// Every way into a level says here what it opens. That sets all of it afresh: nothing is left of a level that
// was declined or played before.
struct LevelChoice {
  LevelKind kind = LevelKind::Road;
  int number = 0;           // of its board; 0: none yet, and the road stays at its newest
  std::string_view name{};  // as its windows call it, where the number says nothing
  std::shared_ptr<HardLevel> chapter{};
  int reportedAs = 0;  // to the log server
  std::string_view bossAward{};
  float bossStep = 0;  // share of the moves that the boss takes
};
void ChooseLevel(const LevelChoice& level);

// The player thinks better of it, or comes back: the road's newest level is next. An open bay stays open.
void ForgetLevel();
