#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"
#include "pieces/CellNumber.h"
#include "pieces/Pieces.h"

namespace engine {
class Animator;
class Sprite;
}  // namespace engine

class Bomb;
class Butterfly;
class Feather;
class Fossil;
class Level;
class Parrot;
class Pumpkin;
class SilverCoin;
class Snowman;
struct DropLocation;

// One hit on a piece. A caller names what differs from the plain hit of a match.
struct JewelHit {
  static constexpr int kForced = 10;

  Ref<Jewel> target{};             // who caused it: the special that fired, the partner of a swap
  float delay = 0;                 // seconds; 0: the next frame
  bool is_double_click = false;    // a double tap; locked pieces ignore it
  bool is_movebomb_click = false;  // the lock is not hit first
  bool is_effect_hit = false;      // a blast, not a match
  int powerup = 0;           // 0 match, 1 line, 2 area, 3 orb, kForced; with `dontDestory` the new special
  bool dontDestory = false;  // it lives on as another special
  bool horizontal = false;   // of that new special
  bool usePos = false;
  bool IsLeavesSpread = false;  // it carries leaves along
  bool IsProcessMatchBomb = false;
  bool IsOrbShooting = false;
  bool ShowCrush = true;
  bool PlaySound = true;
  bool isGolfHit = false;
};

// What a piece shall become: `jewel->SetPowerUp({.powerup = 1, .horizontal = true});`
struct NewPower {
  int powerup = 0;
  bool horizontal = false;
  bool IsLeavesSpread = false;
  bool appearEffect = true;
};

// How a piece goes: `jewel->Destroy();` counts it.
struct Clearing {
  bool collect = true;       // towards the objectives
  bool dontDestory = false;  // it comes back at once, as the special that the next two name
  int powerup = 0;
  bool horizontal = false;
};

// A piece on the board: a jewel, a special one, or an obstacle that falls and is swapped like one. The pools
// keep it while it is hidden.
class Jewel : public Component {
 public:
  // What it does when it is hit.
  enum Power { kPlain = 0, kLine = 1, kBomb = 2, kOrb = 3, kLaser = 4, kBigBomb = 5 };

  // --- Who and where ---
  int id = 0;                            // unique in the level
  std::string color;                     // also "orb", "random" and "lilipad"; a jewel's tag says the same
  CellNumber column{*this}, row{*this};  // its cell; while it falls the one it is heading for
  Pieces pool = Pieces::jewels;          // where the pools keep it,
  int poolSlot = -1;                     // and at which place
  int cellList = -1;                     // in which list of their index it stands while it is shown

  // --- Its kind, from its template ---
  bool IsFruit = false;
  bool IsDirt = false;
  bool IsLilipad = false;  // and everything else in a shell
  bool IsLilipadHard = false;
  bool IsFeBox = false;
  bool IsLaser = false;
  bool IsRandom = false;
  bool IsNoBroken = false;
  bool IsPowerHit = false;                  // only blasts harm it
  int GiftboxType = -1;                     // -1: no gift box
  std::vector<int> GiftboxBreakList;        // what a box may release,
  std::vector<int> GiftboxBreakRandomList;  // and the chances, summed up to 100

  // --- What rides on it ---
  bool IsBomb = false;
  bool IsButterfly = false;
  bool IsSnowman = false;
  bool IsFossil = false;
  bool IsFeather = false;
  bool IsParrot = false;
  bool IsSilverCoin = false;
  bool IsPumpkin = false;
  Ref<Bomb> BombPref;
  Ref<Butterfly> ButterflyPref;
  Ref<Snowman> SnowmanPref;
  Ref<Fossil> FossilPref;
  Ref<Feather> FeatherPref;
  Ref<Parrot> ParrotPref;
  Ref<SilverCoin> silverCoin;
  Ref<Pumpkin> PumpkinPref;

  // --- Its power ---
  int PowerUp = kPlain;
  bool Horizontal = true;  // of a line
  int LilipadHitPoints = 2;

  // --- Its state ---
  bool IsActive = false;  // on the board
  bool AllowMove = true;  // may be swapped and may fall
  bool IsSwipe = false;   // is being swapped
  bool IsLanded = false;  // rests in its cell
  bool IsBouncing = false;
  bool IsDestroyed = false;        // is being cleared
  bool IsClearing = false;         // hidden already, but `Destroy` still works with it: not free yet
  bool IsMerger = false;           // gathers into a new special
  bool IsButterflyAttack = false;  // something flies to it
  bool is_double_click = false;
  bool isCanHint = true;  // false: a new special, which can't be hit yet
  float hitCoolDown = 0;

  // --- Its fall ---
  engine::Vec3 velocity;
  engine::Vec3 velocity_initial;
  engine::Vec3 gravity;
  engine::Vec3 startVelocity{0, -5, 0};
  engine::Vec3 startGravity;
  float downTime = 0;
  bool IsDecay = false;

  // --- Of an orb ---
  int targetPowerUp = 0;               // what it makes of the pieces it strikes
  std::vector<Ref<Jewel>> targetList;  // those pieces
  std::vector<Look<SceneObject>> OrbBarList;
  bool OrbShooting = false;  // an orb has made this a bomb and will fire it
  float OrbDestroyEffectWait = 0.2f;
  float DoubleHitWait = 0.2f, DoubleHitWait1 = 0.2f;
  struct Shake {
    float time;
    int num;
    float x, y;
  };
  Shake Shake1{2, 100, 0.1f, 0.1f}, Shake2{0.5f, 10, 0.5f, 0.5f};  // of two orbs

  // --- Its looks ---
  engine::Vec3 defaultSize{1, 1, 1};
  Look<engine::Sprite> JewelPic;
  Look<SceneObject> Gold, HorizontalSilver, VerticalSilver, Windwill, Windwill2, LaserBar;
  Look<SceneObject> OrbBarEffect, OrbBarEffect2;
  Look<SceneObject> _Silver, _Fire, _Laser, Tips, Flash, TimeBonus;  // lent by the pools
  Look<SceneObject> JewelShineObj;
  engine::Vec3 hSilverPowerUpLocalScale{1, 1, 1}, vSilverPowerUpLocalScale{1, 1, 1};
  Look<SceneObject> JewelTipsAniObj;  // the inner object, which hops and shakes
  Look<engine::Animator> JewelTipsAni;
  std::vector<std::string> RandomColor;  // pictures: blue, red, green, pink, yellow, white
  Look<SceneObject> RandomColorEffect;
  float RandomColorTimeIn = 0.2f, RandomColorTimeOut = 0.2f, RandomColorAlpha = 0.5f;
  static constexpr float RANDOM_CHANCE = 0.1f;  // that it shines, each time so many seconds have passed:
  float MaxJewelShineTime = 5, swipeScaleSize = 0.3f;
  Look<SceneObject> LilipadFlower, GiftboxRibbon, GiftboxRibbon2;  // a shell of 2, 3, and 4 or more layers
  std::string LilipadDestroyEffect, LilipadFlowerDestroyEffect;    // templates: its end, and a layer's
  Look<engine::Animator> LilipadHitAni, LilipadStrongAni, LilipadFlashAni;
  int RandomMax = 10, RandomFlash = 5;

  // --- What may be done with it ---
  Cell OwnCell() const { return {column, row}; }
  bool IsLineOrBomb() const { return PowerUp == kLine || PowerUp == kBomb; }
  bool IsLocked() const;
  bool Withstands(const JewelHit& hit) const;  // its shell, if nothing holds it
  bool IsReinforce() const;                    // a cover lies over its cell
  bool IsMatchable() const;
  bool isBlock() const;
  bool IsJewelNoSelet() const;

  // --- Swaps ---
  void Swipe(Ref<Jewel> target);
  void Swipe2(Ref<Jewel> target);                   // by a parrot: costs no move
  void SwipeOne(DropLocation target, bool isGolf);  // alone into a free cell
  Steps SwipeJewel(Ref<Jewel> target, bool noMatch);
  Steps SwipeJewel2(Ref<Jewel> target, bool noMatch);
  Steps SwipeJewelOne(DropLocation target, bool noMatch, bool isGolf);

  // --- Falling ---
  Coordination GetNextFallPosition() const;
  Coordination CheckForFasterFall(Coordination current, const Level& level, int targetValue,
                                  int rowOffset) const;
  bool CanJewelDown(int column, int row) const;  // nothing comes straight down into that cell
  bool IsJewelLanded() const;
  bool IsTeleporterDown() const;
  bool IsFruitDropLayer() const;
  void Bounce();      // it has reached its cell and lands
  void StopBounce();  // puts it there at once
  virtual void OnLanded() {}
  void SetVelocityInit(float v) { velocity_initial.y = v; }
  void SetGravityInit(float g) { gravity.y = g; }
  float GetGravity() const { return gravity.y; }
  void SetIsBouncing(bool bouncing) { IsBouncing = bouncing; }

  // --- Hits and blasts ---
  virtual void OnHit(const JewelHit& hit);
  Steps OnHitEffect(JewelHit hit, bool IsGameOnHit);  // with the flag it also hits what stands on its cell
  void SetHitCoolDown() { hitCoolDown = 0.2f; }
  void SetButterflyAttack();  // marks it as a target for a second
  void SetOrbShooting();      // only a bomb is marked
  void SetOrbShooting(bool shooting) { OrbShooting = shooting; }
  void ChangeJewelList(
      const Ref<Jewel>& changeJewel);  // who stands on that cell now takes the place in `targetList`

  // --- Specials, colours, markers ---
  void SetPowerUp(const NewPower& power);
  void Destroy(const Clearing& clearing = {});
  void DestroySelf() { Destroy(); }
  void SetRandomColor(std::string_view randomColor, bool force);
  std::string_view GetRandomSprite(std::string_view color) const;
  void AddTimeBonus(int addMove);
  void AddCollectItem();
  void CheckTimeBonus();
  void GiveBackLights();  // to the pools
  void SetLilipadHitPoints(int num);
  void SetGiftboxHitPoints(int num) { SetLilipadHitPoints(num); }
  int GetHitPoints() const { return LilipadHitPoints; }

  // --- Looks ---
  virtual void RefreshSprite() {}
  virtual void AddShatterEffect();
  virtual void ShowLaser(bool isShow);
  void AddSilverBeams(engine::Vec3 position, bool isHorizontal, bool ShowBomb);
  Steps ShowPowerUpEffect(Ref<Jewel> powerObject, std::string silver, bool appearEffect);
  Steps WaitCanHit(std::string color);
  void WaitCanHitIe(std::string_view color);
  void SetJewelPicVisiable(bool visible);
  void SetJewelTipsAni();
  void JewelTips();
  void HideTipes();
  void SetJewelUpOrg();
  void SetJewelTogetherAni();
  void SetJewelTogetherAni2();
  void SetJewelPowerAni();
  void SetJewelShakeAni();
  void SetJewelOrbShakeAni();
  void SetJewelMaxAni();
  Steps JewelShineRoutine();
  Steps LilipadFlashAniRandom();
  void PlayLilipadStrongAni(std::string_view state);
  void OnTouch();
  void OnTouchRelease() {}

 protected:
  void Created() override;
  void Activated() override;
  void Deactivated() override;
  void Update() override;

  void Crumble(float delay);  // it goes without a score

 private:
  // How it goes off, by its power.
  Steps GoOff(JewelHit hit, bool IsGameOnHit);
  Steps Pop(JewelHit hit, bool IsGameOnHit);
  Steps BlastLine(JewelHit hit, bool IsGameOnHit);
  Steps BlastArea(JewelHit hit, bool IsGameOnHit);
  Steps BlastLaser();
  Steps BlastOrb(JewelHit hit, bool IsGameOnHit);

  void HitShell(const JewelHit& hit);
  void HitOwnCell(int powerup);  // for what lies on it or holds the piece
  void BringLeaves();            // to its cell
  void CollectMarkedItem();      // what its marker brings,
  void RedeemMarker();           // and moves, too

 public:
  // --- Neither the game nor a tool calls these ---
  Steps FadeInEffect(Look<SceneObject> effect);
  void SetJewelHorizontalAni();
  void SetJewelMinAni();
  void SetJewelVerticalAni();
  Steps TouchEffect();
  float GetVelocity() const;
};
