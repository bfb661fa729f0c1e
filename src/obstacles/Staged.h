#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "obstacles/Crate.h"
#include "obstacles/effects/Debris.h"

// An obstacle that is worked off stage by stage. Of the hits of one blow only the first counts: then it is
// guarded for a moment. A kind says which hits it `Takes`, and what a `Strike` does. `BuildStaged` makes its
// template.
class Staged : public Crate {
 public:
  float HitTime = 0.3f;  // seconds of guard after a hit that counted,
  float StartTime = 0;   // and after it has come onto the board

  Look<Animator> anim;
  std::string BreakName;  // its last clip
  Debris debris;

  void SetHitCoolDown() override {}  // it keeps its own time
  bool Yields(const Hit& hit) override { return Takes(hit); }
  void OnTouchAni() override;

 protected:
  void Created() override { Guard(StartTime); }
  void TakeHit(const Hit& hit) final;
  virtual bool Takes(const Hit&) { return true; }  // asked for every hit, also while it is guarded
  virtual void Refuse(const Hit&) {}               // shows that it doesn't
  virtual void Strike(const Hit& hit) = 0;

  bool HitLayer(const Hit& hit);  // a chain or a lock over it takes the hit; false: there is none
  void Guard(float seconds);
  bool IsGuarded() const;
  // For `OnMove`: once for the whole obstacle, when the board has come to rest.
  void WhenSettled(const MoveStep& step, std::function<void()> action);

  void Jolt(std::string_view clip, std::string_view sound);  // the show of a hit
  void ShowStage(int stage);                                 // one of `HitSprites`, from 1
  void Release(const Look<SceneObject>& part,
               std::string_view objective);  // it counts, and flies to the counter
  void Break();                              // leaves the board, with its show

 private:
  Steps ActWhenSettled(std::function<void()> action);

  double _guardedUntil = 0;
};

// Lines, bombs and boosters count whatever their colour; a match and an orb don't.
inline bool IsEffectHit(const Hit& hit) { return hit.powerup != Hit::kMatch && hit.powerup != Hit::kOrb; }
inline bool IsForced(const Hit& hit) { return hit.powerup == Hit::kForced; }
