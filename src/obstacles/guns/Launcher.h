#pragma once

#include <string>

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
  void Strike(const Hit& hit) override;
  int ShotsLeft() const { return HitMax() - CurHitTimes; }

  virtual int HitMax() const = 0;
  virtual void ShowLoad() = 0;
  virtual void Reload() {}
  virtual void AddArrowEffect() = 0;  // the wind-up
  virtual Steps Shoot() = 0;

 private:
  void Load();
  void Trigger();
  Steps EjectWithHit();
  Steps CoolOff();
  void ShowShotsLeft();

  int _salvo = 0;  // shots since the board last rested
};
