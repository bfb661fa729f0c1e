#pragma once

#include <functional>
#include <string>
#include <vector>

#include "obstacles/Staged.h"

namespace engine {
class WorldText;
}

// A tower or a fort. Hits load it, and the hit that finds it loaded makes it shoot a second later. A level
// may limit its shots; the hit after the last one breaks it.
class Launcher : public Staged {
 public:
  float ArrowWaitHitTime = 1;
  float ArrowhitCoolDown = 0.5f;
  int CurHitTimes = 0;  // shots spent
  bool IsEjectWait = false;
  Look<engine::WorldText> HitTimesText;  // the shots left, once they are few
  std::string EmptyPicture, ShootSound;

  void SetHitCoolDown() override { Guard(ArrowhitCoolDown); }

 protected:
  // The launchers whose shots have led to a shot, and last the one that fires it. None of them is hit by it:
  // two that reach each other would go on for a thousand shots.
  using Chain = std::vector<Ref<Launcher>>;
  static void AsShotOf(const Chain& chain, const std::function<void()>& hits);

  bool Takes(const Hit&) override;
  void Strike(const Hit& hit) override;
  int ShotsLeft() const { return HitMax() - CurHitTimes; }

  virtual int HitMax() const = 0;
  virtual void ShowLoad() = 0;
  virtual void Reload() {}
  virtual void AddArrowEffect() = 0;  // the wind-up
  virtual Steps Shoot(Chain chain) = 0;

 private:
  void Load();
  void Trigger();
  Steps EjectWithHit(Chain chain);
  void ShowShotsLeft();
};
