#pragma once

#include "board/ObjectiveKinds.h"
#include "engine/scene/Templates.h"
#include "factory/ItemRegistry.h"

// Where a kind of obstacle says what it is, in one function of its own file. The family of its folder calls
// that.
struct Kinds {
  engine::Templates& templates;  // its objects, and its "Pieces/..." and "Effects/..." for the pools
  ItemRegistry& items;           // the names by which levels place it
  ObjectiveKinds& objectives;    // what levels may ask of it
};
