#pragma once

namespace engine {
class Templates;
}

void AddLoadingTemplates(engine::Templates& templates);   // the pictures of the curtain between scenes
void AddLanguageTemplates(engine::Templates& templates);  // the window in which the player chooses one
void AddShadowTemplate(engine::Templates& templates);     // what objects above the board throw on it
