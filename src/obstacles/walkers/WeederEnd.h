#pragma once

#include "obstacles/walkers/Weeder.h"

// The weeder at the far end of a path. It needs no rest between two hits.
class WeederEnd : public Weeder {};
