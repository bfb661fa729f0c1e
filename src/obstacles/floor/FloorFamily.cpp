// What lies under the pieces, and what spreads it.
#include "obstacles/Kinds.h"

void AddLeaves(Kinds& kinds);
void AddCarpets(Kinds& kinds);
void AddLawns(Kinds& kinds);
void AddJam(Kinds& kinds);
void AddSucculents(Kinds& kinds);
void AddPenguins(Kinds& kinds);

void AddFloorFamily(Kinds& kinds) {
  AddLeaves(kinds);
  AddCarpets(kinds);
  AddLawns(kinds);
  AddJam(kinds);
  AddSucculents(kinds);
  AddPenguins(kinds);
}
