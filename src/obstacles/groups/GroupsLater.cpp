#include "obstacles/groups/Puzzle.h"

bool Puzzle::IsResolved() const { return false; }
void Puzzle::Reveal() {}
void Puzzle::TakeHit(const Hit&) {}
