#pragma once

#include "obstacles/Crate.h"

// Opens and closes; only an open one can be hit.
class Sunflower : public Crate {};
