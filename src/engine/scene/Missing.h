#pragma once

#include <set>
#include <string>
#include <string_view>

namespace engine {

// What the running world has asked for and done without. The game goes on, but nothing is forgotten: the
// tool `missing` lists it all.
struct Missing {
  enum class Kind { Picture, Sound, Clip, Template, Text, Look };

  Kind kind;
  std::string name;  // of a Look: the place of the call in the program, then its type

  static bool Note(Kind kind, std::string_view name);  // true: for the first time
  static const std::set<Missing>& All();
  static void Listen(void (*listener)(const Missing&));  // it hears each once a world, in all worlds to come

  std::string Describe() const;  // "look     src/pieces/Jewel.cpp:12 Animator"; slow

  auto operator<=>(const Missing&) const = default;
};

}  // namespace engine
