#pragma once

struct ItemRow;
struct ObstacleConfig;

// Puts an item on the board of the running level, as its row says: the one handler for all of them. What goes
// wrong costs a line in the log and this item, never the rest of the board.
void PlaceItem(const ItemRow& row, const ObstacleConfig& wish);
