#pragma once

#include <functional>
#include <vector>

#include "workshop/run/Trial.h"

namespace workshop {

// Finds the board that suits a band best with few tries: each is played only while it may be the one.
class Contest {
 public:
  using Play = std::function<void(int board, Trial& trial)>;  // adds one try

  Contest(Band band, int mostTries, Play play) : _band(band), _mostTries(mostTries), _play(std::move(play)) {}

  // Plays the next board. True: it is good enough. `patience` runs from 1 to 0 as the search goes on.
  bool Enter(float patience);
  // If none was: the best, and never one whose trial was cut short.
  int Decide();

  const std::vector<Trial>& Trials() const { return _trials; }

 private:
  int Leader() const;

  Band _band;
  int _mostTries;
  Play _play;
  std::vector<Trial> _trials;
};

}  // namespace workshop
