#pragma once

#include <memory>

#include "engine/local/LocalPanels.h"

// The stand-ins' panels in the player's language, with an advert of our own: the dragon juggles.
std::unique_ptr<engine::LocalPanels> MakePracticePanels();
