#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/Engine.h"
#include "engine/World.h"

class GameManager;
class Level;

// Plays a level without anybody's help: it waits until the board rests, lets a `Judge` choose a move and
// makes it. It buys nothing. So every level can be tried before a player meets it.
class Pilot {
 public:
  enum class End { Won, Lost, Stuck, Error };
  struct Result {
    End end = End::Error;
    int moves = 0;  // left
    int score = 0;
    int objectives = 0;  // what is left of them
    int reshuffles = 0;
    int idle = 0;       // moves before anything that is asked for counted,
    int asleep = 0;     // and before the last of its goals began to count
    int early = 0;      // goals that were done, or nearly so, within three moves
    int lingering = 0;  // rests with one or two things left of many
    int vain = 0;       // rests in which no move could have helped
    int narrow = 0;     // rests that left hardly a choice
    int dark = 0;       // cells that lay empty in more than half of its rests
    float gaps = 0;  // the share of the cells into which nothing had fallen when the board rested, on average
    long frames = 0;
    std::string trouble{};  // what went wrong, or what was still running when it got stuck
  };

  explicit Pilot(engine::World& world) : _world(world) {}
  Result Play(int level);
  Result PlayToDecision(int level);  // without the show after a win
  Result Watch(int level);           // the game's own automatic play

  // Why a board that claims to rest doesn't; empty: it does.
  static std::string FindFault(GameManager& game);

 private:
  bool HasEnded(GameManager& game);
  void Follow(GameManager& game);
  void Note(GameManager& game);
  void NoteGaps(const Level& level);
  void NoteGoals(const GameManager& game);
  bool HasSleepingGoal(const Level& level);
  bool Lingers(const GameManager& game, int asked);

  engine::World& _world;
  Result _result;
  bool _plays = true, _seesShow = true;
  int _restingFrames = 0;
  long _lastProgress = 0;  // the frame in which something counted,
  long _lastTurn = 0;      // and in which the player could do something
  int _moves = 0, _rests = 0;
  std::map<std::pair<int, int>, int> _empty;         // in how many rests, by cell
  int _asked = 0;                                    // what was left before the first move,
  int _reached = 0;                                  // and how many goals had been reached by then,
  int _spread = 0;                                   // how far leaves had spread,
  int _things = 0;                                   // the most things that were, as a player counts,
  int _fruit = 0;                                    // and how much fruit was asked for
  std::map<const SceneObject*, engine::Vec3> _tees;  // where each golf ball set off
  bool _hasBegun = false, _isReshuffling = false;
};
