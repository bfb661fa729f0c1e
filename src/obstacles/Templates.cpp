#include "obstacles/Templates.h"

#include "obstacles/Kinds.h"

void AddPieceObjectives(Kinds& kinds);
void AddCrateFamily(Kinds& kinds);
void AddCoverFamily(Kinds& kinds);
void AddFloorFamily(Kinds& kinds);
void AddBoxFamily(Kinds& kinds);
void AddThrowerFamily(Kinds& kinds);
void AddWalkerFamily(Kinds& kinds);
void AddGroupFamily(Kinds& kinds);
void AddFireFamily(Kinds& kinds);
void AddGhostFamily(Kinds& kinds);
void AddGunFamily(Kinds& kinds);
void AddRiderFamily(Kinds& kinds);
void AddGroundFamily(Kinds& kinds);
void AddEffectFamily(Kinds& kinds);

void AddObstacleTemplates(engine::Templates& templates) {
  Kinds kinds{templates, ItemRegistry::instance(), ObjectiveKinds::instance()};
  AddPieceObjectives(kinds);
  AddCrateFamily(kinds);
  AddCoverFamily(kinds);
  AddFloorFamily(kinds);
  AddBoxFamily(kinds);
  AddThrowerFamily(kinds);
  AddWalkerFamily(kinds);
  AddGroupFamily(kinds);
  AddFireFamily(kinds);
  AddGhostFamily(kinds);
  AddGunFamily(kinds);
  AddRiderFamily(kinds);
  AddGroundFamily(kinds);
  AddEffectFamily(kinds);
}
