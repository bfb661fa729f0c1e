#pragma once

#include <cstdint>

// The machine's memory, for read-outs of developers. 0 when it does not tell.
struct CrossPlatform {
  static std::int64_t getAvailMemory();  // MB
  static int getPSS();                   // kB that the game uses
  static int getTotalUsedMemory();       // kB that all programs use
};
