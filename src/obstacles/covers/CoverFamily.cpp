// What lies over pieces and obstacles.
#include "obstacles/Kinds.h"

void AddReinforcements(Kinds& kinds);
void AddClouds(Kinds& kinds);
void AddTiles(Kinds& kinds);
void AddCurtains(Kinds& kinds);
void AddWindowBlinds(Kinds& kinds);

void AddCoverFamily(Kinds& kinds) {
  AddReinforcements(kinds);
  AddClouds(kinds);
  AddTiles(kinds);
  AddCurtains(kinds);
  AddWindowBlinds(kinds);
}
