#pragma once

#include "spare/BoxOutline.h"

// A thin outline: one copy towards each of the eight neighbours.
class Outline8 : public BoxOutline {};
