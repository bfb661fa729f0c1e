#pragma once

#include <bitset>
#include <optional>
#include <string>
#include <vector>

#include "board/Cell.h"
#include "board/Grid.h"
#include "board/Match.h"
#include "engine/Engine.h"
#include "play/Foresight.h"

class Block;
class Level;

// Chooses a move as a practised player does: by what it would hit at once, what the level asks for, and the
// specials that it makes. It looks at the board as it lies, never at what will fall in.
class Judge {
 public:
  explicit Judge(const Level& level);
  Match BestMove();  // empty: there is none
  // That some move would have hit what is wanted or in the way, or made a special.
  bool HasAim() const { return _hasAim; }
  int Choice() const { return _choice; }  // so many moves it has weighed

 private:
  struct Gain {
    float hits = 0;   // what a move does at once,
    float taste = 0;  // and what tips the scales: where it does so, what it costs and what it prepares
  };
  // What one move has reached so far.
  struct Blow {
    Gain gain{};
    bool spreads = false;  // it has touched leaves that spread
    int bare = 0;          // cells that they would take
    std::bitset<128> cells{};
    std::vector<const void*> things{};
  };

  std::vector<Match> Moves() const;
  void AppendAims(Ref<Jewel> special, std::vector<Match>& moves) const;
  Gain GainOf(const Match& move) const;
  void Carry(Blow& blow, const Jewel& piece, Cell goal) const;
  void FirePair(Blow& blow, const Jewel& one, const Jewel& other) const;
  void Line(Blow& blow, const Ref<Jewel>& mover, const Ref<Jewel>& partner) const;
  void Fire(Blow& blow, const Jewel& special, Cell cell) const;
  void Sweep(Blow& blow, Cell middle, int across, int up) const;
  void ClearColor(Blow& blow, std::string_view color) const;
  void Clear(Blow& blow, Cell cell, const Ref<Jewel>& piece, bool byBlast) const;
  void Knock(Blow& blow, Cell cell, const Ref<Jewel>& by) const;
  void Strike(Blow& blow, Cell cell, const Ref<Jewel>& by, bool beside) const;

  bool IsWanted(std::string_view name) const;
  bool IsWanted(const Block& block) const;
  float WorthOf(const Jewel& piece) const;
  bool HidesSomething(Cell cell) const;
  std::vector<Cell> WayDown(Cell cell) const;
  bool IsExit(Cell cell) const;
  int DistanceToExit(Cell cell) const;
  void PullBelow(const Jewel& fruit);
  void Survey();

  const Level& _level;
  std::vector<std::string> _wanted;  // open objectives, and what curtains and guns wait for
  Grid<float> _pull;                 // of clearing a cell below fruit,
  Grid<float> _stir;                 // or near what is wanted
  bool _hasAim = false;
  int _choice = 0;
  bool _needsBlasts = false;            // for hard rocks, or to bring parrots down
  std::optional<Foresight> _foresight;  // only then is it worth the time
};
