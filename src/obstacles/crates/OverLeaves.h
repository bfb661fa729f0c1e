#pragma once

#include <string>

#include "factory/ItemRegistry.h"

// "Leaves...", "BrownLeaves..." and "PileLeaves..." of a row: it leaves one, two or three layers behind.
inline ItemRow OverLeaves(ItemRow row, int layers) {
  constexpr const char* kPrefixes[] = {"Leaves", "BrownLeaves", "PileLeaves"};
  row.name = kPrefixes[layers - 1] + row.name;
  row.leaves = layers;
  return row;
}

inline void AddOverLeaves(ItemRegistry& items, const ItemRow& row) {
  for (int layers = 1; layers <= 3; ++layers) items.Add(OverLeaves(row, layers));
}
