#pragma once

namespace engine {
class Templates;
}

// All that stands on a board and is no jewel: templates, items and objectives.
void AddObstacleTemplates(engine::Templates& templates);
