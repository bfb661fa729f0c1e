#include "engine/base/Random.h"

namespace engine {

void Random::Seed(std::uint64_t seed) {
  _state = seed * 0x9E3779B97F4A7C15u + 0x2545F4914F6CDD1Du;
  Next();
}

// A permuted congruential generator: 64 bits of state, 32 bits out.
std::uint32_t Random::Next() {
  const std::uint64_t old = _state;
  _state = old * 6364136223846793005u + 1442695040888963407u;
  const auto mixed = static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27);
  const auto turn = static_cast<std::uint32_t>(old >> 59);
  return (mixed >> turn) | (mixed << ((32 - turn) & 31));
}

int Random::Range(int from, int below) {
  if (below <= from) return from;
  const auto count = static_cast<std::uint32_t>(static_cast<std::int64_t>(below) - from);
  // Numbers that would make some results likelier than others are drawn again.
  const std::uint32_t unfair = (0u - count) % count;
  std::uint64_t scaled = 0;
  do {
    scaled = static_cast<std::uint64_t>(Next()) * count;
  } while (static_cast<std::uint32_t>(scaled) < unfair);
  return static_cast<int>(from + static_cast<std::int64_t>(scaled >> 32));
}

float Random::Range(float from, float to) {
  return from + (to - from) * (static_cast<float>(Next() >> 8) / 16777215.0f);
}

RandomStreams::RandomStreams(std::uint64_t seed)
    : board(seed), hints(seed + 1'000'003), rewards(seed + 2'000'003), show(seed + 3'000'017) {}

}  // namespace engine
