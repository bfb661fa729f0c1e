#pragma once

#include <memory>

#include "engine/local/LocalPanels.h"

// The stand-ins' panels, with a sheet that says in the player's language what is bought, and that no money is
// taken.
std::unique_ptr<engine::LocalPanels> MakePracticePanels();
