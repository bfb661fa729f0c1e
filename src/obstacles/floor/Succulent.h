#pragma once

#include "obstacles/Crate.h"

// A plant that grows on its own ground.
class Succulent : public Crate {};
