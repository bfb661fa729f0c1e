#pragma once

namespace engine {
class Templates;
}

void AddLoadingTemplates(engine::Templates& templates);   // the pictures of the curtain between scenes
void AddLanguageTemplates(engine::Templates& templates);  // the window in which the player chooses one
