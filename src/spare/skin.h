#pragma once

#include "engine/Engine.h"

// Marks an object whose look may be exchanged.
class skin : public Component {};
