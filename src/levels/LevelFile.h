#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

struct LevelData;

// A hundred levels as they are drawn, top row first, in a file of assets/levels. A level names only the
// fields in which it differs from a plain one, and boards use only the codes that the head of the file lists.
//
// What is wrong with a level keeps that level from starting, not the others.
class LevelFile {
 public:
  LevelFile(std::string name, std::string_view text);  // throws if this is no level file
  static LevelFile Load(const std::string& name);      // "levels/100", of the running game

  // A level without a drawn board gets an open one. A number that isn't here gets a record without cells.
  // Throws what is wrong: "levels/100, level 8, Map: row 3 has 7 cells, not 8"
  LevelData GetLevel(int levelNumber) const;
  bool HasLayout(int levelNumber) const;  // somebody has drawn its board
  std::vector<int> Numbers() const;

  // How the hundred brings in its codes, layer by layer: in which level first, and in how many.
  struct Use {
    int firstLevel = 0, levels = 0;
  };
  using Codes = std::map<int, Use>;
  std::map<std::string, Codes, std::less<>> codes;

 private:
  std::string _name;
  std::map<int, engine::Json> _levels;
};
