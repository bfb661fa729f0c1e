#pragma once

#include <vector>

#include "engine/base/Random.h"
#include "workshop/check/Stuff.h"

// The habits of the given boards: what they are commonly made of, and in what numbers.
namespace workshop {

struct Item {
  Sheet sheet;
  int code;

  const Stuff& Kind() const { return StuffOf(sheet, code); }
  auto operator<=>(const Item&) const = default;
};

const std::vector<Item>& AllItems();
bool IsPlaced(Item item);  // by itself; fillers, bodies, holes of golf and the like come with another

float Favor(Item item);  // 1 for the common ones
bool IsHindrance(Item item);
bool IsGift(Item item);

int KindsTogether(Item lead, int asked, engine::Random& random);  // how many codes of a family share a board
float FountainCells(Item item, int asked);                        // of an item that gives without end

}  // namespace workshop
