#pragma once

#include "obstacles/Crate.h"

// A tile over a cell.
class EleTile : public Crate {};
