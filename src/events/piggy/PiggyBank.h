#pragma once

#include <string>
#include <string_view>

#include "shop/rewards/Rewards.h"

// Won levels drop coins into it. From half full on it can be bought.
namespace PiggyBank {
int Coins();
int Threshold();
int Capacity();
float Share(int coins);
std::string Percent(int coins);
std::string Size();  // "Room for 600", for the pig itself

bool CanGrow();  // at the end of the road no new level fills it any more
bool IsThere();  // for the player to fill or to break

Goods ContentsOf(std::string_view product, int coins);  // what the product gives for a bank with these coins

// A payment may arrive when the bank's run is over, or another one has begun. It brings what was offered, and
// breaks the bank that it was for.
void KeepOffer(std::string_view product);  // before the store hears of it
int CoinsOffered(std::string_view product);
void Break(std::string_view product);
}  // namespace PiggyBank
