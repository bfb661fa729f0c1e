// What moves along a path.
#include "obstacles/Kinds.h"

void AddGolf(Kinds& kinds);
void AddWeeders(Kinds& kinds);
void AddGluttonousSnakes(Kinds& kinds);

void AddWalkerFamily(Kinds& kinds) {
  AddGolf(kinds);
  AddWeeders(kinds);
  AddGluttonousSnakes(kinds);
}
