#pragma once

#include <memory>
#include <string_view>

class HardLevel;

// Which kind of level is played, or chosen to be. Side levels borrow boards and numbers from the road, so a
// rule that looks at the number alone takes them for the road's.
enum class LevelKind {
  Road,
  Boss,    // the road's newest, after a long streak of wins: a boss takes some of its moves
  Hard,    // one of the three levels of a ghost trail, beside the road
  Snail,   // a level of the snail race up the tower
  Pirate,  // a level of the pirate king's ladder
  Silver,  // the level that guards a silver chest on the map
  Coin     // a level that pays coins, and is neither won nor lost
};

inline constexpr int kSilverCoinLevel = 126;  // the board of all silver chests

LevelKind KindOfLevel();

bool IsOnTheRoad();              // the chosen level is one of the road, with or without a boss
bool IsRoadLevel(int number);    // the chosen level is the road's level of that number
bool IsAmongTheFirst(int last);  // the chosen level is one of the road, up to that number
int StarsWonBefore();            // of the chosen level; only the road and the trails keep stars
bool PaysForStars();             // a win with three stars brings coins

// Every way into a level says here what it opens. That sets all of it afresh: nothing is left of a level that
// was declined or played before.
struct LevelChoice {
  LevelKind kind = LevelKind::Road;
  int number = 0;           // the level whose board is played; 0 stands for the road's newest level
  std::string_view name{};  // what windows call the level, where its number would say nothing
  std::shared_ptr<HardLevel> chapter{};
  int reportedAs = 0;  // the number under which the log server knows the level
  std::string_view bossAward{};
  float bossStep = 0;     // the share of the moves that the boss takes
  bool forStars = false;  // chosen for the stars that it lacks: the way back leads to the star chest
};
void ChooseLevel(const LevelChoice& level);

// The player has declined the chosen level, or is back from it: the road's newest level is next. The pirate's
// bay stays open.
void ForgetLevel();
