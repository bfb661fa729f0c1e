#pragma once

namespace engine {
class Templates;
}

void AddPlayTemplates(engine::Templates& templates);  // with the scene of a level, "PlayNew"
