#include "obstacles/crates/Snake.h"

void Snake::TakeHit(const Hit&) {}
