// What burns, and spreads after a move.
#include "obstacles/Kinds.h"

void AddFires(Kinds& kinds);
void AddTorches(Kinds& kinds);

void AddFireFamily(Kinds& kinds) {
  AddFires(kinds);
  AddTorches(kinds);
}
