#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Json.h"

struct LevelData;

// What a board has to honour, whoever draws it; docs/levels.md explains the keys. The constructors throw what
// is wrong with the writing, and `Faults` says in words where a board falls short.

// What one level says of its own board.
struct Binds {
  explicit Binds(const engine::Json& written);
  std::vector<std::string> Faults(const LevelData& level) const;
  bool AsksFor(std::string_view layer, int code) const;  // it has to stand somewhere

  struct Cell {
    int column, row, code;
  };
  struct Count {
    std::set<int> codes;  // none: all but 0
    int least, most;
  };
  struct OfLayer {
    std::optional<bool> used;
    bool given = false;
    std::optional<std::set<int>> only;  // besides 0
    std::set<int> has, lacks;
    std::map<int, int> census;  // cells by code
    std::vector<Count> counts;
    std::vector<Cell> cells;
  };

  std::map<std::string, OfLayer, std::less<>> layers;  // all four, by name
  std::vector<int> emptyColumns, emptyRows;
  std::optional<int> openCells;
  std::vector<std::string> open;  // fields that may be tuned
};

// The codes of a run of levels, and how they come in.
struct Vocabulary {
  explicit Vocabulary(const engine::Json& written);
  std::vector<std::string> Faults(const LevelData& level) const;  // none for a level outside the run

  struct Use {
    int first = 0;         // the level that brings it in; 0: any
    std::set<int> in;      // exactly the levels that have it; none: any
    std::set<int> within;  // no other levels may have it; none: any
    int levels = 0;        // about so many have it; 0: any number
  };

  int from, to;
  bool partial;  // codes that it doesn't name are allowed too
  std::map<std::string, std::map<int, Use>, std::less<>> layers;  // those that it speaks of
};
