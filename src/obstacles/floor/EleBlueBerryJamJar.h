#pragma once

#include "obstacles/Crate.h"

// A jar that spills jam over the cells around it.
class EleBlueBerryJamJar : public Crate {};
