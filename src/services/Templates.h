/*
 * Declares the function that registers the service templates with the engine.
 */
#pragma once

namespace engine {
class Templates;
}

void AddServiceTemplates(engine::Templates& templates);
