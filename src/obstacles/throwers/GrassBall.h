#pragma once

#include "core/bus/Subscriber.h"
#include "obstacles/Staged.h"

// It grows with each hit, and with every fourth it sows three leaves. All balls of a level share one stock of
// leaves; when that is used up they wither. None ever leaves its cell.
class GrassBall : public Subscriber<Staged> {
 public:
  GrassBall() : Subscriber({EventNameConfig::EVENT_GRASSBALL_DIE}, Hears::SinceCreated) {}

  static constexpr int MaxHitCount = 5, BallConsumeCount = 3;
  int HintCount = 1;  // its size; at `MaxHitCount` it throws
  bool isEnd = false;
  Look<Animator> Yanpi;  // its eyes

  void SetIdle();
  bool CountsFor(std::string_view objective) const override { return objective == "Leaves" && !isEnd; }
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  bool Takes(const Hit& hit) override;
  void Strike(const Hit& hit) override;

 private:
  Steps EjectFun(int leaves);
};
