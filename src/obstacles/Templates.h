#pragma once

namespace engine {
class Templates;
}

// All that stands on a board and is no piece. Each group of kinds has its function.
void AddObstacleTemplates(engine::Templates& templates);

void AddCrateTemplates(engine::Templates& templates);
void AddColorCrateTemplates(engine::Templates& templates);
void AddFireTemplates(engine::Templates& templates);
void AddReinforcementTemplates(engine::Templates& templates);
void AddGemBoxTemplates(engine::Templates& templates);
void AddDropperTemplates(engine::Templates& templates);
void AddGroundTemplates(engine::Templates& templates);
void AddLeavesTemplates(engine::Templates& templates);
