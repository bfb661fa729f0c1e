#pragma once

#include <cstdint>

struct LevelData;

// A level of chance on which all kinds of obstacles may meet, for the soak and the benchmark. Its score
// is out of reach, so it lasts as long as its moves. It reads the item registry of the running world.
LevelData MixedLevel(int number, std::uint64_t seed);
