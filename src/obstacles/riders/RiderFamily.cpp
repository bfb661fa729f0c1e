// What falls like a piece, or rides on one.
#include "obstacles/Kinds.h"

void AddLilipads(Kinds& kinds);
void AddGiftBoxes(Kinds& kinds);
void AddFruits(Kinds& kinds);
void AddButterflies(Kinds& kinds);
void AddCountdownBombs(Kinds& kinds);
void AddDirt(Kinds& kinds);
void AddParrots(Kinds& kinds);
void AddFossils(Kinds& kinds);
void AddPumpkins(Kinds& kinds);
void AddSilverCoins(Kinds& kinds);
void AddSnowmen(Kinds& kinds);

void AddRiderFamily(Kinds& kinds) {
  AddLilipads(kinds);
  AddGiftBoxes(kinds);
  AddFruits(kinds);
  AddButterflies(kinds);
  AddCountdownBombs(kinds);
  AddDirt(kinds);
  AddParrots(kinds);
  AddFossils(kinds);
  AddPumpkins(kinds);
  AddSilverCoins(kinds);
  AddSnowmen(kinds);
}
