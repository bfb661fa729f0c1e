#pragma once

#include "board/ObjectiveKinds.h"
#include "engine/scene/Templates.h"
#include "factory/ItemRegistry.h"

// Each kind of obstacle registers here what it is, in one function of its own file, such as
// `AddHardRocks(Kinds&)`. The family of its folder calls that function.
struct Kinds {
  engine::Templates& templates;  // its objects, and the pieces and effects that the pools make for it
  ItemRegistry& items;           // the names and codes by which levels place it
  ObjectiveKinds& objectives;    // what a level may ask the player to collect of it
};
