#pragma once

#include <string>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "obstacles/Staged.h"

// No hit wears it out: each one counts for its objective. When that is full, all of its kind retire together.
// They hear of it by the objective's `metEvent`.
class Yielder : public Subscriber<Staged> {
 public:
  std::string HitName;  // a clip
  bool _allowHit = true;

  bool CountsFor(std::string_view objective) const override { return objective == _objective && _allowHit; }
  void OnTouchAni() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  Yielder(std::string_view objective, std::string_view metEvent);
  void Strike(const Hit& hit) override;
  virtual void Retire() = 0;

 private:
  std::string_view _objective;
};
