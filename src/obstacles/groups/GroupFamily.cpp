// What goes only together with others of its kind, and what lies together in a pond.
#include "obstacles/Kinds.h"

void AddTortoises(Kinds& kinds);
void AddTurningTiles(Kinds& kinds);
void AddPuzzles(Kinds& kinds);
void AddWaterLilies(Kinds& kinds);

void AddGroupFamily(Kinds& kinds) {
  AddTortoises(kinds);
  AddTurningTiles(kinds);
  AddPuzzles(kinds);
  AddWaterLilies(kinds);
}
