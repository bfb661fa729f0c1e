// The board itself, and what is fixed to it.
#include "obstacles/Kinds.h"

void AddGround(Kinds& kinds);
void AddDroppers(Kinds& kinds);
void AddTeleporters(Kinds& kinds);
void AddRopes(Kinds& kinds);
void AddCrocodiles(Kinds& kinds);
void AddExplorer(Kinds& kinds);

void AddGroundFamily(Kinds& kinds) {
  AddGround(kinds);
  AddDroppers(kinds);
  AddTeleporters(kinds);
  AddRopes(kinds);
  AddCrocodiles(kinds);
  AddExplorer(kinds);
}
