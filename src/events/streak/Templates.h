#pragma once

namespace engine {
class Templates;
}

// The windows of the win streak and of star-up.
void AddStreakTemplates(engine::Templates& templates);
