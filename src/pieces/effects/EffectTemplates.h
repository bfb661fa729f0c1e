#pragma once

namespace engine {
class Templates;
}

// Every effect that the pools hand out.
void AddEffectTemplates(engine::Templates& templates);
