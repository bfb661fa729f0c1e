#pragma once

#include <span>
#include <string_view>

// A language that the game speaks.
struct Language {
  std::string_view code;    // names the player's choice and the file with the texts: "Germany"
  std::string_view system;  // as systems call it: "German"
  std::string_view device;  // as the device reports it: "de"
};

struct Languages {
  static std::span<const Language> All();  // as the player chooses among them
  static bool Knows(std::string_view code);
  static const Language& OfDevice();  // English on one whose language the game does not speak
};
