// What holds things and gives them up hit by hit.
#include "obstacles/Kinds.h"

void AddGemBoxes(Kinds& kinds);
void AddColorJars(Kinds& kinds);
void AddBatteryWindmills(Kinds& kinds);
void AddBombMachines(Kinds& kinds);
void AddFishTanks(Kinds& kinds);
void AddBlackButtons(Kinds& kinds);
void AddEyes(Kinds& kinds);
void AddMoles(Kinds& kinds);
void AddGlowworms(Kinds& kinds);
void AddMines(Kinds& kinds);
void AddMacaronBoxes(Kinds& kinds);
void AddCoffers(Kinds& kinds);
void AddDrinksMachines(Kinds& kinds);

void AddBoxFamily(Kinds& kinds) {
  AddGemBoxes(kinds);
  AddColorJars(kinds);
  AddBatteryWindmills(kinds);
  AddBombMachines(kinds);
  AddFishTanks(kinds);
  AddBlackButtons(kinds);
  AddEyes(kinds);
  AddMoles(kinds);
  AddGlowworms(kinds);
  AddMines(kinds);
  AddMacaronBoxes(kinds);
  AddCoffers(kinds);
  AddDrinksMachines(kinds);
}
