// Effects that several families share.
#include "obstacles/Kinds.h"

void AddDebris(Kinds& kinds);
void AddLights(Kinds& kinds);

void AddEffectFamily(Kinds& kinds) {
  AddDebris(kinds);
  AddLights(kinds);
}
