#include "obstacles/Templates.h"

void AddObstacleTemplates(engine::Templates& templates) {
  AddCrateTemplates(templates);
  AddColorCrateTemplates(templates);
  AddFireTemplates(templates);
  AddReinforcementTemplates(templates);
  AddGemBoxTemplates(templates);
  AddDropperTemplates(templates);
  AddGroundTemplates(templates);
  AddLeavesTemplates(templates);
}
