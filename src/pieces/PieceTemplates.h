#pragma once

namespace engine {
class Templates;
}

// Every piece that the pools hand out.
void AddPieceTemplates(engine::Templates& templates);
