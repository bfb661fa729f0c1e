#include "obstacles/Yielder.h"

Yielder::Yielder(std::string_view objective, std::string_view metEvent)
    : Subscriber({metEvent}, Hears::SinceCreated), _objective(objective) {
  HitTime = 0;
}

void Yielder::Strike(const Hit&) {
  Jolt(HitName, HitSound);
  Report(_objective);
}

void Yielder::OnTouchAni() {
  if (_allowHit) Staged::OnTouchAni();
}

void Yielder::EventProcess(std::string_view, const Value&) {
  if (!_allowHit) return;
  _allowHit = false;
  IsButterflyAttack = true;  // for good: no flyer picks it any more
  CloseToHits();
  Retire();
}
