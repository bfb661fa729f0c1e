#pragma once

namespace engine {
class Templates;
}

// The player's state, the settings and the start.
void AddStateTemplates(engine::Templates& templates);
