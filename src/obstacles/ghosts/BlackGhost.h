#pragma once

#include "obstacles/ghosts/Ghost.h"

// A ghost that nothing can aim at.
class BlackGhost : public Ghost {};
