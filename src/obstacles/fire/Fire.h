#pragma once

#include "engine/Engine.h"

// Burns on a crate and spreads to pieces beside it.
class Fire : public Component {};
