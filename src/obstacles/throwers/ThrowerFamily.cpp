// What throws things onto other cells, and the beds that lie like a pond.
#include "obstacles/Kinds.h"

void AddLotteryMachines(Kinds& kinds);
void AddTrophies(Kinds& kinds);
void AddDollShelves(Kinds& kinds);
void AddIceLockers(Kinds& kinds);
void AddGrassBalls(Kinds& kinds);
void AddPillows(Kinds& kinds);
void AddFeathers(Kinds& kinds);
void AddDucks(Kinds& kinds);
void AddSunflowers(Kinds& kinds);

void AddThrowerFamily(Kinds& kinds) {
  AddLotteryMachines(kinds);
  AddTrophies(kinds);
  AddDollShelves(kinds);
  AddIceLockers(kinds);
  AddGrassBalls(kinds);
  AddPillows(kinds);
  AddFeathers(kinds);
  AddDucks(kinds);
  AddSunflowers(kinds);
}
