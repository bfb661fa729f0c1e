// The board itself, and what is fixed to it.
#include "obstacles/Kinds.h"

void AddGround(Kinds& kinds);
void AddDroppers(Kinds& kinds);

void AddGroundFamily(Kinds& kinds) {
  AddGround(kinds);
  AddDroppers(kinds);
}
