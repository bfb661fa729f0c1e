#include "obstacles/Templates.h"

void AddObstacleTemplates(engine::Templates& templates) {
  AddCrateTemplates(templates);
  AddGemBoxTemplates(templates);
}
