#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Something that stands on a cell until it has been hit often enough: crates, rocks, cages, covers. Most
// obstacles are one with other settings.
class Crate : public Block {
 public:
  int HitLives = 1;
  int LeavesLevel = 0;             // leaves that stay behind, in layers
  bool AllowNeighborHit = false;   // a match beside it hits it, too
  bool ColorSensitive = false;     // only pieces of its colour harm it; its tag says which
  bool IsReinforce = false;        // each hit that it survives shields it for a moment
  bool FlySelf = false;            // flies to the counter itself
  bool DestroyWithBreak = false;   // stays until its break clip has ended
  bool IsButterflyAttack = false;  // something flies to it

  virtual void SetLives(int lives, int leaves);
  bool WouldTake(const Hit& hit) override;
  virtual bool CountsFor(std::string_view objective) const;

  // --- A chain or a lock over it, itself a crate. It takes every hit while it stands ---
  Ref<SceneObject> Child;
  Ref<SceneObject> Parent;  // of a layer: what lies below
  std::string ChainTemplate = "UI/Play/Blocks/ChainLayer", ChainLockTemplate = "UI/Play/Blocks/LockLayer";
  void AddChain() { AddLayer(ChainTemplate); }
  void AddChainLock() { AddLayer(ChainLockTemplate); }  // a lock with a chain of its own

  // --- A flower wants to be hit by several colours, each once ---
  std::vector<std::string> MulticoloredFlower, CurHitColor;
  float FlowerFlyWait = 0.45f;
  std::vector<Look<Animator>> FlowerAni;  // petals: blue, green, red, pink, yellow
  Look<Animator> FlowerHitAni;
  bool IsBigWindmill = false;
  bool NeedCoolDown = false;  // a windmill that rests after each hit
  Look<SceneObject> FlowerObj;
  Look<Animator> BigWindwillHitAni;
  void PlayBigWindwillAni(std::string_view AniName);

  // --- How it looks ---
  Look<engine::Sprite> spriteRenderer, LeavesPic, HighLightObj;
  std::vector<std::string> HitSprites;        // its picture by lives, from the last one up
  std::vector<Look<SceneObject>> HitDynamic;  // in place of these: an object for each life
  std::vector<Look<SceneObject>> colorList;   // of a colour crate: marks, one for each life
  bool isColorCrate = false;
  Look<Animator> skull_Two_Animator, skullAnimation;
  bool isSkull = false;  // stirs now and then
  std::string AdmissionAni = "ColorCrate";
  void AdmissionAniPlay(bool CanPlay);

  // When it is hit, and when it breaks. Effects that outlive it end by themselves.
  bool AddDust = false, IsAnimation = false;
  Look<SceneObject> BreakEffect, BirdCageBreak;
  std::string BreakEffectAniName;
  std::vector<Look<SceneObject>> BreakLevelEffect, ExplosionBits;
  Look<Animator> BreakNewEffect, ReinforceBreakAni;
  std::string BreakNewAniName;
  int BreakNewAniRandomMax = 2;
  bool BreakWithLevel = false;  // the clip goes by lives, not by chance
  std::string HitSound, HitSound2, CrackSound, ClickSound;

  // When the player touches it.
  std::string TouchName;
  Look<Animator> TouchAni;
  Ref<SceneObject> touchEffect;
  void OnTouchAni() override;

 protected:
  void Started() override;
  void TakeHit(const Hit& hit) override;
  void OnCellFreed(int _column, int _row) override;
  void DestroyThis();
  virtual void ReinforceDestroyEffect(int level);   // 0: it breaks
  void ShowApart(const Look<SceneObject>& effect);  // it goes on beside the obstacle, and ends by itself

 private:
  bool Accepts(const Hit& hit) const;
  void LoseLife(const Hit& hit);
  void AddLayer(const std::string& path);

  bool CheckMulticoloredFlowerHit(const Hit& hit, int powerup);
  void ShowFlower(bool show);
  void ShowFlowerHit();
  Steps FlowerDestroy();

  void ShowLives();
  void ShowHit();
  float ShowBreak();  // how long its clip lasts
  void ShowDust();
  void Scatter(const Look<SceneObject>& bits);
  std::string BreakClip(int level) const;

 public:
  // --- Neither the game nor a tool calls these ---
  void SetHitCoolDownOrb() { CoolDown(0.35f); }
};
