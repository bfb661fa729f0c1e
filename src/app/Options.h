#pragma once

#include <cstdint>
#include <optional>
#include <string>

// What the command line asks for.
struct Options {
  bool headless = false;
  bool verbose = false;
  std::optional<std::uint64_t> seed{};  // none: a new one each time
  long frames = 0;                      // 0: until the player quits
  std::string screenshot{};             // written after the last frame
  std::string dataFolder{};
  std::string scene{};
  std::optional<int> level{};
};

// Ends the program itself after --help or a mistake.
Options ReadOptions(int count, char** arguments);
