#pragma once

#include <optional>
#include <span>
#include <string>

// What a journey is asked to do. It ends when all of it is done.
struct Plan {
  int from = 1;
  int to = 0;  // the level that has to be won
  int seed = 1;
  int kills = 0;
  int randomFrames = 0;
  std::string language = "en";
  std::string pictures;    // a folder
  std::string dataFolder;  // empty: one that is removed afterwards
  bool oneSitting = false;
  bool travels = false;
  bool verbose = false;

  static const char* const kHelp;
  static std::optional<Plan> Read(std::span<char*> arguments);
};
