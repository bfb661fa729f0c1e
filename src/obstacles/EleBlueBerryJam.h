#pragma once

#include "obstacles/Crate.h"

// Jam over a cell.
class EleBlueBerryJam : public Crate {};
