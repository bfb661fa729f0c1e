#pragma once

#include <bitset>
#include <string>
#include <vector>

#include "board/Cell.h"
#include "board/Grid.h"
#include "board/Match.h"
#include "engine/Engine.h"

class Block;
class Level;

// Chooses a move as a practised player does: by what it would hit at once, what the level asks for, and the
// specials that it makes. It looks at the board as it lies, never at what will fall.
class Judge {
 public:
  explicit Judge(const Level& level);
  Match BestMove();  // empty: there is none

 private:
  // What one move has reached so far.
  struct Blow {
    float worth = 0;
    bool spreads = false;  // it has touched leaves that spread
    int bare = 0;          // cells that they would take
    std::bitset<128> cells{};
    std::vector<const void*> things{};
  };

  std::vector<Match> Moves() const;
  float WorthOf(const Match& move) const;
  void FirePair(Blow& blow, const Jewel& one, const Jewel& other) const;
  void Line(Blow& blow, const Ref<Jewel>& mover, const Ref<Jewel>& partner) const;
  void Fire(Blow& blow, const Jewel& special) const;
  void Sweep(Blow& blow, Cell middle, int across, int up) const;
  void ClearColor(Blow& blow, std::string_view color) const;
  void Clear(Blow& blow, Cell cell, const Ref<Jewel>& piece, bool byBlast) const;
  void Knock(Blow& blow, Cell cell, const Ref<Jewel>& by) const;
  void Strike(Blow& blow, Cell cell, const Ref<Jewel>& by, bool beside) const;

  bool IsWanted(std::string_view name) const;
  bool IsWanted(const Block& block) const;
  float WorthOf(const Jewel& piece) const;
  bool HidesSomething(Cell cell) const;
  void Survey();

  const Level& _level;
  std::vector<std::string> _wanted;  // open objectives, and what curtains and guns wait for
  Grid<float> _pull;                 // of clearing a cell at all: below fruit, near what is wanted
};
