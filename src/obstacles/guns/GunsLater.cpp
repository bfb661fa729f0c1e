#include "obstacles/guns/RocketGun.h"

bool RocketGun::GetFull() const { return false; }
void RocketGun::UpdateNum() {}
void RocketGun::UpdateShowNum() {}
void RocketGun::BirdBlueDieAni() {}
void RocketGun::TakeHit(const Hit&) {}
