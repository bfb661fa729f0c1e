#pragma once

#include "pieces/Jewel.h"

enum class ParrotAnimState { Idle, Moving, Dropping, Waiting };

// A piece that no hit removes. It leaves at the bottom, as fruits do, but climbs a row after each move in
// which it hasn't fallen.
class Parrot : public Jewel {
 public:
  bool isMove = false;  // by itself
  bool IsHit = false;   // it has fallen in this move
  ParrotAnimState currentAnimState = ParrotAnimState::Idle;
  Look<Animator> rootAnim, eyeAnim;

  void Init();
  void PlayDropAnim();
  void PlayIdleAnim();  // unless it climbs or falls
  Steps CheckAnimationComplete();
  Steps ParrotEventHandle();  // its part after a move, for the level's controller to start
  void OnHit(const JewelHit& hit) override;
  bool WouldTake(const JewelHit& hit) const override { return IsLocked() && Jewel::WouldTake(hit); }

 protected:
  void Activated() override;

 private:
  Ref<Jewel> Above() const;  // none if it can't trade places with whatever stands there
  bool Perches() const;
  Steps MoveNext();
  Steps WaitGoUp();
  Steps WaitForJewelReady();
  Steps Climb(Ref<Jewel> piece);
  Steps Blink();
  void SetAnimState(ParrotAnimState newState);

  bool isProcessingMove = false;  // from its turn to the end of its climb
};
