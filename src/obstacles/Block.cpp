#include "obstacles/Block.h"

#include "engine/Clock.h"
#include "engine/World.h"

void Block::OnHit(const Hit& hit) {
  if (_leaving || engine::clock().Now() < _coolUntil - engine::Clock::kTolerance) return;
  TakeHit(hit);
}

void Block::SetHitCoolDown() { _coolUntil = engine::clock().Now() + 0.2; }
