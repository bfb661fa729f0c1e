#pragma once

#include "obstacles/Ghost.h"

// A ghost that nothing can aim at.
class BlackGhost : public Ghost {};
