#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "workshop/draw/Brief.h"

namespace workshop {

using Tally = std::map<int, int>;  // items by code

// Single cells of one family, which will make one shape.
struct Lot {
  Sheet sheet = kMap;
  Tally shares;
  bool fixedShares = false;  // otherwise only their sum counts, and that each is there
  bool fixedSum = true;      // otherwise a few more or less will do
  bool checkered = false;

  int Sum() const;
  const Stuff& Kind() const { return StuffOf(sheet, shares.begin()->first); }
};

// What goes onto a board, and how much of it; not yet where.
struct Bill {
  std::vector<Lot> lots;
  Tally figures;  // large items, heads, teleporters and walkers; with their further cells where these are
                  // counted
  int voids = 0;
  bool fixedVoids = false;
  int tailLength = 3, pathLength = 8;  // where their cells aren't counted
  std::optional<int>
      groundCells;      // if it has to be so many, the voids make up for the length of tails and paths
  int ground = kJewel;  // takes the cells that are left
};

// `ease` as in `Aim`. None: these choices didn't fit on the board.
std::optional<Bill> MakeBill(const Brief& brief, float ease, engine::Random& random);

}  // namespace workshop
