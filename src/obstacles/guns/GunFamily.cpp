// What is charged, and then shoots.
#include "obstacles/Kinds.h"

void AddArrowTowers(Kinds& kinds);
void AddForts(Kinds& kinds);
void AddRocketGuns(Kinds& kinds);

void AddGunFamily(Kinds& kinds) {
  AddArrowTowers(kinds);
  AddForts(kinds);
  AddRocketGuns(kinds);
}
