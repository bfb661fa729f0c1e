#pragma once

#include <map>
#include <string>
#include <string_view>

#include "board/LevelData.h"

namespace workshop {

// The layers of a board, in the order of `kLayers`.
enum Sheet { kMap, kTop, kDown, kPath };
inline constexpr Sheet kSheets[] = {kMap, kTop, kDown, kPath};
Grid<int>& SheetOf(LevelData& level, Sheet sheet);
const Grid<int>& SheetOf(const LevelData& level, Sheet sheet);

inline constexpr int kVoid = 0, kHole = -2, kEmpty = -1, kJewel = 1, kOrb = 4, kFruit = 8;
inline constexpr int kDuck = 601, kLottery = 867, kGlowworm = 2176, kSucculent = 9017;
inline constexpr int kEndless = 9999;
inline constexpr std::string_view kColorNames[] = {"blue", "green", "red", "pink", "yellow", "white"};

// What a code means for the way of the pieces. Those of `Map` stand in the order in which they are laid out.
enum class Role {
  Unknown,
  Void,
  Hole,    // pieces fall across it
  Filler,  // a further cell of a large item
  Head,    // of a snake or a bomb machine; its body has the next code
  Body,
  Walker,      // a golf ball, a weeder, and what belongs to their ways
  Teleporter,  // the odd code sends to the next one
  Fixture,     // stays for good
  Block,       // stays until it is broken
  Fruit,       // has to get to an exit
  Loose,       // falls, but matches nothing
  Chained,     // matches, but doesn't move
  Jewel,
  Lid,   // of `MapTop`: nothing moves below it
  Veil,  // of `MapTop` and `MapDown`: pieces move as ever
};

// What somebody who draws or checks a board has to know of a code.
struct Stuff {
  Role role = Role::Unknown;
  std::string family;  // codes of one family stand together
  int width = 1, height = 1;
  int hits = 1;
  int color = 0;  // from 1, as in `kColorNames`: its own, or the one that it waits for
  bool special = false;
  std::map<std::string, int, std::less<>> gives;  // by objective

  int Gives(std::string_view objective) const;
  int Area() const { return width * height; }
  bool TakesPieces() const {
    return role == Role::Teleporter || (role >= Role::Fruit && role <= Role::Jewel);
  }
  bool Matches() const { return role == Role::Jewel || role == Role::Chained; }
};

// Asks the game's factory about all codes. Once, before `StuffOf`, and while no world runs.
void LearnStuff();
const Stuff& StuffOf(Sheet sheet, int code);

}  // namespace workshop
