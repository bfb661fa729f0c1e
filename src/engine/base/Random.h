#pragma once

#include <cstdint>
#include <span>
#include <utility>

namespace engine {

// Random numbers that are the same on every machine for the same seed.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) { Seed(seed); }

  void Seed(std::uint64_t seed);
  int Range(int from, int below);     // a whole number in [from, below); `from` if that is empty
  float Range(float from, float to);  // a real number between `from` and `to`
  float Real() { return Range(0.0f, 1.0f); }
  bool Chance(float share) { return Real() < share; }

  template <class List>
  void Shuffle(List& list) {
    for (int i = static_cast<int>(std::size(list)) - 1; i > 0; --i) std::swap(list[i], list[Range(0, i + 1)]);
  }

 private:
  std::uint32_t Next();

  std::uint64_t _state = 0;
};

// Separate streams, so that hints and sparkles never change the board of a seed.
struct RandomStreams {
  explicit RandomStreams(std::uint64_t seed);

  Random board;    // the rules of the board
  Random hints;    // which possible move is shown
  Random rewards;  // what chests, wheels and gifts give
  Random show;     // effects and idle motions
};

}  // namespace engine
