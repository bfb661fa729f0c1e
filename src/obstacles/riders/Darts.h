#pragma once

#include "engine/Engine.h"

// Marks a butterfly that is a dart: it also hits what stands around its target.
class Darts : public Component {};
