/*
 * Declares the call that registers the shop's windows as templates.
 */
#pragma once

namespace engine {
class Templates;
}

void AddShopTemplates(engine::Templates& templates);
