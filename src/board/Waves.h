#pragma once

#include <string>
#include <vector>

#include "board/Cell.h"

// Two orbs, birds and windmills send waves over the board, from cell to neighbouring cell.

// The cells that a wave from there reaches: first its beginning, then one ring after the other.
std::vector<std::vector<Cell>> WaveRings(const std::vector<Cell>& from);

// What the wave does to a cell: it hits the ghost on it, or else the obstacle, or else the piece.
void HitByWave(Cell cell, bool IsLeavesSpread, const std::string& color2 = "orb");
