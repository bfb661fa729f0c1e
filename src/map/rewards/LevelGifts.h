#pragma once

#include "shop/rewards/Rewards.h"

// Some levels bring a gift. It is the player's with the win that opens the level, and is unwrapped when the
// figure gets there; one table serves the grant, the parcel on the road and the reward window.
namespace LevelGifts {

void Give(int level);         // once; the map has yet to show it
Goods Unwrap(int level);      // what it holds, for the one who shows it; it is given by then
void GiveQuietly(int level);  // once, and nothing is left to show
bool IsWrapped(int level);    // not given, or not shown

}  // namespace LevelGifts
