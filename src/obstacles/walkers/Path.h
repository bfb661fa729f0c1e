#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

namespace engine {
class Sprite;
}
class Level;

// --- The order of a path ---

struct PathCandidate {
  Cell cell;
  int rank = 0;  // at a fork the lowest is taken, and of those the first
};

// From neighbour to neighbour after `from`, for as long as there is one. What it takes leaves `candidates`.
std::vector<Cell> ChainPath(Cell from, std::vector<PathCandidate>& candidates);

int Distance(Cell one, Cell other);  // in steps
engine::Vec3 PlaceOf(Cell cell, float z);
float AngleOf(Cell from, Cell to);  // degrees; 0 is to the right

// Some levels draw route k into the path layer as k, and its turns as 11 times k.
bool IsOnRoute(const Level& level, Cell cell, int k);

// --- Its pictures ---

// The piece of "obstacles/NAME_straight", "_bend", "_end" and "_last" that joins a cell to these neighbours.
void ShowPath(const Look<engine::Sprite>& sprite, std::string_view name, Cell cell, std::optional<Cell> one,
              std::optional<Cell> other);
