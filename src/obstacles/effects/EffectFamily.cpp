// Effects that several families share.
#include "obstacles/Kinds.h"

void AddEffectFamily(Kinds& kinds) {}
