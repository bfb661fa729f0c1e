#pragma once

namespace engine {
class Templates;
}

void AddMapTemplates(engine::Templates& templates);       // with the scenes "LevelMap 1" to "LevelMap 3"
void AddObjectivesWindows(engine::Templates& templates);  // before a level, and over a lost one
