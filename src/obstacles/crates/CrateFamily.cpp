// What stands on a cell until it has been hit often enough.
#include "obstacles/Kinds.h"

void AddCrates(Kinds& kinds);
void AddColorCrates(Kinds& kinds);
void AddRocks(Kinds& kinds);
void AddSkulls(Kinds& kinds);
void AddCaptives(Kinds& kinds);
void AddFlowers(Kinds& kinds);
void AddSnakes(Kinds& kinds);

void AddCrateFamily(Kinds& kinds) {
  AddCrates(kinds);
  AddColorCrates(kinds);
  AddRocks(kinds);
  AddSkulls(kinds);
  AddCaptives(kinds);
  AddFlowers(kinds);
  AddSnakes(kinds);
}
