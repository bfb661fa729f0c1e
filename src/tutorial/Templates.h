#pragma once

namespace engine {
class Templates;
}

void AddTutorialTemplates(engine::Templates& templates);
