#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Something that stands on a cell until it has been hit often enough: crates, rocks, cages, covers. Most
// obstacles are crates that differ only in these settings.
class Crate : public Block {
 public:
  int HitLives = 1;
  int LeavesLevel = 0;             // layers of leaves that stay behind
  bool AllowNeighborHit = false;   // a match in a neighbouring cell hits the obstacle, too
  bool ColorSensitive = false;     // only pieces of one colour harm it; the object's tag names the colour
  bool IsReinforce = false;        // each hit that it survives shields it for a moment
  bool FlySelf = false;            // the obstacle itself flies to the counter, instead of a token
  bool DestroyWithBreak = false;   // the object stays until its clip of breaking has ended
  bool IsButterflyAttack = false;  // a flyer has chosen it as its target

  virtual void SetLives(int lives, int leaves);
  bool Yields(const Hit& hit) override;
  virtual bool CountsFor(std::string_view objective) const;

  // --- A chain or a lock over the obstacle is a crate of its own, which takes every hit while it stands ---
  Ref<SceneObject> Child;   // the chain or lock that lies over this one
  Ref<SceneObject> Parent;  // for a chain or a lock: the obstacle below it
  std::string ChainTemplate = "UI/Play/Blocks/ChainLayer", ChainLockTemplate = "UI/Play/Blocks/LockLayer";
  void AddChain() { AddLayer(ChainTemplate); }
  void AddChainLock() { AddLayer(ChainLockTemplate); }  // adds a lock, over which lies a chain

  // --- A flower wants to be hit by several colours, each once ---
  std::vector<std::string> MulticoloredFlower, CurHitColor;
  float FlowerFlyWait = 0.45f;
  std::vector<Look<Animator>> FlowerAni;  // the petals: blue, green, red, pink, yellow
  Look<Animator> FlowerHitAni;
  bool IsBigWindmill = false;
  bool NeedCoolDown = false;  // a windmill that rests after each hit
  Look<SceneObject> FlowerObj;
  Look<Animator> BigWindwillHitAni;
  void PlayBigWindwillAni(std::string_view AniName);

  // --- How it looks ---
  Look<engine::Sprite> spriteRenderer, LeavesPic, HighLightObj;
  std::vector<std::string> HitSprites;        // the pictures for one life, for two lives, and so on
  std::vector<Look<SceneObject>> HitDynamic;  // instead of HitSprites: an object for each life
  std::vector<Look<SceneObject>> colorList;   // the marks of a colour crate, one for each life
  bool isColorCrate = false;
  Look<Animator> skull_Two_Animator, skullAnimation;
  bool isSkull = false;  // a skull, which stirs now and then
  std::string AdmissionAni = "ColorCrate";
  void AdmissionAniPlay(bool CanPlay);

  // What is seen and heard when the obstacle is hit, and when it breaks.
  bool AddDust = false;
  Look<SceneObject> BreakEffect, BirdCageBreak;
  std::string BreakEffectAniName;
  std::vector<Look<SceneObject>> BreakLevelEffect;
  Look<Animator> BreakNewEffect, ReinforceBreakAni;
  std::string BreakNewAniName;
  int BreakNewAniRandomMax = 2;
  bool BreakWithLevel = false;  // the clip of breaking is chosen by the lives, not by chance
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
  virtual bool FeelsNeighbors() const { return AllowNeighborHit; }
  void DestroyThis();
  virtual void ReinforceDestroyEffect(int level);   // at level 0 it breaks
  void ShowApart(const Look<SceneObject>& effect);  // shows an effect that plays on when the obstacle is gone

 private:
  bool Accepts(const Hit& hit) const;
  void LoseLife(const Hit& hit);
  void AddLayer(const std::string& path);

  std::string MissingColorOf(const Hit& hit) const;
  bool CheckMulticoloredFlowerHit(const Hit& hit);
  void ShowFlower(bool show);
  void ShowFlowerHit();
  Steps FlowerDestroy();

  void ShowLives();
  void ShowHit();
  float ShowBreak();  // answers how many seconds the clip lasts
  void ShowDust();
  std::string BreakClip(int level) const;

 public:
  // --- Neither the game nor a tool calls these ---
  bool IsAnimation = false;
  std::vector<Look<SceneObject>> ExplosionBits;
  void SetHitCoolDownOrb() { CoolDown(0.35f); }
};
