#pragma once

class Block;

// The map of covers knows most of them when the board is built. One that comes by the map of cells, where it
// has one of the codes from `first` to `last`, or later by its name, writes itself down.
void NoteCover(const Block& block, int code, int first = 0, int last = -1);
