#pragma once

#include "obstacles/Crate.h"

// Throws flyers when enough pieces beside it were cleared.
class Trophy : public Crate {};
