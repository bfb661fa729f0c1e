#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

// One file of assets/levels, cut into its head and its entries; docs/levels.md tells what they hold.
//
// A slip of the pen in one entry costs that level, not the others.
class LevelFile {
 public:
  explicit LevelFile(std::string_view text);  // throws if not even its head can be read

  const engine::Json& Head() const { return _head; }  // Fixed, Fallback, Vocabulary
  const engine::Json* Find(int levelNumber) const;    // throws if its entry can't be read
  std::vector<int> Numbers() const;

 private:
  void Add(int levelNumber, engine::JsonResult entry);
  void ReadEntryByEntry(std::string_view text, const std::string& error);

  engine::Json _head;
  std::map<int, engine::JsonResult> _entries;
};
