#pragma once

namespace engine {
class Templates;
}

void AddMapTemplates(engine::Templates& templates);  // with the scenes "LevelMap 1" to "LevelMap 3"
