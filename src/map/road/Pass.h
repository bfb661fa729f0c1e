#pragma once

// The way back from a won level. The result window begins it; until the map has ended it, no level can be
// entered and no window opens by itself but those of the pass.
namespace Pass {

bool IsUnderWay();
bool MovesOn();  // the win opened the next level
void Clear();

}  // namespace Pass
