#pragma once

#include "engine/ui/ScrollView.h"

// Each scroll view stands still while a second finger is down, and goes on from there without a jump.
using MyScrollRect = engine::ScrollView;
